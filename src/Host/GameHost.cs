namespace Orrik.Host;

/// <summary>
/// Runs the frames of the game: continuously in a window, or one by one in a test. Each frame processes, in this order:
/// the size of the window, actions posted to the main thread, keys and touches, the <c>Started</c> and <c>Frame</c>
/// methods of components, routines, animations, <c>LateFrame</c> methods, destroyed objects, the layout, drawing, and
/// routines that wait for the end of the frame.
/// </summary>
public sealed partial class GameHost : IDisposable
{
    /// <summary>
    /// If the machine slept or the program stood still for longer than this many seconds, the game is notified of a
    /// pause.
    /// </summary>
    const double MinReportedSleepSeconds = 3;

    readonly Action? startup;
    bool restartRequested;
    bool quitNotified;

    GameHost(IClockSource clock, int width, int height, Action? startup)
    {
        Current?.Dispose();
        Current = this;
        this.startup = startup;
        NativeHeap.ReturnFreedTextures();
        Clock.Reset(clock);
        Screen.Reset(width, height);
        SceneObject.Reset();
        Touches.Reset();
        Keys.Reset();
        try
        {
            RunStartup();
        }
        catch
        {
            Dispose(); // The caller never gets this instance, so nobody else can dispose of it.
            throw;
        }
    }

    /// <summary>
    /// Creates a host without a window or a sound device. Time advances only by calls of <see cref="Step"/>.
    /// </summary>
    public static GameHost CreateForTests(
        Action? startup = null,
        int width = Screen.Width,
        int height = Screen.Height
    ) => new(new ManualClock(), width, height, startup);

    public static GameHost? Current { get; private set; }

    /// <summary>
    /// The root of the user interface. The UI camera draws everything below it. One unit is one unit of the virtual
    /// screen, and the origin is the center of the screen.
    /// </summary>
    public SceneObject UiRoot { get; private set; } = null!;

    /// <summary>
    /// Raised with true when the game is suspended because the window is minimized, the machine slept or the program
    /// stood still, and with false when it continues.
    /// </summary>
    public event Action<bool>? Paused;

    /// <summary>Raised when the window has received (true) or lost (false) the keyboard focus.</summary>
    public event Action<bool>? Focused;

    /// <summary>Whether the window has the keyboard focus.</summary>
    public bool HasFocus { get; private set; } = true;

    /// <summary>Raised when a restart begins. All objects still exist, but are destroyed right afterwards.</summary>
    public event Action? Restarting;

    /// <summary>Raised once, before the objects of the game are destroyed for good.</summary>
    public event Action? Quitting;

    public bool IsQuitting { get; private set; }

    /// <summary>Ends the game after the current frame. Can be called from any thread.</summary>
    public void Quit()
    {
        IsQuitting = true;
        window?.Wake();
    }

    /// <summary>
    /// Restarts the game at the end of this frame: destroys all objects except those with
    /// <see cref="SceneObject.SurvivesRestart"/>, and runs the startup action again.
    /// </summary>
    public void Restart() => restartRequested = true;

    /// <summary>
    /// Runs one frame, this many seconds after the last one. Only for hosts created by <see cref="CreateForTests"/>.
    /// </summary>
    public void Step(double seconds = 1.0 / 60)
    {
        ((ManualClock)Clock.Source).Advance(seconds);
        RunFrame();
    }

    public void Dispose()
    {
        if (Current != this)
            return;
        NotifyQuitting();
        Routine.StopAll();
        SceneObject.Reset();
        snapshotSurface?.Dispose();
        Current = null;
    }

    internal void NotifyPaused(bool value)
    {
        Log.TryRun(() => Paused?.Invoke(value), "the handlers of a pause");
        if (value)
            Platform.Save();
    }

    /// <summary>
    /// Handles a change of the keyboard focus. A window without the focus receives no key or touch releases, so losing
    /// it ends all touches and releases all keys.
    /// </summary>
    public void NotifyFocused(bool value)
    {
        HasFocus = value;
        if (!value)
        {
            Touches.Cancel();
            Keys.ReleaseAll();
        }
        Log.TryRun(() => Focused?.Invoke(value), "the handlers of a change of focus");
    }

    void RunStartup()
    {
        if (UiRoot is not { IsAlive: true })
            UiRoot = CreateUiRoot();
        startup?.Invoke();
    }

    void RunFrame()
    {
        if (Clock.UnreportedSleep > MinReportedSleepSeconds)
            HandlePause();
        Clock.NextFrame();
        MainThread.RunPosted();
        Log.TryRun(() => Platform.Sound.Advance(Clock.UnscaledDeltaTime), "the sound device");
        Keys.Step();
        Touches.Step();
        FrameList.Starting.Start();
        FrameList.Frames.Run();
        Routine.StepAll();
        RunningAnimations.Step();
        FrameList.LateFrames.Run();
        SceneObject.RunDestroys();
        Layouts.Step();
        Draw();
        Routine.StepAll(endOfFrame: true);
        if (restartRequested)
            PerformRestart();
    }

    /// <summary>Notifies the game of a pause that lasted from the last frame until now.</summary>
    /// <param name="wait">If given, called during the pause, which lasts until it returns.</param>
    void HandlePause(Action? wait = null)
    {
        NotifyPaused(true);
        wait?.Invoke();
        Clock.SkipSleep();
        NotifyPaused(false);
    }

    /// <summary>
    /// Destroys all objects that don't survive a restart and runs the startup action again. The UI root survives; the
    /// screens on it don't, unless they are marked to.
    /// </summary>
    void PerformRestart()
    {
        restartRequested = false;
        Log.TryRun(() => Restarting?.Invoke(), "the handlers of a restart");
        foreach (var screen in UiRoot.Children.ToArray())
            if (!screen.SurvivesRestart)
                screen.Destroy();
        SceneObject.DestroyAll();
        RunStartup();
    }

    void NotifyQuitting()
    {
        if (quitNotified)
            return;
        quitNotified = true;
        Log.TryRun(() => Quitting?.Invoke(), "the handlers of the end of the game");
        Platform.Save();
    }
}
