using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// The player leaves a song in its middle.
partial class InGameSceneConfig
{
    /// <summary>
    /// Songs of quick and rank play are left without a word to the server; a duel and an adventure are lost. In a live
    /// duel the other one sings on.
    /// </summary>
    public void GiveUp()
    {
        switch (LD.StageMode)
        {
            case StageModeType.Quick:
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
