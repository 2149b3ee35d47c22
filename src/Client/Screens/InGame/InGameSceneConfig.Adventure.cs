using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Processes the server's replies to the results of adventures.
partial class InGameSceneConfig
{
    void ResAdventureResult(AdventureStageBase stage, AdventureResultResponse result)
    {
        var before = (InitData.UserStageMapper.GetStage(stage.StageId) as AdventureUserStage)?.AdventureRecord ?? new();
        // The record may change below, so remember its values.
        int previousStars = before.StarCount;
        int previousHp = before.RemainHp;
        int playCount = before.TotalPlayCount;
        bool win = result.StarCount >= 1;
        bool isLegend = stage.StageType == AdventureStageType.Legend;
        int remainingHp = win ? stage.GetRemainingHp(previousHp) : previousHp;
        bool leaves =
            isLegend
            && AdventureRules.DoesLegendFlee(playCount, InitData.ConfigMapper.GetLegendTryCount(), wasHit: win);

        LD.m_InGameData.IsGameOver = false;
        int clearType = 0;
        bool hadAutoPlay = InitData.UserStageMapper.GetStage(stage.StageId) is { IsAutoplayEnabled: true };
        var (isNewRecord, _) = UpdateRecord(record =>
        {
            record.UpdateClearCount();
            clearType = record.UpdateAdventureStageRecord(
                result.StarCount,
                result.ClearYN,
                previousHp,
                remainingHp,
                LD.IsAutoPlay
            );
        });
        LegendKillState.Stored.Set(result.KillRewardList);
        InitData.UserUnlockMapper.ProcessUnlock();
        InitData.UserQuestMapper.CheckQuest(LD);
        if (win)
            InitData.UserAdventureMapper.RecordVictory(
                stage,
                Math.Max(result.StarCount - previousStars, 0),
                isDefeated: remainingHp == 0,
                InitData.UserQuestMapper
            );
        ShowResult(
            new(InitData, LD, judgmentProc)
            {
                MultiTemplateIndex = StageClearSceneParam.Adventure,
                Win = win,
                FirstClear = win && previousStars == 0,
                IsNewRecord = isNewRecord,
                ClearLegend = leaves,
                RewardList = result.RewardList,
                Class = (ClassType)result.StarCount, // In adventures, the class is the number of stars.
                IsNewOpenedAutoPlay = !hadAutoPlay && clearType > 0 && win,
                UsedAutoPlay = LD.IsAutoPlay,
                autoPlayOptionData = LD.m_InGameData.autoPlayOptionData,
            }
        );
    }

    void ResAdventureResultFail()
    {
        InitData.UserQuestMapper.CheckQuest(LD);
        // Removes the deck screen and the map, which opens again.
        SceneStack.Instance.RemoveLast(2);
        Scene.GoNextScene(
            GameDefine.ENUM_SCENE_ADVENTURE_MAIN,
            new AdventureSceneParam { StageData = InitData.StageData }
        );
    }
}
