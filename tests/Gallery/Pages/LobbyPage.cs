using Orrik.Foundation;

namespace Velmora.Gallery;

/// <summary>
/// The lobby, from which the whole game can be reached, as it is for somebody who has been there before.
/// </summary>
sealed class LobbyPage() : ScenePage(GameDefine.ENUM_SCENE_MAIN)
{
    protected override void Started()
    {
        GameStateManager.Instance.GetState<FirstTimeExecuteState>().IsFirstTimeExecute = true;
        GameStateManager.Instance.GetState<NewContentsState>().SetId(1);
        new WebRequest2().setAbTestUserData("SURVEY_COMPETENCE", "HARD").Request();
        base.Started();
    }
}
