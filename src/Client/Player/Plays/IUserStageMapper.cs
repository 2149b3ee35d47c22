using Velmora.Data;

namespace Velmora;

/// <summary>Provides the stages of one mode together with the player's progress.</summary>
public interface IUserStageMapper
{
    /// <summary>Returns a stage that is ready to be played. The ID must exist in this mode.</summary>
    StageData? GetStageData(int stageId);

    ICommonUserStage? GetStage(int stageId);
    IGameRecord? GetStageRecord(int stageId);

    /// <summary>Stores the new record of a stage.</summary>
    /// <param name="calculateClearCount">Whether to update the number of clears of the song, too.</param>
    void UpdateStageRecord(IGameRecord newRecord, bool calculateClearCount);
    bool UnlockNextStage(ICommonUserStage currentStage);
    StageClearResult? OnClearStage(ICommonUserStage currentStage);
}

/// <summary>What the player has unlocked by clearing a stage.</summary>
public sealed record StageClearResult(
    bool UnlockNextStage = false,
    bool UnlockNextPlanet = false,
    int NextPlanetId = 0,
    IReadOnlyList<int>? UnlockQuickPlaySongList = null
);
