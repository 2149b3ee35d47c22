using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>An adventure season: when it is open, with its stages and its map from the tables of the game.</summary>
public sealed class AdventureSeason
{
    // csharpier-ignore-start
    [CsvColumn("season_id")] public int Id { get; set; }

    /// <summary>When the season starts, in 14 digits.</summary>
    [CsvColumn("start_date")] public string Start { get; set; } = "";

    /// <summary>When the season ends, in 14 digits; empty for never.</summary>
    [CsvColumn("end_date")] public string End { get; set; } = "";
    // csharpier-ignore-end

    /// <summary>The stages in the order of their table, including those of bosses.</summary>
    public IReadOnlyList<AdventureStageBase> Stages { get; private set; } = [];

    /// <summary>The positions on the map.</summary>
    public IReadOnlyList<AdventureMapPos> MapPositions { get; private set; } = [];

    /// <summary>Loads the stages and the map, and returns this season.</summary>
    internal AdventureSeason LoadStages(VL2DataManager tables, TableSource source)
    {
        Stages =
        [
            .. tables
                .AdventureManager.GetStageBase(AdventureStageType.MaxStageType)
                .Where(stage => stage.SeasonId == Id),
        ];
        if (Stages.Count > 0)
            MapPositions = tables.AdventureManager.ReadSeasonMap(Id, source);
        return this;
    }

    public bool HasEnded(DateTime now) => End.TryParseDateTime() <= now;

    public bool IsOpen(DateTime now) => Stages.Count > 0 && Start.ParseDateTime() <= now && !HasEnded(now);
}

/// <summary>A reward for clearing a stage or for defeating a boss.</summary>
public sealed class AdventureReward : GiftRow
{
    [CsvColumn("reward_master_id")]
    public int MasterId { get; set; }
}
