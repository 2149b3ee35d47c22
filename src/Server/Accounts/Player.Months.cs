using Velmora.Data;

namespace Velmora.Server;

// The month ends, and its events with it.
partial class Player
{
    /// <summary>
    /// The first thing that the player does in a new month begins it. What she earned and didn't take comes by mail.
    /// What she collected for events goes with them: only a clock that was wrong brings a month back, and its things
    /// with it.
    /// </summary>
    void BeginMonth()
    {
        var month = EventCalendar.MonthOf(Now);
        if (Account.Month == month)
            return;
        var left = Account.Month;
        if (left == default)
            left = Account.LastLogin == default ? month : EventCalendar.MonthOf(Account.LastLogin); // the account is new, or from before there were months
        Account.Month = month;
        if (left == month)
            return;

        SendRest(World.Events.Between(left, month));
        var things = new LeftThings
        {
            Month = left,
            Items = All<Item>().FindAll(item => IsForEvents(RewardType.RT_ITEM, item.ItemId)),
        };
        Put(things);
        foreach (var item in things.Items)
            Remove<Item>(item.ItemId);
        foreach (var item in Find<LeftThings>(LeftThings.IdOf(month))?.Items ?? [])
            Put(item);
    }

    /// <summary>
    /// One mail for all that is alike. Stamina of a whole month may need room first, so it never expires.
    /// </summary>
    void SendRest(IEnumerable<MonthlyEvent> over)
    {
        var rest =
            from past in over
            from number in TakeRest(past)
            from gift in past.GiftsOf(number)
            where !IsForEvents(gift.Type, gift.Id)
            group gift.Value by (gift.Type, gift.Id);
        foreach (var gifts in rest)
            Send(
                gifts.Key.Type,
                gifts.Key.Id,
                gifts.Sum(),
                EventTitle,
                gifts.Key.Type == RewardType.RT_STAMINA ? 0 : GiftDays
            );
    }

    /// <summary>The numbers of all gifts that wait in an event. From now on they are taken.</summary>
    List<int> TakeRest(MonthlyEvent past)
    {
        List<int> rest = [];
        if (Find<EventProgress>(past.Id) is { } progress)
        {
            if (past.Type == PlayEventType.ATTEND)
                rest.AddRange(Enumerable.Range(1, progress.Visits).Where(progress.Taken.Add));
            else
                rest.AddRange(
                    from count in progress.Counts
                    let mission = past.FindMission(count.Key)
                    where
                        mission is { Row.IsDirect: false }
                        && count.Value >= mission.Row.Count
                        && progress.Taken.Add(mission.Id)
                    select mission.Row.Number
                );
            Put(progress);
        }
        if (Find<Payments>(past.Id) is { } payments)
        {
            foreach (var day in payments.Days.Where(static day => day.Status == PaymentDays.Earned))
            {
                day.Status = PaymentDays.Taken;
                rest.Add(day.Day);
            }
            Put(payments);
        }
        if (Find<Board>(past.Id) is { } board)
        {
            while (TakeLap(past, board) is { } gift)
                rest.Add(FirstLap + gift);
            Put(board);
        }
        return rest;
    }

    bool IsForEvents(RewardType type, int id) =>
        type == RewardType.RT_ITEM && World.Tables.ItemManager.GetItem(id)?.Type == ItemType.IMT_EVENT;
}
