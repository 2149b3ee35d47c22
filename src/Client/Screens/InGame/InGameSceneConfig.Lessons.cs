using System.Numerics;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Plays that teach.
partial class InGameSceneConfig
{
    /// <summary>Made by the displays of a mode with lessons.</summary>
    InGameTutorialTouchGuide? tutorialTouchGuide { get; set; }

    InGameTutorialMessage? tutorialMessage;
    bool m_TutorialStop; // the player skipped the lesson

    /// <summary>Only in a lesson.</summary>
    public void OnClickSkipTutorial()
    {
        if (LD.StageMode != StageModeType.Tutorial)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Skip);
        m_TutorialStop = true;
        Scene.GotoMainScene();
    }

    /// <summary>Tells the server how far a lesson has come, if it wants to know.</summary>
    void ReportLesson(string step)
    {
        if (InitData.WriteLog && GetInGameMode() == eInGameMode.Tutorial)
            new WebRequest2().setActionFlow("tutorial", "ingame", step).SendInBackground();
    }

    /// <param name="attr">The lesson; 0 ends it.</param>
    public void ExecuteTutorial(int trackIdx, int attr)
    {
        Debug.Log($"ExecuteTutorial : {trackIdx} - {attr}");
        if (attr != 0)
        {
            if (tutorialMessage is not { IsAlive: true })
                Object.With(tutorialMessage = new());
            tutorialMessage.SetMessage(attr);
            return;
        }
        tutorialMessage?.Close();
        tutorialMessage = null;
    }

    public void PlayTutorialAnimation(int lr, Vector2 basePos, int noteType) =>
        tutorialTouchGuide?.PlayTutorialAnimation(lr == 1, basePos, noteType);
}
