using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>How far the player is with a season.</summary>
public sealed class Adventure : IAccountRecord
{
    static string IAccountRecord.Kind => "adventure";
    long IAccountRecord.Id => SeasonId;

    public int SeasonId { get; set; }
    public int MyStageId { get; set; } = MapNode.StartStage;

    /// <summary>On which of the legend's stages she is fought now.</summary>
    public int LegendStageId { get; set; }
    public int LegendKillCount { get; set; }
    public int RivalKillCount { get; set; }

    /// <summary>On which the tries were counted.</summary>
    public DateTime Day { get; set; }

    /// <summary>Bosses whose gifts for the last blow were given.</summary>
    public HashSet<int> Rewarded { get; set; } = [];
}

/// <summary>What the player did on a place, or with a boss.</summary>
[SnakeCase]
public sealed class AdventureRecord : PlayRecord, IAccountRecord
{
    static string IAccountRecord.Kind => "adventure record";
    long IAccountRecord.Id => GetId(SeasonId, StageId);

    public int SeasonId { get; set; }
    public int StageId { get; set; }

    /// <summary>Where a boss stands now.</summary>
    public int PosStageId { get; set; }

    /// <summary>Of today.</summary>
    public int PlayCount { get; set; }

    /// <summary>How often today's tries were filled up.</summary>
    public int InitialCount { get; set; }
    public int TotalPlayCount { get; set; }

    /// <summary>How often it was cleared without a play.</summary>
    public int DirectUseCount { get; set; }
    public int StarCount { get; set; }

    [JsonPropertyName("clear_yn"), YesNo]
    public bool IsCleared { get; set; }
    public int RemainHp { get; set; }

    public static long GetId(int seasonId, int stageId) => seasonId * 10_000L + stageId;
}

/// <summary>The trades for action points of a day.</summary>
public sealed class PointTrades : IAccountRecord
{
    static string IAccountRecord.Kind => "point trades";
    long IAccountRecord.Id => 0;

    public int Count { get; set; }
    public DateTime Day { get; set; }
}

/// <summary>How far the player is with a mission of a season; all its steps share the count.</summary>
[SnakeCase]
public sealed class AdventureProgress : IAccountRecord
{
    static string IAccountRecord.Kind => "adventure mission";
    long IAccountRecord.Id => AchievementId;

    public int SeasonId { get; set; }
    public int AchievementId { get; set; }
    public int Count { get; set; }
}

/// <summary>A step of such a mission whose reward was taken.</summary>
[SnakeCase]
public sealed class ClaimedAdventureStep : IAccountRecord
{
    static string IAccountRecord.Kind => "claimed adventure step";
    long IAccountRecord.Id => AchievementDetailId;

    public int SeasonId { get; set; }
    public int AchievementId { get; set; }
    public int AchievementDetailId { get; set; }
    public int Sequence { get; set; }
}

// Action points, and what is traded for them.
partial class Player
{
    /// <summary>False when there are too few.</summary>
    public bool UseActionPoints(int count, int season)
    {
        var points = GetRefilledAccount().ActionPoint;
        if (points.Value < count)
            return false;
        points.Value -= count;
        Report(QuestEvents.CurrencySpent(AssetType.ActionPoint, count, season));
        return true;
    }

    /// <summary>Of today.</summary>
    public int PointTrades => Find<PointTrades>(0) is { } trades && trades.Day == Now.Date ? trades.Count : 0;

    /// <summary>
    /// Gives action points for tickets that are worth enough; false when the tickets or today's trades are gone.
    /// </summary>
    /// <param name="tickets">Pairs of an item and how many of it.</param>
    public bool TradeForPoints(int[][] tickets)
    {
        var (config, exchanges) = (GameData.Tables.ConfigManager, GameData.Tables.AdventureManager);
        if (
            !Array.TrueForAll(tickets, static ticket => ticket is [_, > 0])
            || tickets.DistinctBy(static ticket => ticket[0]).Count() != tickets.Length
            || tickets.Sum(ticket => (long)exchanges.GetAdventureExchangeValue(ticket[0]) * ticket[1])
                < Math.Max(1, config.GetConfigValue("ADVENTURE_EXCHANGE_ITEM2AP_VALUE", 0))
        )
            throw Refusal.Impossible("These tickets aren't worth a trade.");
        if (
            PointTrades >= config.GetConfigValue("ADVENTURE_EXCHANGE_COUNT_LIMIT", 0)
            || !Array.TrueForAll(tickets, ticket => Find<Item>(ticket[0])?.Count >= ticket[1])
        )
            return false;
        foreach (var ticket in tickets)
            TakeItem(ticket[0], ticket[1]);
        Put(new PointTrades { Count = PointTrades + 1, Day = Now.Date });
        GetRefilledAccount().ActionPoint.Value += config.GetConfigValue("ADVENTURE_EXCHANGE_AP_VALUE", 0);
        return true;
    }
}
