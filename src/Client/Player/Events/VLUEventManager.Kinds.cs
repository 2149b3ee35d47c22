using Velmora.Data;

namespace Velmora;

// Events with days, trades, puzzles or a board. They are listed; what the player reaches in them isn't kept yet.
partial class VLUEventManager
{
    public void ApplyHalvexChargeEvent(EventListDayPayment payment) => Add(payment, PlayEventType.CHARGE);
    public void ApplyHalvexAttendanceEvent(EventListAttendance attendance) => Add(attendance, PlayEventType.ATTEND);
    public void ApplyMarbleEvent(EventListMarble marble) => Add(marble, PlayEventType.MARBLE);

    public void ApplyHalvexTradeEventInfo(GetTradeEventListResponse reply) { }
    public void ApplyHalvexTrade(int eventId, int tradeId, Action<Reward, Reward, bool> traded) { }
    public void ApplyEventMarble(int eventId, GetMarbleInfoResponse reply) { }
    public void ApplyEventMarbleRoll(int eventId, SetMarbleRollResponse reply) { }
    public void DecreaseMarbleCompleteCount(int eventId) { }
    public void ApplyHalvexEventPuzzleInfo(GetUserPuzzleEventValueResponse reply) { }
    public bool ApplyHalvexEventPuzzleInfo(int eventId, int piece, string state) => false;
    public void ApplyChargeReward(int eventId, int day) { }
    public void ApplyAttandanceReward(int eventId, int day) { }
    public void CheckChargeMission(int amount, int price) { }

    void Add(EventBase source, PlayEventType type)
    {
        Keep(new(source, type));
        EvaluateIngameEventTicker();
    }
}
