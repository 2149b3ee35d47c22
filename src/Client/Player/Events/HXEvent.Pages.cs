namespace Velmora;

// What its page shows.
partial class HXEvent
{
    /// <summary>From here on gifts of the board are for laps, not for cells.</summary>
    const int FirstLapSequence = 100;

    public int MaxDailyThrows => Marble is { PointTodayMax: > 0 and var most } ? most : DefaultMaxDailyThrows;

    /// <summary>What the cells of the board bring, in their order.</summary>
    public IEnumerable<MarbleReward> CellRewards =>
        BoardRewards.Where(static reward => reward.Sequence < FirstLapSequence);

    /// <summary>All that laps can bring: each thing once, with its first amount.</summary>
    public IReadOnlyList<Reward> LapRewards =>
        [
            .. BoardRewards
                .Where(static reward => reward.Sequence >= FirstLapSequence)
                .SelectMany(static reward => reward.RewardList ?? [])
                .DistinctBy(static reward => (reward.Type, reward.Id)),
        ];

    /// <summary>The items that can be changed as often as one likes, each once.</summary>
    public IReadOnlyList<Reward> TradeItems =>
        [
            .. Trades
                .Where(static trade => trade.limitCount < 1)
                .SelectMany(static trade => (Reward[])[trade.FromItem, trade.ToItem])
                .DistinctBy(static item => item.Id),
        ];

    /// <param name="type">Those of today, or of the whole event.</param>
    public IReadOnlyList<MarigoEventQuestData> CreateMissions(MarigoMissionType type) =>
        [
            .. (type == MarigoMissionType.DAY ? MissionsOfToday : MissionsOfEvent).Select(
                static mission => new MarigoEventQuestData(mission)
            ),
        ];

    public IReadOnlyList<Reward> GetCellRewards(int cell) => GetBoardRewards(cell);

    public IReadOnlyList<Reward> GetLapRewards(int lap) => GetBoardRewards(FirstLapSequence + lap);

    /// <summary>An item is changed only as long as one further on among them still buys something.</summary>
    public bool IsExchangeableItems(int itemId) =>
        TradeItems
            .SkipWhile(item => item.Id != itemId)
            .Any(item =>
                item.Id != itemId
                && Trades.Exists(trade => trade.UserCount < trade.limitCount && trade.FromItem.Id == item.Id)
            );

    /// <summary>At midnight.</summary>
    public void ResetTodayPoint() => Marble?.PointToday = 0;

    IEnumerable<MarbleReward> BoardRewards =>
        (MarbleRewards?.RewardList ?? []).OrderBy(static reward => reward.Sequence);

    IReadOnlyList<Reward> GetBoardRewards(int sequence) =>
        MarbleRewards?.RewardList?.Find(reward => reward.Sequence == sequence)?.RewardList ?? [];
}
