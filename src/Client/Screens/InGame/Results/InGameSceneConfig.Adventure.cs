using Orrik.Foundation;
using Velmora.Data;
using static Velmora.Data.GoalType;

namespace Velmora;

// What the server says of a place on the map of an adventure.
partial class InGameSceneConfig
{
    const int UsualTries = 3;

    void ResAdventureResult(AdventureStageBase place, AdventureResultResponse result)
    {
        var before = (InitData.UserStageMapper.GetStage(place.StageId) as AdventureUserStage)?.AdventureRecord ?? new();
        var (stars, hp, plays) = (before.StarCount, before.RemainHp, before.TotalPlayCount); // as they were: the record may change below
        bool win = result.StarCount >= 1, isLegend = place.StageType == AdventureStageType.Legend;
        int hpAfter = win ? place.HpAfterWin(hp) : hp;
        bool escapes = AdventureRules.LegendFlees(plays, InitData.ConfigMapper.GetConfigValue("ADVENTURE_LEGEND_TRY_COUNT", UsualTries));

        LD.m_InGameData.IsGameOver = false;
        int clearType = 0;
        bool hadAutoPlay = InitData.UserStageMapper.GetStage(place.StageId) is { IsAutoplayEnabled: true };
        var (isNewRecord, _) = KeepRecord(record =>
        {
            record.UpdateClearCount();
            clearType = record.UpdateAdventureStageRecord(result.StarCount, result.ClearYN, hp, hpAfter, LD.IsAutoPlay);
        });
        LegendKillState.Stored.Set(result.KillRewardList);
        InitData.UserUnlockMapper.ProcessUnlock();
        InitData.UserQuestMapper.CheckQuest(LD);
        if (win) CountVictory(place, Math.Max(result.StarCount - stars, 0), isBeaten: hpAfter == 0);
        ShowResult(new(InitData, LD, judgmentProc)
        {
            MultiTemplateIndex = StageClearSceneParam.Adventure, Win = win, FirstClear = win && stars == 0, IsNewRecord = isNewRecord, ClearLegend = win && isLegend || escapes,
            RewardList = result.RewardList, Class = (ClassType)result.StarCount, IsNewOpenedAutoPlay = !hadAutoPlay && clearType > 0 && win,
            UsedAutoPlay = LD.IsAutoPlay, autoPlayOptionData = LD.m_InGameData.autoPlayOptionData,
        });
    }

    void ResAdventureResultFail()
    {
        InitData.UserQuestMapper.CheckQuest(LD);
        SceneStack.Instance.Forget(2);
        Scene.GoNextScene(GameDefine.ENUM_SCENE_ADVENTURE_MAIN, new AdventureSceneParam { StageData = InitData.StageData });
    }

    /// <param name="stars">More than the player had here.</param>
    /// <param name="isBeaten">The boss has no HP left.</param>
    void CountVictory(AdventureStageBase place, int stars, bool isBeaten)
    {
        void Count(GoalType goal, int count = 1) => InitData.UserQuestMapper.CheckQuest(goal, count, id: place.SeasonId);

        switch (place.StageType)
        {
            case AdventureStageType.Legend:
                Count(GT_ADV_CLEAR_LEGEND);
                if (isBeaten) Count(GT_ADV_LEGEND_HP_ZERO);
                if (stars > 0) Count(GT_ADV_GET_LEGEND_STAR, stars);
                break;
            case AdventureStageType.Rival:
                Count(GT_ADV_CLEAR_RIVAL);
                break;
            default:
                Count(GT_ADV_CLEAR_STAGE);
                Count(GT_ADV_CLEAR_STAGE_ALL, 0);
                if (stars > 0) Count(GT_ADV_GET_STAR, stars);
                break;
        }
        InitData.UserAdventureMapper.UpdateCurrentSeasonAsset(
            place.StageType == AdventureStageType.Normal ? stars : 0,
            place.StageType == AdventureStageType.Rival && isBeaten ? 1 : 0,
            place.StageType == AdventureStageType.Legend ? 1 : 0);
    }
}
