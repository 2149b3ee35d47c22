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

        SendUnclaimedRewards(
            from past in GameData.Events.GetEventsBetween(previousMonth, month)
            from number in MarkAllAsClaimed(past)
            from gift in past.GetGifts(number)
            where !IsEventItem(gift.Type, gift.Id)
            select gift
        );
        var previousItems = GetAll<Item>().FindAll(item => IsEventItem(RewardType.RT_ITEM, item.Id));
        Put(new StoredEventItems { Month = previousMonth, Items = previousItems });
        foreach (var item in previousItems)
            Remove<Item>(item.Id);
        foreach (var item in Find<StoredEventItems>(StoredEventItems.GetId(month))?.Items ?? [])
            Put(item);
    }

    /// <summary>Sends unclaimed rewards of events, with one mail for all equal rewards.</summary>
    void SendUnclaimedRewards(IEnumerable<EventGift> unclaimed)
    {
        foreach (var gifts in unclaimed.GroupBy(static gift => (gift.Type, gift.Id), static gift => gift.Value))
        {
            // The stamina of a whole month may exceed the player's limit until some is used, so this mail doesn't
            // expire.
            int days = gifts.Key.Type == RewardType.RT_STAMINA ? 0 : GiftMailDays;
            SendMail(gifts.Key.Type, gifts.Key.Id, gifts.Sum(), EventMailTitle, days);
        }
    }

    /// <summary>Marks all unclaimed rewards of an event as claimed, and returns their numbers.</summary>
    List<int> MarkAllAsClaimed(MonthlyEvent past)
    {
        List<int> numbers = [];
        if (Find<EventProgress>(past.Id) is { } progress)
        {
            // Add returns false for days whose rewards were already claimed.
            numbers.AddRange(
                past.Type == PlayEventType.ATTEND
                    ? Enumerable.Range(1, progress.Visits).Where(progress.Taken.Add)
                    : MarkMissionsAsClaimed(past, progress, static _ => true)
            );
            Put(progress);
        }
        if (Find<Payments>(past.Id) is { } payments)
        {
            foreach (var day in payments.Days.Where(static day => day.Status == RewardStatus.Earned))
            {
                day.Status = RewardStatus.Claimed;
                numbers.Add(day.Day);
            }
            Put(payments);
        }
        if (Find<Board>(past.Id) is { } board)
        {
            while (MarkLapAsClaimed(past, board) is { } rewardNumber)
                numbers.Add(LapNumberOffset + rewardNumber);
            Put(board);
        }
        return numbers;
    }

    /// <summary>
    /// Marks the unclaimed rewards of completed missions as claimed, and returns the numbers of the missions.
    /// </summary>
    /// <param name="isOver">Whether the time for a mission is over. The rewards of other missions stay.</param>
    static IEnumerable<int> MarkMissionsAsClaimed(
        MonthlyEvent monthlyEvent,
        EventProgress progress,
        Func<EventMission, bool> isOver
    )
    {
        foreach (var (missionId, count) in progress.Counts)
        {
            if (monthlyEvent.FindMission(missionId) is not { Row.IsDirect: false } mission || !isOver(mission))
                continue;
            if (count >= mission.Row.Count && progress.Taken.Add(missionId))
                yield return mission.Row.Number;
        }
    }

    /// <summary>Whether a reward is an item that only the events of the current month use.</summary>
    bool IsEventItem(RewardType type, int id) =>
        type == RewardType.RT_ITEM && GameData.Tables.ItemManager.GetItem(id)?.Type == ItemType.IMT_EVENT;
}
