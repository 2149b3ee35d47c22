using System.Numerics;

namespace Velmora;

// Plays that teach, or measure how the player hears.
partial class InGameSceneConfig
{
    /// <summary>Made by the displays of a mode with lessons.</summary>
    InGameTutorialTouchGuide? tutorialTouchGuide { get; set; }

    public void SetSyncData(long syncTime) { }
    public void ExecuteCalibration(int index) { }
    public void ExecuteTutorial(int trackIdx, int attr) { }
    public void PlayTutorialAnimation(int lr, Vector2 basePos, int noteType) => tutorialTouchGuide?.PlayTutorialAnimation(lr == 1, basePos, noteType);
    void OnCalibrationRetry(int value) { }
    void OnCalibrationExit(int value) { }
}
