using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Processes the server's replies to the results of songs, rank plays, rehearsals and stories.
partial class InGameSceneConfig
{
    static readonly AddExpToUserResult noUserExp = new(0, 0, 0, 0, 0, 0);

    void ResQuickResult(QuickResultResponse result)
    {
        LD.m_InGameData.IsGameOver = false;
        var (isNewRecord, opensAutoPlay) = UpdateRecord(record =>
        {
            record.UpdateClearCount();
            record.UpdateStageRecord(result.Judgement);
        });
        var missions = new QuickMissionProcessor(InitData.UserQuickPlayMapper).ProcessQuickMissionState(
            InitData.CurrentStage.SongId,
            result
        );
        var reward = CreateRewardProcessor();
        reward.ProcessStageReward(result);
        InitData.UserUnlockMapper.ProcessUnlock();
        InitData.UserQuestMapper.CheckQuest(LD);
        ShowResult(
            new(InitData, LD, judgmentProc)
            {
                IsNewRecord = isNewRecord,
                ChangedUserExp = reward.ResChangedUserExp,
                ChangedCharacterExp = reward.ResChangedCharacterExp,
                QuickMissionProcessResult = missions,
                IsCharacterExpBoost = result.IsCharacterExpBoost,
                Gold = result.Gold,
                RewardList = result.RewardList,
                Class = result.Judgement,
                IsNewOpenedAutoPlay = opensAutoPlay && InitData.CurrentStage.Difficulty != StageDifficulty.SD_SC,
                UsedAutoPlay = LD.IsAutoPlay,
                autoPlayOptionData = LD.m_InGameData.autoPlayOptionData,
                BonusMissionCount = result.BonusMission,
                SuddenMissionId = result.SuddenMissionId,
                SuddenMissionRewards = result.SuddenMissionRewards,
                PlayEventResultProc = InitData.UserEventMapper.ExportPlayEventStatus(),
            }
        );
    }

    void ResRankResult(RankResultResponse result, RankUpProcessor rank)
    {
        LD.m_InGameData.IsGameOver = false;
        var (isNewRecord, opensAutoPlay) = UpdateRecord(record =>
        {
            record.UpdateClearCount();
            if (!LD.IsAutoPlay)
                record.UpdateStageRecord(ClassType.MaxClassType);
        });
        var reward = CreateRewardProcessor();
        reward.ProcessRankStageReward(result);
        InitData.UserUnlockMapper.ProcessUnlock();
        InitData.UserQuestMapper.CheckQuest(LD);
        InitData.UserQuestMapper.CheckQuest(
            QuestEvents.WeeklyScoreReached(InitData.UserRankPlayMapper.GetTotalScore())
        );
        rank.Process(result.Ranking);
        ShowResult(
            new(InitData, LD, judgmentProc)
            {
                MultiTemplateIndex = StageClearSceneParam.Rank,
                IsNewRecord = isNewRecord,
                ChangedUserExp = reward.ResChangedUserExp,
                ChangedCharacterExp = reward.ResChangedCharacterExp,
                Gold = result.Gold,
                RewardList = result.RewardList,
                IsNewOpenedAutoPlay = opensAutoPlay,
                UsedAutoPlay = LD.IsAutoPlay,
                autoPlayOptionData = LD.m_InGameData.autoPlayOptionData,
                RankUpResult = rank.Result,
            }
        );
    }

    void ResRehearsalResult(RehearsalResultResponse result)
    {
        LD.m_InGameData.IsGameOver = false;
        GameStateManager.Instance.Bubble(
            new RehearsalRewardState { RewardExists = result.RewardYN, PeakPoint = result.PeakPoint }
        );
        ShowResult(
            new(InitData, LD, judgmentProc)
            {
                MultiTemplateIndex = StageClearSceneParam.Rehearsal,
                ChangedUserExp = noUserExp,
                Class = GetGrade(),
            }
        );
    }

    void ResMainQuestResult(MainQuestResultResponse result)
    {
        LD.m_InGameData.IsGameOver = false;
        var exp = new MainQuestResultProcessor(result, InitData.UserStatusMapper, InitData.UserUnlockMapper).Process();
        InitData.UserQuestMapper.CheckQuest(LD);
        ShowResult(
            new(InitData, LD, judgmentProc)
            {
                MultiTemplateIndex = StageClearSceneParam.Story,
                ChangedUserExp = exp ?? noUserExp,
                RewardList = result.RewardList,
                Class = GetGrade(),
            }
        );
    }

    void ResTutorialResult()
    {
        const int scene = GameDefine.ENUM_SCENE_TUTORIAL_STAGE_CLEAR;
        Debug.Log($"Scene {scene} for the result of a lesson does not exist. The main screen opens instead.");
        Scene.GotoMainScene();
    }

    void ResStageResultFail()
    {
        InitData.UserQuestMapper.CheckQuest(LD);
        Scene.GoBack();
    }

    void ResRehearsalResultFail() => ResStageResultFail();

    void ResRankResultFail()
    {
        InitData.UserQuestMapper.CheckQuest(LD);
        ReturnToRankPlay();
    }

    void ReturnToRankPlay()
    {
        // Removes the deck screen and that of rank play, which opens again.
        SceneStack.Instance.RemoveLast(2);
        new WebRequest2()
            .getRankStatus()
            .getMyRank()
            .LoadingRequest(
                _ =>
                {
                    if (IsAlive)
                        Scene.GoNextScene(GameDefine.ENUM_SCENE_GP_RANK_PLAY);
                },
                failed: () =>
                {
                    if (IsAlive)
                        Scene.GotoMainScene();
                }
            );
    }

    /// <summary>Shows which goal the player has missed, and then returns to the map of the story.</summary>
    void ShowMissedGoal() =>
        MainQuestFailedPopup
            .CreateOneEx(
                InitData.UserName,
                LD.Score,
                judgmentProc,
                InitData.CurrentStage,
                () =>
                {
                    ScenarioPlayer.Inst?.CancelSequence();
                    SceneStack.Instance.Clear();
                    ReturnToStory();
                }
            )
            .Open();

    void ReturnToStory() =>
        Scene.GoNextScene(
            GameDefine.ENUM_SCENE_MAIN_QUEST,
            new MainQuestSceneParam { InitialQuestCursor = InitData.CurrentStage.StageId }
        );

    void ShowResult(StageClearSceneParam result) => Scene.GoNextScene(GameDefine.ENUM_SCENE_QUICK_STAGE_CLEAR, result);

    RewardProcessor CreateRewardProcessor() =>
        new(InitData.UserCharacterMapper, InitData.Deck, InitData.UserStatusMapper);

    /// <summary>
    /// Updates the record of the stage. Returns whether the play has beaten it, and whether it has unlocked automatic
    /// plays.
    /// </summary>
    (bool IsNewRecord, bool OpensAutoPlay) UpdateRecord(Action<StageRecordProcessor> update)
    {
        var stages = InitData.UserStageMapper;
        var stage = stages.GetStage(InitData.CurrentStage.StageId) ?? InitData.UserStage;
        bool hadAutoPlay = stage.IsAutoplayEnabled;
        var record = new StageRecordProcessor(LD, stage, judgmentProc);
        update(record);
        // Live duels have no records.
        if (record.ExportStageRecord() is { } best)
            stages.UpdateStageRecord(best, calculateClearCount: true);
        return (record.IsNewRecord, !hadAutoPlay && stage.IsAutoplayEnabled);
    }

    /// <summary>
    /// Returns the grade for the score, or <see cref="ClassType.MaxClassType"/> if the tables define none for the
    /// chart.
    /// </summary>
    ClassType GetGrade() => FindGradedChart()?.GetClassType(LD.Score) ?? ClassType.MaxClassType;
}
