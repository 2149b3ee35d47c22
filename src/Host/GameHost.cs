namespace Orrik.Host;

/// <summary>
/// Runs the frames: in a real window, or by hand for a test.
/// Each frame goes events and size, touches, starts and frames, routines, clips, late frames, destroys, layout,
/// drawing, end of frame, present.
/// </summary>
public sealed partial class GameHost : IDisposable
{
    /// <summary>Seconds; a machine that slept for longer makes the program sleep, too.</summary>
    const double LongestNap = 3;

    readonly Action? first;
    bool restartAsked;
    bool quitTold;

    GameHost(IClockSource clock, int width, int height, Action? first)
    {
        Current?.Dispose();
        Current = this;
        this.first = first;
        NativeHeap.KeepNoPictures();
        Clock.Reset(clock);
        Screen.Reset(width, height);
        SceneObject.Reset();
        Touches.Reset();
        Keys.Reset();
        try
        {
            Begin();
        }
        catch
        {
            Dispose(); // nobody else has it yet
            throw;
        }
    }

    /// <summary>A host without window and sound device that only moves by <see cref="Step"/>.</summary>
    public static GameHost ForTests(Action? first = null, int width = Screen.Width, int height = Screen.Height) =>
        new(new ManualClock(), width, height, first);

    public static GameHost? Current { get; private set; }

    /// <summary>
    /// What stands below it is drawn by the UI camera: one unit is one unit of the field, the origin is its middle.
    /// </summary>
    public SceneObject Ui { get; private set; } = null!;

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
    public void Restart() => restartAsked = true;

    /// <summary>One frame by hand, so many seconds after the last.</summary>
    public void Step(double seconds = 1.0 / 60)
    {
        ((ManualClock)Clock.Source).Advance(seconds);
        Frame();
    }

    public void Dispose()
    {
        if (Current != this)
            return;
        TellQuitting();
        Routine.StopAll();
        SceneObject.Reset();
        sheet?.Dispose();
        Current = null;
    }

    internal void TellPaused(bool value)
    {
        Log.Guard(() => Paused?.Invoke(value), "pause");
        if (value)
            Machine.Save();
    }

    /// <summary>Without the focus the window hears of no release: all touches and keys end.</summary>
    public void TellFocused(bool value)
    {
        HasFocus = value;
        if (!value)
        {
            Touches.Cancel();
            Keys.ReleaseAll();
        }
        Log.Guard(() => Focused?.Invoke(value), "focus");
    }

    void Begin()
    {
        if (Ui is not { Alive: true })
            Ui = MakeUi();
        first?.Invoke();
    }

    void Frame()
    {
        if (Clock.UntoldSleep > LongestNap)
            Sleep();
        Clock.NextFrame();
        MainThread.RunPosted();
        Log.Guard(() => Machine.Sound.Advance(Clock.UnscaledDelta), "the sound device");
        Keys.Step();
        Touches.Step();
        FrameList.Starting.Start();
        FrameList.Frames.Run();
        Routine.StepAll();
        Motion.Step();
        FrameList.LateFrames.Run();
        SceneObject.RunDestroys();
        Layouts.Step();
        Draw();
        Routine.StepAll(endOfFrame: true);
        if (restartAsked)
            StartAgain();
    }

    /// <summary>From the last frame to now, or until that wait is over.</summary>
    void Sleep(Action? wait = null)
    {
        TellPaused(true);
        wait?.Invoke();
        Clock.SkipSleep();
        TellPaused(false);
    }

    /// <summary>The UI's root stays, but not the screens on it.</summary>
    void StartAgain()
    {
        restartAsked = false;
        Log.Guard(() => Restarting?.Invoke(), "restart");
        foreach (var screen in Ui.Children.ToArray())
            if (!screen.Stays)
                screen.Destroy();
        SceneObject.DestroyAll();
        Begin();
    }

    void TellQuitting()
    {
        if (quitTold)
            return;
        quitTold = true;
        Log.Guard(() => Quitting?.Invoke(), "quit");
        Machine.Save();
    }
}
