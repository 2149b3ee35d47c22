/*
 * Shows the map of the story, the popup for a new episode and the result of a quest. The two map
 * pages open the same scene, and StoryMapPage then goes back one step in a coroutine to reach the
 * planets. The result has no scene of its own here, so its page is built inside a backdrop scene
 * from made-up results.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>The quests of an episode, with which the map of the story opens.</summary>
sealed class StoryQuestPage() : ScenePage(GameDefine.ENUM_SCENE_MAIN_QUEST);

/// <summary>The planets of the story. The player gets there by going back from an episode.</summary>
sealed class StoryMapPage() : ScenePage(GameDefine.ENUM_SCENE_MAIN_QUEST)
{
    /// <summary>
    /// Has to cover both waits in GoBack, one of which is a full second, and the change to the
    /// planets after them.
    /// </summary>
    protected internal override double SecondsBeforeScreenshot => 4;

    protected override void Started()
    {
        base.Started();
        Run(GoBack());
    }

    static IEnumerator<object?> GoBack()
    {
        // Going back needs a scene that has started and a finished transition, so both are checked
        // before OnBack is called.
        yield return Wait.Until(static () =>
            SceneManager.GetCurrentScene() is MainQuestScene { IsStated: true } && !InternalSceneTransition.IsFadeOut
        );
        yield return Wait.Seconds(1);
        ((SceneHost)SceneManager.GetCurrentScene()!).OnBack();
    }
}

/// <summary>The popup that announces another episode.</summary>
sealed class EpisodeUnlockPage()
    : PopupPage(
        nameof(MainQuestEpisodeUnlockPopup),
        static () =>
            new MainQuestEpisodeUnlockPopupParam
            {
                UnlockedData = VL2Util.userDataManager!.MainQuestManager.GetMainQuestData(19),
            }
    );

/// <summary>The result of a quest with a song.</summary>
sealed class QuestCompletePage()
    : ScenePage(
        BackdropScene.Id,
        new BackdropSceneParam(static () =>
        {
            /// <summary>
            /// The page is attached to the current scene before it is initialized. It gets its own
            /// Destroy as callback, so it can remove itself.
            /// </summary>
            var page = new MainQuestCompletePage();
            ((SceneHost)SceneManager.GetCurrentScene()!).SceneConfig!.With(page);
            /// <summary>
            /// The judgments agree with each other: without a miss, the combo spans all notes, 318
            /// + 92 + 17 = 427.
            /// </summary>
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
                        JudgmentResult = new(perfectPlus: 318, perfect: 92, good: 17, miss: 0, maxCombo: 427),
                        RewardList = [new(RewardType.RT_ASSET, 1, 3000), new(RewardType.RT_ITEM, 1, 2)],
                    }
                ),
                page.Object.Destroy
            );
        })
    );
