using Orrik.Foundation;
using Velmora.Data;
using static Velmora.Data.AdventureStageType;

namespace Velmora;

/// <summary>
/// The map of an adventure season: its stages and the player's records for them. All legend stages stand for the same
/// boss, so they share their health, position and play counts.
/// </summary>
public sealed class AdventureStageSeasonMapper
{
    readonly OrderedDictionary<int, AdventureUserStage> stages = [];

    public IAdventureSeasonInfo? SeasonInfo { get; set; }
    public AdventureSeasonAsset? SeasonAsset { get; set; }

    IEnumerable<AdventureUserStage> AliveRivals => GetStages(Rival).Where(IsAlive);

    public void AddStage(AdventureStageBase row) => stages[row.StageId] = new(row) { StageId = row.StageId };

    public AdventureUserStage? GetStage(int stageId) => stages.GetValueOrDefault(stageId);

    public AdventureStageType GetStageType(int stageId) => GetStage(stageId)?.Row.StageType ?? Normal;

    /// <summary>Replaces the player's record for a stage. Stages that the tables don't have are ignored.</summary>
    public void UpdateStageRecord(IGameRecord newRecord)
    {
        var record = new AdventureStageRecord(newRecord);
        if (GetStage(record.StageId) is not { } stage)
        {
            Debug.LogWarning($"Season {record.SeasonId} of the adventures has no stage {record.StageId}.");
            return;
        }
        stage.Record = record;
        foreach (var other in GetRecords(record.StageId))
        {
            if (other == record)
                continue;
            // The first call only serves to store the previous health, which the second one replaces.
            other.UpdateRemainHp(record.PrevHp);
            other.UpdateRemainHp(record.RemainHp);
        }
    }

    public void UpdateBossPosition(int bossStageId, int targetStageId)
    {
        if (GetStageType(bossStageId) == Normal)
            return;
        foreach (var boss in GetRecords(bossStageId))
            boss.PosStageId = targetStageId;
    }

    public void UpdatePlayCount(int stageId, int count)
    {
        foreach (var record in GetRecords(stageId))
            record.PlayCount = count;
    }

    public void IncreasePlayCount(int stageId)
    {
        foreach (var record in GetRecords(stageId))
        {
            record.PlayCount++;
            record.TotalPlayCount++;
        }
    }

    /// <summary>Subtracts the damage of a successful play from the health of a boss.</summary>
    public void UpdateRemainHp(int stageId)
    {
        foreach (var stage in GetLinkedStages(stageId))
            stage.AdventureRecord?.UpdateRemainHp(stage.AdventureRecord.RemainHp - stage.Row.DamageHp);
    }

    public int GetBossFromStageId(int stageId)
    {
        var bosses = AliveRivals.Any() ? AliveRivals : GetStages(Legend).Where(IsCurrentLegend).Where(IsAlive);
        return bosses.FirstOrDefault(boss => boss.AdventureRecord!.PosStageId == stageId)?.StageId ?? -1;

        bool IsCurrentLegend(AdventureUserStage legend) => legend.StageId == SeasonAsset?.LegendStageId;
    }

    public bool IsAliveBoss(int bossId)
    {
        if (GetStage(bossId) is not { } boss || !IsAlive(boss))
            return false;
        return boss.Row.StageType switch
        {
            Rival => true,
            Legend => !AliveRivals.Any(),
            _ => false,
        };
    }

    public IReadOnlyList<int> GetAliveBossStageList() =>
        [
            .. GetStages(Legend)
                .Where(IsAlive)
                .Take(1)
                .Concat(AliveRivals)
                .Select(static boss => boss.AdventureRecord!.PosStageId),
        ];

    public bool CheckStageAllClear() => GetStages(Normal).All(static stage => stage.IsCleared);

    public int GetStageClearCount() => GetStages(Normal).Count(static stage => stage.StarCount > 0);

    public int GetTotalStarCount(AdventureStageType type)
    {
        var countedStages = type == MaxStageType ? stages.Values : GetStages(type);
        return countedStages.Sum(static stage => stage.StarCount);
    }

    static bool IsAlive(AdventureUserStage boss) => boss.AdventureRecord is { RemainHp: > 0 };

    IEnumerable<AdventureUserStage> GetStages(AdventureStageType type) =>
        stages.Values.Where(stage => stage.Row.StageType == type);

    /// <summary>
    /// Returns the given stage or, if it is a legend stage, all legend stages. Empty for an unknown stage.
    /// </summary>
    IEnumerable<AdventureUserStage> GetLinkedStages(int stageId)
    {
        if (GetStage(stageId) is not { } stage)
            return [];
        return stage.Row.StageType == Legend ? GetStages(Legend) : [stage];
    }

    IEnumerable<AdventureStageRecord> GetRecords(int stageId) =>
        GetLinkedStages(stageId).Select(static stage => stage.AdventureRecord).OfType<AdventureStageRecord>();
}
