using Orrik.Foundation;
using Velmora.Data;
using static Velmora.Data.StageSubModeType;

namespace Velmora;

// How a play ends: what the server is told, and what happens when it doesn't answer.
partial class InGameSceneConfig
{
    JudgmentResultProcessor judgmentProc = new();

    /// <summary>The stage's first goal is met.</summary>
    public bool CheckStageClear() => AreGoalsMet(all: false);

    /// <summary>Reports a play that has reached its end.</summary>
    void GameEndFunc()
    {
        LogCounts();
        judgmentProc = new(LD);
        if (LD.StageMode == StageModeType.Calibration)
        {
            Scene.GotoMainScene();
            return;
        }
        var (stage, request, difficulty) = (
            InitData.CurrentStage,
            new WebRequest2(),
            DifficultyName.ToLowerInvariant()
        );
        var (clear, auto, frames) = (CheckStageClear(), LD.IsAutoPlay, m_FPSDebugData.GetFPSDataPack());
        switch (LD.m_InGameData.StageSubMode)
        {
            case Quick_Normal or Quick_Dungeon or LivePvp_Normal:
                request
                    .quickResult(LD, stage.SongId, difficulty, InitData.StageKey.StageCategoryId, clear, auto, frames)
                    .getQuickSongMissionList(stage.SongId);
                Deliver<QuickResultResponse>(request, ResQuickResult);
                break;
            case Rank_Normal:
                var rank = new RankUpProcessor(InitData.UserRankPlayMapper);
                Deliver<RankResultResponse>(
                    request.rankResult(LD, stage.StageId, difficulty, clear, auto, frames).getMyRank(),
                    result => ResRankResult(result, rank)
                );
                break;
            case GhostPvp_Normal:
                Deliver<PvpResultResponse>(request.pvpResult(LD, stage.Sequence, clear, frames), ResGhostPVPResult);
                break;
            case GhostPvp_Revenge:
                Deliver<PvpResultResponse>(
                    request.pvpRevengeResult(LD, stage.Sequence, clear, frames),
                    ResGhostPVPRevengeResult
                );
                break;
            case GhostPvp_Rehearsal:
                Deliver<RehearsalResultResponse>(
                    request.rehearsalResult(LD, stage.Sequence, difficulty, clear, frames),
                    ResRehearsalResult
                );
                break;
            case MainQuest_Normal when AreGoalsMet(all: true):
                Deliver<MainQuestResultResponse>(request.mainQuestResult(stage.StageId), ResMainQuestResult);
                break;
            case MainQuest_Normal:
                ShowFailedStory();
                break;
            case Adventure_Normal when stage is AdventureStageBase place:
                Deliver<AdventureResultResponse>(
                    request.adventureResult(
                        LD,
                        place.SeasonId,
                        place.StageId,
                        place.StageType,
                        place.SongId,
                        difficulty,
                        clear,
                        auto
                    ),
                    result => ResAdventureResult(place, result)
                );
                break;
            case Tutorial_Normal:
                Deliver(request.tutorialResult(), ResTutorialResult);
                break;
            case PTFileViewer_Normal:
                WebRequest2.Front.Quit();
                break;
            default:
                Scene.GotoMainScene();
                break;
        }
    }

    /// <summary>The HP are gone, or the player gave up.</summary>
    public void GameOver()
    {
        if (LD.IsGameOver)
            return; // pressed twice
        LD.m_InGameData.IsGameOver = true;
        judgmentProc = new(LD);
        var (stage, request, difficulty) = (InitData.CurrentStage, new WebRequest2(), DifficultyName);
        switch (LD.StageMode)
        {
            case StageModeType.Quick:
                Deliver(
                    request.quickResultFail(
                        stage.SongId,
                        stage.Difficulty == StageDifficulty.SD_SC ? difficulty.ToLowerInvariant() : difficulty,
                        LD.IsAutoPlay
                    ),
                    ResStageResultFail
                );
                break;
            case StageModeType.Rank:
                Deliver(request.rankResultFail(stage.StageId, difficulty, LD.IsAutoPlay), ResRankResultFail);
                break;
            case StageModeType.GhostPvp when LD.m_InGameData.StageSubMode == GhostPvp_Rehearsal:
                Deliver(request.rehearsalResultFail(stage.Sequence), ResRehearsalResultFail);
                break;
            case StageModeType.GhostPvp when LD.m_InGameData.StageSubMode == GhostPvp_Revenge:
                Deliver<PvpResultFailResponse>(
                    request.pvpRevengeResultFail(stage.Sequence),
                    ResGhostPVPRevengeResultFail
                );
                break;
            case StageModeType.GhostPvp when LD.m_InGameData.StageSubMode == GhostPvp_Normal:
                Deliver<PvpResultFailResponse>(request.pvpResultFail(stage.Sequence), ResGhostPVPResultFail);
                break;
            case StageModeType.MainQuest:
                ScenarioPlayer.Inst?.CancelSequence();
                BackToStory();
                break;
            case StageModeType.Adventure when stage is AdventureStageBase place:
                Deliver(
                    request.adventureResultFail(
                        place.SeasonId,
                        place.StageId,
                        place.StageType,
                        place.SongId,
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

    /// <summary>Reads one result of the answer. Where it is missing, nobody stays in a play that is over.</summary>
    void Deliver<T>(WebRequest2 request, Action<T> take)
        where T : class
    {
        var command = request.Pending.First;
        Deliver(
            request,
            reply =>
            {
                if (WebResponseProcessor.FindResult<T>(command, reply) is { } result)
                    take(result);
                else
                    Scene.GotoMainScene();
            }
        );
    }

    void Deliver(WebRequest2 request, Action take) => Deliver(request, _ => take());

    void Deliver(WebRequest2 request, Action<string> take) =>
        request.Request(
            reply =>
            {
                if (Alive)
                    take(reply);
            },
            failed: () =>
            {
                if (Alive)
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
