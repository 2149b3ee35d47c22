using System.Numerics;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Shows explanations in lessons and in the songs of the story.
partial class InGameSceneConfig
{
    /// <summary>Demonstrates how to play notes. Null in modes without explanations.</summary>
    InGameTutorialTouchGuide? tutorialTouchGuide { get; set; }

    InGameTutorialMessage? tutorialMessage;

    // Whether the player has skipped the lesson.
    bool m_TutorialStop;

    /// <summary>Skips a lesson. Does nothing in other modes.</summary>
    public void OnClickSkipTutorial()
    {
        if (LD.StageMode != StageModeType.Tutorial)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Skip);
        m_TutorialStop = true;
        Scene.GotoMainScene();
    }

    /// <summary>Reports the progress of a lesson to the server if the caller of the play has requested it.</summary>
    void ReportLesson(string step)
    {
        if (InitData.WriteLog && GetInGameMode() == eInGameMode.Tutorial)
            new WebRequest2().setActionFlow("tutorial", "ingame", step).SendInBackground();
    }

    /// <summary>Shows or closes an explanation when the song reaches its event in the chart.</summary>
    /// <param name="attr">ID of the message to show, or 0 to close the current one.</param>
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
