using Velmora.Data;

namespace Velmora;

/// <summary>The events that run.</summary>
public sealed partial class VLUEventManager : IUserEventMapper
{
    public void Initialize(IUserMenuContentsMapper userMenuContentsMapper, IShopMapper shopMapper) { }

    public List<ScrollEvent> ScrollEventList { get; set; } = [];

    public HXEvent? GetEvent(int eventId) => null;
    public void ApplyPlayEventDefaultValue(GetPlayEventListResponse reply) { }
    public void ApplyHalvexPlayEvent(GetPlayEventListResponse reply) { }
    public void ApplyHalvexPlayEventRecord(GetPlayEventRecordResponse reply) { }
    public void ApplyHalvexPlayEventRewardRecord(GetPlayEventRewardRecordResponse reply) { }
    public void ApplyHalvexPlayEventRewardReceived(int eventId, int missionId) { }
    public void ApplyHalvexTradeEventInfo(GetTradeEventListResponse reply) { }
    public void ApplyHalvexTrade(int eventId, int tradeId, Action<Reward, Reward, bool> traded) { }
    public void ApplyHalvexFirstPaymentEvent(FirstPaymentResponse offer) { }
    public void ApplyHalvexChargeEvent(EventListDayPayment? payment) { }
    public void ApplyHalvexAttendanceEvent(EventListAttendance? attendance) { }
    public void ApplyMarbleEvent(EventListMarble? marble) { }
    public void ApplyEventMarble(int eventId, GetMarbleInfoResponse reply) { }
    public void ApplyEventMarbleRoll(int eventId, SetMarbleRollResponse reply) { }
    public void DecreaseMarbleCompleteCount(int eventId) { }
    public void ApplyHalvexEventPuzzleInfo(GetUserPuzzleEventValueResponse reply) { }
    public bool ApplyHalvexEventPuzzleInfo(int eventId, int piece, string state) => false;
    public void ApplyChargeReward(int eventId, int day) { }
    public void ApplyAttandanceReward(int eventId, int day) { }
    public void CheckChargeMission(int amount, int price) { }
}
