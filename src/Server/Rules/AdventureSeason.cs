using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>When an adventure runs, and where: its stages and its map come from the game's own tables.</summary>
public sealed class AdventureSeason
{
    // csharpier-ignore-start
    [CsvColumn("season_id")] public int Id { get; set; }

    /// <summary>Dates have 14 digits. Without an end it runs for ever.</summary>
    [CsvColumn("start_date")] public string Start { get; set; } = "";
    [CsvColumn("end_date")] public string End { get; set; } = "";
    // csharpier-ignore-end

    /// <summary>In the order of the table.</summary>
    public IReadOnlyList<AdventureStageBase> Stages { get; private set; } = [];

    public IReadOnlyList<AdventureMapPos> MapPositions { get; private set; } = [];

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

/// <summary>Something that a stage brings, or a boss who has no health left.</summary>
public sealed class AdventureReward : GiftRow
{
    [CsvColumn("reward_master_id")]
    public int MasterId { get; set; }
}
