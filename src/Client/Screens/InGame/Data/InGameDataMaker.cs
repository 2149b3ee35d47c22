/*
 * Turns a stage key, an optional stage and the static values of IngameBridgeData into the
 * InGameData of one play. GetInGameData starts with values that suit every mode, returns early for
 * modes that name their own chart file, and otherwise adds the stage's settings, earlier
 * judgements and the opponent's score history. ToIngameType supplies the game mode. The bridge
 * values are read during the call, so they must be set before it.
 */
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Creates the data of a play from the selected stage and from the server's values in <see cref="IngameBridgeData"/>.
/// </summary>
public static class InGameDataMaker
{
    /// <summary>File name of charts that are downloaded instead of read from a file.</summary>
    const string PlaceholderFileName = "INVALID_FILE_NAME.orrik";

    /// <param name="noteScoreRate">Factor for the score of each note, in ten-thousandths.</param>
    /// <param name="playData">Score history of the opponent as JSON, or an empty string.</param>
    public static InGameData GetInGameData(StageKey stageKey, StageData? stage, int noteScoreRate, string playData)
    {
        // These defaults stay in force where nothing below replaces them. PTData is not set here,
        // so it is null in the result.
        var data = new InGameData
        {
            StageKey = stageKey,
            inGameMode = ToIngameType(stageKey.StageSubMode),
            folderName = IngameBridgeData.m_FolderName,
            difficulty = StageDifficulty.SD_NORMAL,
            PTFileName = PlaceholderFileName,
        };
        switch (stageKey.StageMode)
        {
            // These modes return before the score rate is applied and so keep the default of
            // 10,000, which is a factor of 1.
            case StageModeType.Tutorial or StageModeType.Calibration:
                data.PTFileName = IngameBridgeData.m_PTFileName;
                return data;
            case StageModeType.PTFileViewer:
                data.PTFileName = IngameBridgeData.m_PTFilePath_Viewer;
                return data;
        }

        data.NoteScoreRate = noteScoreRate;
        // Without a stage, the play keeps SD_NORMAL and is not automatic.
        if (stage != null)
        {
            data.difficulty = stage.StageBase.Difficulty;
            data.isAutoPlay = stage.UseAutoplay;
            data.autoPlayOptionData = stage.AutoPlayData;
        }
        data.playData_AwesomePerfect = IngameBridgeData.m_Replay_AwesomePerfect;
        data.playData_Awesome = IngameBridgeData.m_Replay_Awesome;
        data.playData_Good = IngameBridgeData.m_Replay_Good;
        data.playData_Break = IngameBridgeData.m_Replay_Break;
        // Both lists are set together or not at all. If the text is empty or cannot be decoded,
        // they stay null, which InGameData defines as an unknown history.
        if (playData != "" && ScoreLogger.DecodeJson(playData, out var ticks, out var scores))
        {
            data.OpponentTickList = ticks;
            data.OpponentScoreList = scores;
        }
        return data;
    }

    /// <summary>
    /// Both quick submodes share one game mode, so the result cannot be mapped back. A submode
    /// without an entry throws, so a new one has to be added here before GetInGameData can accept
    /// it.
    /// </summary>
    public static eInGameMode ToIngameType(StageSubModeType type) =>
        type switch
        {
            StageSubModeType.Quick_Normal or StageSubModeType.Quick_Dungeon => eInGameMode.Quick,
            StageSubModeType.Rank_Normal => eInGameMode.Rank,
            StageSubModeType.GhostPvp_Normal => eInGameMode.GhostPvp_Normal,
            StageSubModeType.GhostPvp_Revenge => eInGameMode.GhostPvp_Revenge,
            StageSubModeType.GhostPvp_Rehearsal => eInGameMode.GhostPvp_Rehearsal,
            StageSubModeType.LivePvp_Normal => eInGameMode.LivePvp_Normal,
            StageSubModeType.MainQuest_Normal => eInGameMode.MainQuest,
            StageSubModeType.Adventure_Normal => eInGameMode.Adventure,
            StageSubModeType.Tutorial_Normal => eInGameMode.Tutorial,
            StageSubModeType.Calibration_Normal => eInGameMode.Calibration,
            StageSubModeType.PTFileViewer_Normal => eInGameMode.PTFileViewer,
            _ => throw new ArgumentException($"Invalid stage submode {type}"),
        };
}
