using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Leaves a song before its end.
partial class InGameSceneConfig
{
    /// <summary>
    /// Leaves the play at the player's request. Duels and adventures are lost; quick and rank plays end without a
    /// report to the server. In a live duel, the opponent continues alone.
    /// </summary>
    public void GiveUp()
    {
        switch (LD.StageMode)
        {
            case StageModeType.Quick:
                // Removes the deck screen and the list of songs, which opens again.
                SceneStack.Instance.RemoveLast(2);
                Scene.GoNextScene(
                    GameDefine.ENUM_SCENE_QUICK_PLAY,
                    new QuickPlaySceneParam { StageCategoryId = InitData.StageKey.StageCategoryId }
                );
                break;
            case StageModeType.Rank:
                ReturnToRankPlay();
                break;
            case StageModeType.PTFileViewer:
                WebRequest2.UI.Quit();
                break;
            case StageModeType.GhostPvp or StageModeType.Adventure:
                Scene.CloseIngamePopup();
                Scene.OpenGameOverPopup();
                break;
            case StageModeType.MainQuest:
                ScenarioPlayer.Inst?.CancelSequence();
                ReturnToStory();
                break;
            case StageModeType.Tutorial:
                OnClickSkipTutorial();
                break;
            case StageModeType.Calibration:
                Scene.GoBack();
                break;
            case StageModeType.LivePvp:
                Scene.GotoMainScene();
                break;
        }
    }
}
