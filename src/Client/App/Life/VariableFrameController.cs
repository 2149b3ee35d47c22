using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Lowers the frame rate while nobody touches anything. Each scene's layout carries its own.</summary>
public sealed class VariableFrameController : Component
{
    const int maxFpsVal = 60;
    const int maxOutgameFpsVal = 30;

    /// <summary>
    /// The rate after more than so many seconds without a touch, the longest first. The last one also holds at the
    /// start.
    /// </summary>
    static readonly (double Idle, int Rate)[] idleRates = [(15, 18), (10, 20), (2, 24)];

    static readonly HashSet<int> suppressSceneIds = [];

    int? overriddenFrameRate;
    double lastInputTime;
    int targetFps;

    /// <summary>That of the scene that opened last.</summary>
    public static VariableFrameController? Current { get; private set; }

    /// <summary>This scene always runs at the full rate.</summary>
    public static void AddSuppressScene(int sceneId) => suppressSceneIds.Add(sceneId);

    /// <summary>Holds a fixed rate, 0 for the full one, until it is switched off or the scene goes.</summary>
    public void OverrideFrameRate(bool enabled, int rate = 0)
    {
        overriddenFrameRate = enabled ? rate : null;
        lastInputTime = Clock.Time;
    }

    /// <summary>Asks the host only for a rate that is new.</summary>
    public void SetTargetFrameRate(int rate)
    {
        if (rate == targetFps)
            return;
        targetFps = rate;
        GameHost.Current!.FrameRate = rate;
        Debug.Log($"Frame rate: {rate}");
    }

    protected override void Created() => Current = this;

    protected override void Started()
    {
        SetTargetFrameRate(FixedRate ?? idleRates[^1].Rate);
        lastInputTime = Clock.Time;
    }

    protected override void Frame() => SetTargetFrameRate(FixedRate ?? GetRateByInput());

    protected override void Destroyed()
    {
        if (Current == this)
            Current = null;
    }

    int? FixedRate =>
        suppressSceneIds.Contains(SceneManager.CurrentSceneId) || overriddenFrameRate == 0
            ? maxFpsVal
            : overriddenFrameRate;

    int GetRateByInput()
    {
        if (Keys.HasInput)
        {
            lastInputTime = Clock.Time;
            return maxOutgameFpsVal;
        }
        foreach (var (idle, rate) in idleRates)
            if (Clock.Time > lastInputTime + idle)
                return rate;
        return targetFps;
    }
}
