using Orrik.Foundation;

namespace Velmora.Gallery;

/// <summary>The lobby, from which the whole game can be reached, as it is for somebody who has been there before.</summary>
sealed class LobbyPage() : ScenePage(GameDefine.ENUM_SCENE_MAIN)
{
    protected override void Started()
    {
        GameStateManager.Instance.GetState<FirstTimeExecuteState>().IsFirstTimeExecute = true;
        foreach (int news in (int[])[1, 2]) GameStateManager.Instance.GetState<NewContentsState>().SetId(news);
        base.Started();
    }
}
