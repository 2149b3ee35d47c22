using Orrik.Foundation;
using Velmora.Data;
using static Velmora.Data.StageSubModeType;

namespace Velmora;

// Reports the result of a play to the server.
partial class InGameSceneConfig
{
    JudgmentResultProcessor judgmentProc = new();

    /// <summary>Returns whether the play has reached the first goal of the stage.</summary>
    public bool CheckStageClear() => AreGoalsMet(all: false);

    /// <summary>Reports a play in which the song has ended.</summary>
    void GameEndFunc()
    {
        LogCounts();
        judgmentProc = new(LD);
        if (LD.StageMode == StageModeType.Calibration)
        {
            Scene.GotoMainScene();
            return;
        }
        var stage = InitData.CurrentStage;
        var request = new WebRequest2();
        string difficulty = DifficultyName.ToLowerInvariant();
        bool isClear = CheckStageClear();
        bool isAuto = LD.IsAutoPlay;
        var frames = m_FPSDebugData.GetFPSDataPack();
        switch (LD.m_InGameData.StageSubMode)
        {
            case Quick_Normal or Quick_Dungeon or LivePvp_Normal:
                request
                    .quickResult(
                        LD,
                        stage.SongId,
                        difficulty,
                        InitData.StageKey.StageCategoryId,
                        isClear,
                        isAuto,
                        frames
                    )
                    .getQuickSongMissionList(stage.SongId);
                SendResult<QuickResultResponse>(request, ResQuickResult);
                break;
            case Rank_Normal:
                var rank = new RankUpProcessor(InitData.UserRankPlayMapper);
                SendResult<RankResultResponse>(
                    request.rankResult(LD, stage.StageId, difficulty, isClear, isAuto, frames).getMyRank(),
                    result => ResRankResult(result, rank)
                );
                break;
            case GhostPvp_Normal:
                SendResult<PvpResultResponse>(
                    request.pvpResult(LD, stage.Sequence, isClear, frames),
                    ResGhostPVPResult
                );
                break;
            case GhostPvp_Revenge:
                SendResult<PvpResultResponse>(
                    request.pvpRevengeResult(LD, stage.Sequence, isClear, frames),
                    ResGhostPVPRevengeResult
                );
                break;
            case GhostPvp_Rehearsal:
                SendResult<RehearsalResultResponse>(
                    request.rehearsalResult(LD, stage.Sequence, difficulty, isClear, frames),
                    ResRehearsalResult
                );
                break;
            case MainQuest_Normal when AreGoalsMet(all: true):
                SendResult<MainQuestResultResponse>(request.mainQuestResult(stage.StageId), ResMainQuestResult);
                break;
            case MainQuest_Normal:
                ShowMissedGoal();
                break;
            case Adventure_Normal when stage is AdventureStageBase adventureStage:
                SendResult<AdventureResultResponse>(
                    request.adventureResult(
                        LD,
                        adventureStage.SeasonId,
                        adventureStage.StageId,
                        adventureStage.StageType,
                        adventureStage.SongId,
                        difficulty,
                        isClear,
                        isAuto
                    ),
                    result => ResAdventureResult(adventureStage, result)
                );
                break;
            case Tutorial_Normal:
                SendResult(request.tutorialResult(), ResTutorialResult);
                break;
            case PTFileViewer_Normal:
                WebRequest2.UI.Quit();
                break;
            default:
                Scene.GotoMainScene();
                break;
        }
    }

    /// <summary>Reports a play that has failed, because no HP were left or the player gave up.</summary>
    public void GameOver()
    {
        // The player may have pressed the button twice.
        if (LD.IsGameOver)
            return;
        LD.m_InGameData.IsGameOver = true;
        judgmentProc = new(LD);
        var stage = InitData.CurrentStage;
        var request = new WebRequest2();
        string difficulty = DifficultyName;
        switch (LD.StageMode)
        {
            case StageModeType.Quick:
                SendResult(
                    request.quickResultFail(
                        stage.SongId,
                        // The protocol has "sc" in lower case, but all other difficulties in capitals.
                        stage.Difficulty == StageDifficulty.SD_SC
                            ? difficulty.ToLowerInvariant()
                            : difficulty,
                        LD.IsAutoPlay
                    ),
                    ResStageResultFail
                );
                break;
            case StageModeType.Rank:
                SendResult(request.rankResultFail(stage.StageId, difficulty, LD.IsAutoPlay), ResRankResultFail);
                break;
            case StageModeType.GhostPvp when LD.m_InGameData.StageSubMode == GhostPvp_Rehearsal:
                SendResult(request.rehearsalResultFail(stage.Sequence), ResRehearsalResultFail);
                break;
            case StageModeType.GhostPvp when LD.m_InGameData.StageSubMode == GhostPvp_Revenge:
                SendResult<PvpResultFailResponse>(
                    request.pvpRevengeResultFail(stage.Sequence),
                    ResGhostPVPRevengeResultFail
                );
                break;
            case StageModeType.GhostPvp when LD.m_InGameData.StageSubMode == GhostPvp_Normal:
                SendResult<PvpResultFailResponse>(request.pvpResultFail(stage.Sequence), ResGhostPVPResultFail);
                break;
            case StageModeType.MainQuest:
                ScenarioPlayer.Inst?.CancelSequence();
                ReturnToStory();
                break;
            case StageModeType.Adventure when stage is AdventureStageBase adventureStage:
                SendResult(
                    request.adventureResultFail(
                        adventureStage.SeasonId,
                        adventureStage.StageId,
                        adventureStage.StageType,
                        adventureStage.SongId,
                        difficulty
                    ),
                    ResAdventureResultFail
                );
                break;
        }
    }

    string DifficultyName => StageDifficultyConverter.ToDescriptionString(InitData.CurrentStage.Difficulty);

    bool AreGoalsMet(bool all) =>
        new StageGoalChecker(LD, InitData.CurrentStage, InitData.Deck, judgmentProc).CheckStageClear(all);

    /// <summary>
    /// Sends a request and passes the result of its first command on. If the reply contains none, the main screen
    /// opens, because the play is over.
    /// </summary>
    void SendResult<T>(WebRequest2 request, Action<T> onResult)
        where T : class
    {
        var command = request.Pending.First;
        SendResult(
            request,
            reply =>
            {
                if (WebResponseProcessor.FindResult<T>(command, reply) is { } result)
                    onResult(result);
                else
                    Scene.GotoMainScene();
            }
        );
    }

    void SendResult(WebRequest2 request, Action onReply) => SendResult(request, _ => onReply());

    void SendResult(WebRequest2 request, Action<string> onReply) =>
        request.Request(
            reply =>
            {
                if (IsAlive)
                    onReply(reply);
            },
            failed: () =>
            {
                if (IsAlive)
                    Scene.GotoMainScene();
            }
        );

    void LogCounts()
    {
        var player = LD.m_ScorePlayer;
        ReadOnlySpan<(string Name, long Count)> counts =
        [
            ("m_AwesomePerfectCount", player.m_AwesomePerfectCount),
            ("m_AwesomeCount", player.m_AwesomeCount),
            ("m_GoodCount", player.m_GoodCount),
            ("m_BreakCount", player.m_BreakCount),
            ("m_TotalCombo", player.m_TotalHitCount),
            ("GetGoldStrike", LD.GoldStrike),
            ("GetLeaderSkillCount", LD.LeaderSkillCount),
            ("m_NormalNoteCount", player.m_NormalNoteCount),
            ("m_FlickNoteCount", player.m_FlickNoteCount),
            ("m_LongNoteCount", player.m_LongNoteCount),
            ("m_SlideNoteCount", player.m_SlideNoteCount),
            ("m_VibratoNoteCount", player.m_VibratoNoteCount),
        ];
        foreach (var (name, count) in counts)
            Debug.Log($"{name} : {count}");
    }
}
