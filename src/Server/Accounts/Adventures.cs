using Velmora.Data;

namespace Velmora.Server;

/// <summary>The player's progress in an adventure season.</summary>
public sealed class Adventure : IAccountRecord
{
    static string IAccountRecord.Kind => "adventure";
    long IAccountRecord.Id => SeasonId;

    public int SeasonId { get; set; }

    /// <summary>The stage on which the player stands.</summary>
    public int MyStageId { get; set; } = MapNode.StartStage;

    /// <summary>The current stage of the legend, a boss who is fought on several stages in turn.</summary>
    public int LegendStageId { get; set; }
    public int LegendKillCount { get; set; }
    public int RivalKillCount { get; set; }

    /// <summary>The day to which the numbers of attempts in the season's records belong.</summary>
    public DateTime Day { get; set; }

    /// <summary>IDs of the stages whose bosses have given a reward for their defeat that they only give once.</summary>
    public HashSet<int> Rewarded { get; set; } = [];
}

/// <summary>The player's results on a stage or against a boss. The numbers of attempts are those of one day.</summary>
public sealed class AdventureRecord : AdventureStageRecord, IAccountRecord
{
    static string IAccountRecord.Kind => "adventure record";
    long IAccountRecord.Id => GetId(SeasonId, StageId);

    public static long GetId(int seasonId, int stageId) => seasonId * 10_000L + stageId;
}

/// <summary>Counts the player's trades for action points on one day.</summary>
public sealed class PointTrades : IAccountRecord
{
    static string IAccountRecord.Kind => "point trades";
    long IAccountRecord.Id => 0;

    public int Count { get; set; }
    public DateTime Day { get; set; }
}

/// <summary>The player's progress in a mission of an adventure season. All of its steps share the count.</summary>
public sealed class AdventureProgress : AdventureMissionRecord, IAccountRecord
{
    static string IAccountRecord.Kind => "adventure mission";
    long IAccountRecord.Id => AchievementId;
}

/// <summary>A step of an adventure mission whose reward the player has claimed.</summary>
public sealed class ClaimedAdventureStep : AdventureMissionRewardRecord, IAccountRecord
{
    static string IAccountRecord.Kind => "claimed adventure step";
    long IAccountRecord.Id => AchievementDetailId;
}

// Action points, and how the player gets more of them.
partial class Player
{
    /// <summary>Takes action points from the player. Returns false if there are too few.</summary>
    /// <param name="season">The season in which the points are used. Its missions count them.</param>
    public bool UseActionPoints(int count, int season)
    {
        var points = GetRechargedAccount().ActionPoint;
        if (points.Value < count)
            return false;
        points.Value -= count;
        Report(QuestEvents.CurrencySpent(AssetType.ActionPoint, count, season));
        return true;
    }

    /// <summary>Number of the player's trades for action points today.</summary>
    public int PointTradesToday => Find<PointTrades>(0) is { } trades && trades.Day == Now.Date ? trades.Count : 0;

    /// <summary>
    /// Exchanges tickets for action points. Returns false if the player has too few tickets or has reached the limit of
    /// the day.
    /// </summary>
    /// <param name="tickets">Pairs of an item ID and a number of items.</param>
    /// <exception cref="CommandException">The tickets are not worth enough.</exception>
    public bool TradeForPoints(int[][] tickets)
    {
        var config = GameData.Tables.ConfigManager;
        var exchanges = GameData.Tables.AdventureManager;
        int requiredValue = Math.Max(1, config.GetConfigValue("ADVENTURE_EXCHANGE_ITEM2AP_VALUE", 0));
        bool isValid =
            Array.TrueForAll(tickets, static ticket => ticket is [_, > 0])
            && tickets.DistinctBy(static ticket => ticket[0]).Count() == tickets.Length
            && tickets.Sum(ticket => (long)exchanges.GetAdventureExchangeValue(ticket[0]) * ticket[1]) >= requiredValue;
        if (!isValid)
            throw CommandException.InvalidRequest($"The tickets are invalid, or worth less than {requiredValue}.");
        if (PointTradesToday >= config.GetConfigValue("ADVENTURE_EXCHANGE_COUNT_LIMIT", 0))
            return false;
        if (!Array.TrueForAll(tickets, ticket => Find<Item>(ticket[0])?.Count >= ticket[1]))
            return false;
        foreach (var ticket in tickets)
            TakeItem(ticket[0], ticket[1]);
        Put(new PointTrades { Count = PointTradesToday + 1, Day = Now.Date });
        GetRechargedAccount().ActionPoint.Value += config.GetConfigValue("ADVENTURE_EXCHANGE_AP_VALUE", 0);
        return true;
    }
}
