using Velmora.Data;

namespace Velmora.Server;

// What happens to events and their items at the end of a month.
partial class Player
{
    /// <summary>
    /// Settles the events of earlier months when the player does something in a new month for the first time. Unclaimed
    /// rewards are sent by mail, and the event items are removed. They are stored in case the month comes back, which
    /// happens when a wrong clock is corrected.
    /// </summary>
    void SettlePastMonths()
    {
        var month = EventCalendar.GetMonth(Now);
        if (Account.Month == month)
            return;
        var previousMonth = Account.Month;
        // The account is new, or was created before accounts contained the month.
        if (previousMonth == default)
            previousMonth = Account.LastLogin == default ? month : EventCalendar.GetMonth(Account.LastLogin);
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

    /// <summary>Sends the unclaimed rewards of past events, with one mail for all equal rewards.</summary>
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

    /// <summary>Marks all unclaimed rewards of an event as claimed, and returns their numbers.</summary>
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

    /// <summary>Whether a reward is an item that only the events of the current month use.</summary>
    bool IsEventItem(RewardType type, int id) =>
        type == RewardType.RT_ITEM && GameData.Tables.ItemManager.GetItem(id)?.Type == ItemType.IMT_EVENT;
}
