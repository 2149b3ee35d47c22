namespace Velmora;

/// <summary>The adventures: where the player stands, and her bosses.</summary>
public sealed partial class VLUAdventureManager
{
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
