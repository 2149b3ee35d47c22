using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>The quests of an episode, as the map opens with them.</summary>
sealed class StoryQuestPage() : ScenePage(GameDefine.ENUM_SCENE_MAIN_QUEST);

/// <summary>The planets, one step back from there.</summary>
sealed class StoryMapPage() : ScenePage(GameDefine.ENUM_SCENE_MAIN_QUEST)
{
    protected internal override double Seconds => 4;

    protected override void Started()
    {
        base.Started();
        Run(GoBack());
    }

    static IEnumerator<object?> GoBack()
    {
        yield return Wait.Until(static () => SceneManager.GetCurrentScene() is MainQuestScene { IsStated: true } && !InternalSceneTransition.IsFadeOut);
        yield return Wait.Seconds(1);
        ((SceneHost)SceneManager.GetCurrentScene()!).OnBack();
    }
}

/// <summary>The news of another episode.</summary>
sealed class EpisodeUnlockPage() : PopupPage(nameof(MainQuestEpisodeUnlockPopup), static () => new MainQuestEpisodeUnlockPopupParam { UnlockedData = VL2Util.userDataManager!.MainQuestManager.GetMainQuestData(19) });
