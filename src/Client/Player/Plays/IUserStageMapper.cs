namespace Velmora;

/// <summary>The stages of one mode, as the player sees them.</summary>
public interface IUserStageMapper
{
    /// <summary>Only for ids that the mode knows.</summary>
    StageData? GetStageData(int stageId);

    ICommonUserStage? GetStage(int stageId);
    IGameRecord? GetStageRecord(int stageId);
    void UpdateStageRecord(IGameRecord newRecord, bool calculateClearCount);
    bool UnlockNextStage(ICommonUserStage currentStage);
    StageClearResult? OnClearStage(ICommonUserStage currentStage);
}

/// <summary>What the clear of a stage opened.</summary>
public sealed record StageClearResult(
    bool UnlockNextStage = false,
    bool UnlockNextPlanet = false,
    int NextPlanetId = 0,
    IReadOnlyList<int>? UnlockQuickPlaySongList = null
);
