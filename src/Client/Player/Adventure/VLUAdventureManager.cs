using Velmora.Data;

namespace Velmora;

/// <summary>The adventures: where the player stands, and her bosses.</summary>
public sealed partial class VLUAdventureManager : IUserStageMapper, IUserAdventureMapper
{
    public void Initialize(
        IConfigMapper configMapper, ISongMapper songMapper, ISongPatternMapper songPatternMapper, IAdventureStageMapper adventureStageMapper,
        IUserMenuContentsMapper userMenuContentsMapper) { }

    public int GetCurrentSeasonId() => 0;
    public IAdventureSeasonInfo? GetSeasonInfo(int seasonId) => null;
    public bool CheckCurrentSeasonStageAllClear() => false;
    public void IncreaseStagePlayCount(int stageId) { }
    public StageData? GetStageData(int stageId) => null;
    public ICommonUserStage? GetStage(int stageId) => null;
    public IGameRecord? GetStageRecord(int stageId) => null;
    public void UpdateStageRecord(IGameRecord newRecord, bool calculateClearCount) { }
    public bool UnlockNextStage(ICommonUserStage currentStage) => false;
    public StageClearResult? OnClearStage(ICommonUserStage currentStage) => null;
    public void ApplyAdventureSeason(SeasonInfo season) { }
    public void ApplyAdventureInfo(GetAdventureInfoResponse reply) { }
    public void ApplyAdventureRecordList(GetAdventureRecordListResponse reply) { }
    public void SetAdventureAssetMyStage(int stageId, StatusResponse reply) { }
    public void SetAdventureRecordBossStageId(int seasonId, int bossStageId, int targetStageId, StatusResponse reply) { }
    public void SetAdventureRecordInitializeCount(int seasonId, int stageId) { }
    public void setAdventureResultComplete(int seasonId, int stageId) { }
    public void UpdateUserPosition(int stageId) { }
    public void UpdateSeasonOpenTimer() { }
}
