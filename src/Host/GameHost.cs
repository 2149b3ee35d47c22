namespace Orrik.Host;

/// <summary>
/// Runs the frames: in a real window, or by hand for a test.
/// Each frame goes events and size, touches, starts and frames, routines, clips, late frames, destroys, layout,
/// drawing, end of frame, present.
/// </summary>
public sealed partial class GameHost : IDisposable
{
    /// <summary>Seconds; a machine that slept for longer makes the program sleep, too.</summary>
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
            Dispose(); // nobody else has it yet
            throw;
        }
    }

    /// <summary>A host without window and sound device that only moves by <see cref="Step"/>.</summary>
    public static GameHost CreateForTests(
        Action? startup = null,
        int width = Screen.Width,
        int height = Screen.Height
    ) => new(new ManualClock(), width, height, startup);

    public static GameHost? Current { get; private set; }

    /// <summary>
    /// What stands below it is drawn by the UI camera: one unit is one unit of the field, the origin is its middle.
    /// </summary>
    public SceneObject UiRoot { get; private set; } = null!;

    /// <summary>The program sleeps (true) or wakes (false).</summary>
    public event Action<bool>? Paused;
    public event Action<bool>? Focused;

    /// <summary>Keys reach the window.</summary>
    public bool HasFocus { get; private set; } = true;

    /// <summary>Everything still stands, but goes at once.</summary>
    public event Action? Restarting;
    public event Action? Quitting;

    public bool IsQuitting { get; private set; }

    /// <summary>Leaves at the end of this frame, after everybody has been told. Any thread may call it.</summary>
    public void Quit()
    {
        IsQuitting = true;
        window?.Wake();
    }

    /// <summary>
    /// At the end of this frame all objects go but those that stay, and the first builder runs again.
    /// </summary>
    public void Restart() => restartRequested = true;

    /// <summary>One frame by hand, so many seconds after the last.</summary>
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
        Log.TryRun(() => Paused?.Invoke(value), "pause");
        if (value)
            Platform.Save();
    }

    /// <summary>Without the focus the window hears of no release: all touches and keys end.</summary>
    public void NotifyFocused(bool value)
    {
        HasFocus = value;
        if (!value)
        {
            Touches.Cancel();
            Keys.ReleaseAll();
        }
        Log.TryRun(() => Focused?.Invoke(value), "focus");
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

    /// <summary>From the last frame to now, or until that wait is over.</summary>
    void HandlePause(Action? wait = null)
    {
        NotifyPaused(true);
        wait?.Invoke();
        Clock.SkipSleep();
        NotifyPaused(false);
    }

    /// <summary>The UI's root stays, but not the screens on it.</summary>
    void PerformRestart()
    {
        restartRequested = false;
        Log.TryRun(() => Restarting?.Invoke(), "restart");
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
        Log.TryRun(() => Quitting?.Invoke(), "quit");
        Platform.Save();
    }
}
