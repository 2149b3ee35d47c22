using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Lowers the frame rate while there is no input. The layout of each scene has its own controller.</summary>
public sealed class VariableFrameController : Component
{
    const int maxFpsVal = 60;
    const int maxOutgameFpsVal = 30;

    /// <summary>
    /// The frame rates that apply after a number of seconds without input. The longest time comes first. The last rate
    /// also applies when a scene opens.
    /// </summary>
    static readonly (double IdleSeconds, int Rate)[] idleRates = [(15, 18), (10, 20), (2, 24)];

    static readonly HashSet<int> suppressSceneIds = [];

    int? overriddenFrameRate;
    double lastInputTime;
    int targetFps;

    /// <summary>The controller of the scene that was opened last.</summary>
    public static VariableFrameController? Current { get; private set; }

    /// <summary>Makes a scene always run at the full frame rate.</summary>
    public static void AddSuppressScene(int sceneId) => suppressSceneIds.Add(sceneId);

    /// <summary>
    /// Sets a fixed frame rate, or 0 for the full one. It applies until it is disabled or the scene closes.
    /// </summary>
    public void OverrideFrameRate(bool enabled, int rate = 0)
    {
        overriddenFrameRate = enabled ? rate : null;
        lastInputTime = Clock.Time;
    }

    /// <summary>Changes the frame rate of the window if necessary.</summary>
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
        foreach (var (idleSeconds, rate) in idleRates)
            if (Clock.Time > lastInputTime + idleSeconds)
                return rate;
        return targetFps;
    }
}
