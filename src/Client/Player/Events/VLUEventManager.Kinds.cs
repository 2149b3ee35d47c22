using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Events that reward purchases or visits, and events with trades, puzzles or a board game.
partial class VLUEventManager
{
    public void ApplyHalvexChargeEvent(EventListDayPayment payment) =>
        AddEvent(payment, PlayEventType.CHARGE).Payment = payment;

    public void ApplyHalvexAttendanceEvent(EventListAttendance attendance) =>
        AddEvent(attendance, PlayEventType.ATTEND).Attendance = attendance;

    public void ApplyMarbleEvent(EventListMarble marble) =>
        AddEvent(marble, PlayEventType.MARBLE).MarbleRewards = marble;

    public void ApplyChargeReward(int eventId, int day) => UpdateEvent(eventId, entry => entry.TakePaymentReward(day));

    public void ApplyAttandanceReward(int eventId, int day) =>
        UpdateEvent(eventId, entry => entry.TakeAttendanceReward(day));

    /// <summary>
    /// Counts a purchase for the current day and for the whole event, and tells the player which goals it has reached.
    /// </summary>
    /// <param name="amount">Amount that counts for the day.</param>
    /// <param name="price">Amount that counts for the whole event.</param>
    public void CheckChargeMission(int amount, int price)
    {
        foreach (var entry in events.GetAllEvent(PlayEventType.CHARGE))
        {
            if (entry.Payment is not { DayList: var days })
                continue;
            var now = ServerTimeHelper.GetTime();
            int day = days.GetOpenDay(now);
            if (days.AddDailyPayment(amount, now))
                ShowToast("HX_EVENT_CHARGE_DAY".UiLocalize(day));
            if (days.AddTotalPayment(price))
                ShowToast("HX_EVENT_CHARGE_FINAL".UiLocalize());
        }
        EvaluatePlayEventOnlyTicker();

        static void ShowToast(string text) =>
            WebRequest2.UI.ShowBottomToast("DAILYMISSION_TOAST_TITLE".UiLocalize(), text);
    }

    public void ApplyHalvexTradeEventInfo(GetTradeEventListResponse reply)
    {
        foreach (var entry in reply.tradeList)
            GetEvent(entry.EvnetId)?.Trades = entry.tradeList;
        EvaluatePlayEventOnlyTicker();
    }

    /// <summary>Counts a trade.</summary>
    /// <param name="traded">
    /// Receives the given item, the received item and whether the trade is limited. The items of limited trades are
    /// sent by mail.
    /// </param>
    public void ApplyHalvexTrade(int eventId, int tradeId, Action<Reward, Reward, bool> traded)
    {
        if (GetEvent(eventId)?.FindTrade(tradeId) is not { } trade)
            return;
        trade.UserCount = Math.Min(trade.UserCount + 1, trade.limitCount);
        traded(trade.FromItem, trade.ToItem, trade.limitCount > 0);
    }

    public void ApplyHalvexEventPuzzleInfo(GetUserPuzzleEventValueResponse reply)
    {
        foreach (var puzzle in reply.PuzzleList)
            GetEvent(puzzle.EventId)?.SetPuzzleData(puzzle.PuzzleData);
        EvaluatePlayEventOnlyTicker();
    }

    /// <summary>Updates a puzzle after a piece was opened. Returns false if nothing has changed.</summary>
    public bool ApplyHalvexEventPuzzleInfo(int eventId, int piece, string state)
    {
        bool opened = GetEvent(eventId)?.OpenPuzzlePiece(piece, state) == true;
        EvaluatePlayEventOnlyTicker();
        return opened;
    }

    public void ApplyEventMarble(int eventId, GetMarbleInfoResponse reply) => GetEvent(eventId)?.Marble = reply;

    public void ApplyEventMarbleRoll(int eventId, SetMarbleRollResponse reply) =>
        GetEvent(eventId)?.RollMarble(reply.RewardSeauence);

    public void DecreaseMarbleCompleteCount(int eventId) => GetEvent(eventId)?.TakeMarbleLap();

    HXEvent AddEvent(EventBase source, PlayEventType type)
    {
        var entry = new EventList { EventType = type, Locale = "cn" };
        entry.Update(source);
        StoreEvent(entry);
        EvaluateIngameEventTicker();
        return GetEvent(source.EventId)!;
    }

    void UpdateEvent(int eventId, Action<HXEvent> change)
    {
        if (GetEvent(eventId) is { } entry)
            change(entry);
        EvaluatePlayEventOnlyTicker();
    }
}
