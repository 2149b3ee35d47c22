using Velmora.Data;

namespace Velmora;

// Data for the page of the event.
partial class HXEvent
{
    /// <summary>Rewards with this number or a higher one are for laps, the others for cells.</summary>
    const int FirstLapSequence = 100;

    public int MaxDailyThrows => Marble is { PointTodayMax: > 0 } ? Marble.PointTodayMax : DefaultMaxDailyThrows;

    /// <summary>The rewards for the cells of the board, in their order.</summary>
    public IEnumerable<MarbleReward> CellRewards =>
        BoardRewards.Where(static reward => reward.Sequence < FirstLapSequence);

    /// <summary>
    /// The different rewards for laps. If several laps have the same reward, it is listed with the amount of the first.
    /// </summary>
    public IReadOnlyList<Reward> LapRewards =>
        [
            .. BoardRewards
                .Where(static reward => reward.Sequence >= FirstLapSequence)
                .SelectMany(static reward => reward.RewardList)
                .DistinctBy(static reward => (reward.Type, reward.Id)),
        ];

    /// <summary>The different items of the trades that can be repeated without a limit.</summary>
    public IReadOnlyList<Reward> TradeItems =>
        [
            .. Trades
                .Where(static trade => trade.limitCount < 1)
                .SelectMany(static trade => (Reward[])[trade.FromItem, trade.ToItem])
                .DistinctBy(static item => item.Id),
        ];

    /// <summary>Returns the missions of the current day or those of the whole event.</summary>
    /// <param name="type"><see cref="MarigoMissionType.DAY"/> returns the missions of the current day.</param>
    public IReadOnlyList<MarigoEventQuestData> CreateMissions(MarigoMissionType type) =>
        [
            .. (type == MarigoMissionType.DAY ? MissionsOfToday : MissionsOfEvent).Select(
                static mission => new MarigoEventQuestData(mission)
            ),
        ];

    public IReadOnlyList<Reward> GetCellRewards(int cell) => GetBoardRewards(cell);

    public IReadOnlyList<Reward> GetLapRewards(int lap) => GetBoardRewards(FirstLapSequence + lap);

    /// <summary>
    /// Returns whether it makes sense to exchange an item. This is the case while a later item in
    /// <see cref="TradeItems"/> can still be used for a limited trade.
    /// </summary>
    public bool IsExchangeableItems(int itemId)
    {
        var laterItems = TradeItems.SkipWhile(item => item.Id != itemId).Skip(1);
        return laterItems.Any(IsNeededForLimitedTrade);

        bool IsNeededForLimitedTrade(Reward item) =>
            Trades.Exists(trade => trade.UserCount < trade.limitCount && trade.FromItem.Id == item.Id);
    }

    /// <summary>Resets the throws of the dice at the end of the day.</summary>
    public void ResetTodayPoint() => Marble?.PointToday = 0;

    IEnumerable<MarbleReward> BoardRewards =>
        (MarbleRewards?.RewardList ?? []).OrderBy(static reward => reward.Sequence);

    IReadOnlyList<Reward> GetBoardRewards(int sequence) =>
        MarbleRewards?.RewardList.Find(reward => reward.Sequence == sequence)?.RewardList ?? [];
}
