using Orrik.Foundation;

namespace Velmora.Gallery;

/// <summary>The lobby, for a player who has already seen its first notices. It leads to all other screens.</summary>
sealed class LobbyPage() : ScenePage(GameDefine.ENUM_SCENE_MAIN)
{
    protected override void Started()
    {
        // Despite its name, this value means that the notice about the calibration was shown before.
        GameStateManager.Instance.GetState<FirstTimeExecuteState>().IsFirstTimeExecute = true;
        GameStateManager.Instance.GetState<NewContentsState>().SetId(1);
        new WebRequest2().setAbTestUserData("SURVEY_COMPETENCE", "HARD").Request();
        base.Started();
    }
}
