using Orrik.Host;

namespace Velmora;

/// <summary>Measures by how much the player taps early or late.</summary>
public sealed partial class UIInGame_Calibration : Component
{
    /// <param name="onRetry">Both hear the offset in milliseconds.</param>
    public void SetCallBacks(Action<int> onRetry, Action<int> onExit) { }
    public void SetCalibrationValue(int value) { }

    /// <summary>Asks the player to begin.</summary>
    public void OpenStartSequence(Action callback) { }
    public void SetSyncMeter(int ms) { }
    public void CalibrationMessageStart() { }
    public void CalibrationMessageEnd() { }
    public void ShowResult(int value) { }
}
