using System.Numerics;
using Velmora.Data;

namespace Velmora;

// Plays that teach, or measure how the player hears.
partial class InGameSceneConfig
{
    /// <summary>Made by the displays of a mode with lessons.</summary>
    InGameTutorialTouchGuide? tutorialTouchGuide { get; set; }

    bool m_TutorialStop; // the player skipped the lesson

    /// <summary>Shows the offset with which a measuring play begins.</summary>
    public void ShowCalibration() => m_CalibrationUI.SetCalibrationValue(m_Config.CALIBRATION);

    /// <summary>A measuring play begins when the player is ready.</summary>
    public void AskToStart(Action start) => m_CalibrationUI.OpenStartSequence(start);

    /// <summary>Only in a lesson.</summary>
    public void OnClickSkipTutorial()
    {
        if (LD.StageMode != StageModeType.Tutorial) return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Skip);
        m_TutorialStop = true;
        Scene.GotoMainScene();
    }

    /// <summary>Tells the server how far a lesson has come, if it wants to know.</summary>
    void ReportLesson(string step)
    {
        if (InitData.WriteLog && GetInGameMode() == eInGameMode.Tutorial) new WebRequest2().setActionFlow("tutorial", "ingame", step).Report();
    }

    public void SetSyncData(long syncTime) { }
    public void ExecuteCalibration(int index) { }
    public void ExecuteTutorial(int trackIdx, int attr) { }
    public void PlayTutorialAnimation(int lr, Vector2 basePos, int noteType) => tutorialTouchGuide?.PlayTutorialAnimation(lr == 1, basePos, noteType);
    void OnCalibrationRetry(int value) { }
    void OnCalibrationExit(int value) { }
}
