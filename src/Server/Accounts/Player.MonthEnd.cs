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
    void SettlePastMonths()
    {
        var month = EventCalendar.GetMonth(Now);
        if (Account.Month == month)
            return;
        var previousMonth = Account.Month;
        if (previousMonth == default)
            previousMonth = Account.LastLogin == default ? month : EventCalendar.GetMonth(Account.LastLogin); // the account is new, or from before there were months
        Account.Month = month;
        if (previousMonth == month)
            return;

        SendUnclaimedRewards(GameData.Events.GetEventsBetween(previousMonth, month));
        var previousItems = new StoredEventItems
        {
            Month = previousMonth,
            Items = GetAll<Item>().FindAll(item => IsEventItem(RewardType.RT_ITEM, item.ItemId)),
        };
        Put(previousItems);
        foreach (var item in previousItems.Items)
            Remove<Item>(item.ItemId);
        foreach (var item in Find<StoredEventItems>(StoredEventItems.GetId(month))?.Items ?? [])
            Put(item);
    }

    /// <summary>
    /// One mail for all that is alike. Stamina of a whole month may need room first, so it never expires.
    /// </summary>
    void SendUnclaimedRewards(IEnumerable<MonthlyEvent> pastEvents)
    {
        var unclaimed =
            from past in pastEvents
            from number in MarkAllAsClaimed(past)
            from gift in past.GetGifts(number)
            where !IsEventItem(gift.Type, gift.Id)
            group gift.Value by (gift.Type, gift.Id);
        foreach (var gifts in unclaimed)
            SendMail(
                gifts.Key.Type,
                gifts.Key.Id,
                gifts.Sum(),
                EventMailTitle,
                gifts.Key.Type == RewardType.RT_STAMINA ? 0 : GiftMailDays
            );
    }

    /// <summary>The numbers of all gifts that wait in an event. From now on they are taken.</summary>
    List<int> MarkAllAsClaimed(MonthlyEvent past)
    {
        List<int> numbers = [];
        if (Find<EventProgress>(past.Id) is { } progress)
        {
            if (past.Type == PlayEventType.ATTEND)
                numbers.AddRange(Enumerable.Range(1, progress.Visits).Where(progress.Taken.Add));
            else
                numbers.AddRange(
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
                day.Status = PaymentDays.Claimed;
                numbers.Add(day.Day);
            }
            Put(payments);
        }
        if (Find<Board>(past.Id) is { } board)
        {
            while (MarkLapAsClaimed(past, board) is { } rewardNumber)
                numbers.Add(FirstLap + rewardNumber);
            Put(board);
        }
        return numbers;
    }

    bool IsEventItem(RewardType type, int id) =>
        type == RewardType.RT_ITEM && GameData.Tables.ItemManager.GetItem(id)?.Type == ItemType.IMT_EVENT;
}
