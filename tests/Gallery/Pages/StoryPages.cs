using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>The quests of an episode, as the map opens with them.</summary>
sealed class StoryQuestPage() : ScenePage(GameDefine.ENUM_SCENE_MAIN_QUEST);

/// <summary>The planets, one step back from there.</summary>
sealed class StoryMapPage() : ScenePage(GameDefine.ENUM_SCENE_MAIN_QUEST)
{
    protected internal override double SecondsBeforeScreenshot => 4;

    protected override void Started()
    {
        base.Started();
        Run(GoBack());
    }

    static IEnumerator<object?> GoBack()
    {
        yield return Wait.Until(static () =>
            SceneManager.GetCurrentScene() is MainQuestScene { IsStated: true } && !InternalSceneTransition.IsFadeOut
        );
        yield return Wait.Seconds(1);
        ((SceneHost)SceneManager.GetCurrentScene()!).OnBack();
    }
}

/// <summary>The news of another episode.</summary>
sealed class EpisodeUnlockPage()
    : PopupPage(
        nameof(MainQuestEpisodeUnlockPopup),
        static () =>
            new MainQuestEpisodeUnlockPopupParam
            {
                UnlockedData = VL2Util.userDataManager!.MainQuestManager.GetMainQuestData(19),
            }
    );

/// <summary>What a quest with a song has brought.</summary>
sealed class QuestCompletePage()
    : ScenePage(
        BackdropScene.Id,
        new BackdropSceneParam(static () =>
        {
            var page = new MainQuestCompletePage();
            ((SceneHost)SceneManager.GetCurrentScene()!).SceneConfig!.With(page);
            page.Initialize(
                new(
                    new()
                    {
                        StageKey = new()
                        {
                            StageMode = StageModeType.MainQuest,
                            StageSubMode = StageSubModeType.MainQuest_Normal,
                            StageId = 1,
                        },
                        StageData = VL2Util.userDataManager!.MainQuestManager.GetStageData(1)!,
                        DeckData = [],
                        JudgmentResult = new(318, 92, 17, 0, 427),
                        RewardList = [new(RewardType.RT_ASSET, 1, 3000), new(RewardType.RT_ITEM, 1, 2)],
                    }
                ),
                page.Object.Destroy
            );
        })
    );
