/*
 * Keeps one mapper per adventure season and answers questions about the selected one. Initialize
 * builds the mappers from the stage table, and server replies later fill in periods, assets and
 * records. SetCurrentSeason points current at an entry of the same dictionary, so data applied to
 * that season also shows in the queries that forward to current. Methods that apply server results
 * take the season from the reply or an argument instead, so they also reach seasons that are not
 * selected.
 */
using Orrik.Foundation;
using Velmora.Data;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora;

/// <summary>Manages the adventures: the seasons and the player's progress on their maps.</summary>
public sealed partial class VLUAdventureManager : IUserStageMapper, IUserAdventureMapper
{
    readonly OrderedDictionary<int, AdventureStageSeasonMapper> seasons = [];
    IAdventureStageMapper? adventureStageMapper;

    /// <summary>The season that is selected for the screens, if any.</summary>
    AdventureStageSeasonMapper? current;

    public void Initialize(IAdventureStageMapper adventureStageMapper)
    {
        this.adventureStageMapper = adventureStageMapper;
        // The first row of a season creates its mapper and later rows join it, so rows of seasons
        // 1, 1 and 2 give two entries.
        foreach (var row in adventureStageMapper.GetStageBase(AdventureStageType.MaxStageType))
            GetOrAddSeason(row.SeasonId).AddStage(row);
        // The three checks may run before any reply has arrived: until then refreshTimer is null
        // and both timer dictionaries are empty, so a run ends without a request or an event.
        TaskScheduler.Instance.RegisterScheduledTask(UpdateRefreshTimer, 1);
        TaskScheduler.Instance.RegisterScheduledTask(UpdateSeasonOpenTimer, 1);
        TaskScheduler.Instance.RegisterScheduledTask(UpdateSeasonCloseTimer, 1);
    }

    public void SetCurrentSeason(int season)
    {
        if (season == 0)
        {
            current = null;
            return;
        }
        if (seasons.TryGetValue(season, out var selected))
            current = selected;
        adventureStageMapper?.SetCurrentSeasonId(season);
    }

    public IReadOnlyList<IAdventureSeasonInfo?> GetAllSeasonInfo() =>
        [.. seasons.Values.Select(static season => season.SeasonInfo)];

    public IAdventureSeasonInfo? GetCurrentSeasonInfo() => current?.SeasonInfo;

    public IAdventureSeasonInfo? GetSeasonInfo(int seasonId) => seasons.GetValueOrDefault(seasonId)?.SeasonInfo;

    /// <summary>
    /// Also 0 for a selected season whose period has not arrived, because the ID is read from
    /// SeasonInfo. CreateRefreshRequest then leaves out the record list.
    /// </summary>
    public int GetCurrentSeasonId() => GetCurrentSeasonInfo()?.SeasonID ?? 0;

    public AdventureSeasonAsset? GetCurrentSeasonAsset() => current?.SeasonAsset;

    public int GetUserPositionStage() => GetCurrentSeasonAsset()?.MyStageId ?? 0;

    public void UpdateUserPosition(int stageId) => GetCurrentSeasonAsset()?.UpdateMyPosition(stageId);

    public AdventureSeasonAsset? UpdateCurrentSeasonAsset(
        int addStarCount,
        int addRivalKillCount,
        int addLegendKillCount
    )
    {
        // UpdateAsset adds only the kill counts, so a call with 3, 1, 0 raises RivalKillCount by 1
        // and stores no stars.
        GetCurrentSeasonAsset()?.UpdateAsset(addStarCount, addRivalKillCount, addLegendKillCount);
        return GetCurrentSeasonAsset();
    }

    public int GetBossFromStageId(int stageId) => current?.GetBossFromStageId(stageId) ?? -1;

    public bool IsAliveBoss(int bossId) => current?.IsAliveBoss(bossId) == true;

    public IReadOnlyList<int> GetAliveBossStageList() => current?.GetAliveBossStageList() ?? [];

    public bool CheckCurrentSeasonStageAllClear() => current?.CheckStageAllClear() == true;

    public int GetCurrentSeasonStageClearCount() => current?.GetStageClearCount() ?? 0;

    public int GetCurrentSeasonTotalStarCount(AdventureStageType stageType) =>
        current?.GetTotalStarCount(stageType) ?? 0;

    public AdventureStageType GetStageType(int stageId) => current?.GetStageType(stageId) ?? AdventureStageType.Normal;

    public void IncreaseStagePlayCount(int stageId) => current?.IncreasePlayCount(stageId);

    public ICommonUserStage? GetStage(int stageId) => current?.GetStage(stageId);

    public StageData? GetStageData(int stageId)
    {
        if (current == null)
            return null;
        // GetStage returns null for an unknown stage, but here that throws, so a null result means
        // that no season is selected.
        var stage =
            current.GetStage(stageId)
            ?? throw new ArgumentException($"The season has no stage {stageId}.", nameof(stageId));
        return new(stage, stage.Row);
    }

    public IGameRecord? GetStageRecord(int stageId) => GetStage(stageId)?.Record;

    public void UpdateStageRecord(IGameRecord newRecord, bool calculateClearCount) =>
        current?.UpdateStageRecord(newRecord);

    public StageClearResult? OnClearStage(ICommonUserStage currentStage) => new();

    public bool UnlockNextStage(ICommonUserStage currentStage)
    {
        if (current == null)
            return false;
        throw new NotImplementedException("The stages of an adventure have no order, so there is no next one.");
    }

    public void ApplyAdventureRecordList(GetAdventureRecordListResponse reply)
    {
        // The reply may belong to a season that is not selected, such as one that
        // UpdateSeasonOpenTimer requests when it opens. Replies for unknown seasons are dropped.
        if (!seasons.TryGetValue(reply.SeasonAsset.SeasonID, out var season))
            return;
        season.SeasonAsset = reply.SeasonAsset;
        foreach (var record in reply.AdventureRecord)
            season.UpdateStageRecord(record);
    }

    public void SetAdventureRecordBossStageId(int seasonId, int bossStageId, int targetStageId) =>
        seasons.GetValueOrDefault(seasonId)?.UpdateBossPosition(bossStageId, targetStageId);

    public void SetAdventureRecordInitializeCount(int seasonId, int stageId) =>
        seasons.GetValueOrDefault(seasonId)?.UpdatePlayCount(stageId, 0);

    /// <summary>Updates a stage that was cleared without playing it.</summary>
    public void setAdventureResultComplete(int seasonId, int stageId)
    {
        if (!seasons.TryGetValue(seasonId, out var season))
            return;
        // Counts the clear as a play, as IncreaseStagePlayCount does for a started one, but in the
        // given season instead of the selected one.
        season.IncreasePlayCount(stageId);
        season.UpdateRemainHp(stageId);
    }

    /// <summary>
    /// Lets the stage table and the server's season periods arrive in either order, since both end
    /// up in the same entry.
    /// </summary>
    AdventureStageSeasonMapper GetOrAddSeason(int seasonId) => seasons.GetOrAdd(seasonId, static _ => new());
}
