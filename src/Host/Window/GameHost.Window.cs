using SkiaSharp;

namespace Orrik.Host;

// Runs the frames in a window.
partial class GameHost
{
    /// <summary>The shortest time between two frames in seconds, however much input there is.</summary>
    const double MinFrameSeconds = 1 / 240.0;

    /// <summary>
    /// The window is shown as soon as there is something to draw, but after this many seconds at the latest.
    /// </summary>
    const double MaxHiddenSeconds = 3;

    GameWindow? window;

    /// <summary>The target frame rate per second, or 0 for the refresh rate of the screen.</summary>
    public double FrameRate { get; set; } = 60;

    /// <summary>Whether the window fills the screen. The player can toggle it with F11.</summary>
    public bool FullScreen
    {
        get => window?.IsFullScreen ?? field;
        set
        {
            field = value;
            window?.IsFullScreen = value;
        }
    }

    /// <summary>Whether the game continues while the window is minimized, instead of being suspended.</summary>
    public bool RunsInBackground { get; set; }

    /// <summary>
    /// Whether no frame has started for a while although the machine did not sleep, for example because the program was
    /// stopped with Ctrl+Z or the machine is out of memory.
    /// </summary>
    static bool HasStoodStill =>
        Clock.FrameCount > 0 && Clock.RealTime - Clock.FrameStartTime > MinReportedSleepSeconds;

    /// <summary>Runs the game in a window until the player quits, with the real services of the platform.</summary>
    /// <param name="programFolder">The folder with the files of the game.</param>
    /// <param name="playerFolder">The folder with the files of the player.</param>
    /// <param name="startup">Creates the first objects. Runs at the start and after each restart.</param>
    /// <exception cref="MissingDependencyException">The system lacks something that the game needs.</exception>
    public static void RunWindow(string title, string programFolder, string playerFolder, Action startup)
    {
        using var gameWindow = new GameWindow(title);
        Platform.UseDesktop(programFolder, playerFolder, static () => Current?.Quit());
        using var sound = Platform.Sound as IDisposable;
        var (width, height) = gameWindow.Size;
        using var host = new GameHost(Clock.SystemSource, width, height, startup);
        host.Run(gameWindow);
    }

    void Run(GameWindow gameWindow)
    {
        window = gameWindow;
        var events = new WindowEvents(gameWindow);
        events.Focused += NotifyFocused;
        SystemTextInput.AreaChanged += UpdateTextInput;
        try
        {
            Action frame = ShowFrame; // Created only once, because each new delegate allocates memory.
            double due = 0;
            while (!IsQuitting)
            {
                events.ProcessAll();
                if (events.IsClosed)
                    break;
                if (events.IsHidden && !RunsInBackground)
                    HandlePause(() => WaitUntilVisible(events));
                else if (HasStoodStill)
                    HandlePause();
                events.HadInput = false;
                double start = Clock.RealTime;
                double screenRate = gameWindow.RefreshRate;
                // The refresh rate of a 60 Hz screen may really be 59.94 or 60.02.
                gameWindow.UsesVSync = FrameRate <= 0 || FrameRate > screenRate - 1;
                Log.TryRun(frame, "a frame");
                // Either the screen sets the pace or the timer. If the screen doesn't wait, for example because the
                // window is covered, the timer limits the rate to a little more than the screen's.
                double nextDue = gameWindow.UsesVSync ? start + 0.9 / screenRate : due + 1 / FrameRate;
                due = WaitForNextFrame(events, start, nextDue);
            }
        }
        finally
        {
            SystemTextInput.AreaChanged -= UpdateTextInput;
            // Dispose it before the window, which owns the graphics context.
            snapshotSurface?.Dispose();
            snapshotSurface = null;
            window = null;
        }
    }

    void ShowFrame()
    {
        var (width, height) = window!.Size;
        Screen.SetWindowSize(width, height);
        RunFrame();
        if (!window.IsShown)
        {
            bool hasContent = UiRoot.FindInChildren<Widget>() != null;
            if (hasContent || Clock.RealTime > MaxHiddenSeconds)
                window.Show();
        }
        window.Present();
    }

    /// <summary>
    /// Waits until the window is visible again. Meanwhile no frames run, but notifications are shown.
    /// </summary>
    void WaitUntilVisible(WindowEvents events)
    {
        // Discard notifications that were due while the player was in the game.
        Platform.Notifications.TakeDue();
        while (events is { IsHidden: true, IsClosed: false } && !IsQuitting)
        {
            // The timeout is needed because a signal that requests the end doesn't interrupt the wait.
            events.WaitForEvent(1000);
            foreach (var text in Platform.Notifications.TakeDue())
                window!.ShowNotification(text);
        }
    }

    /// <summary>
    /// Waits until the next frame is due, or until there is input. Returns the time when the frame was due instead of
    /// the current time, so that small deviations of the waits don't add up.
    /// </summary>
    static double WaitForNextFrame(WindowEvents events, double start, double due)
    {
        due = Math.Clamp(due, start, start + 1);
        while (!events.IsClosed)
        {
            double now = Clock.RealTime;
            double remaining = due - now;
            if (events.HadInput)
            {
                remaining = Math.Min(remaining, start + MinFrameSeconds - now);
                if (remaining <= 0)
                    return Math.Min(due, now);
            }
            // Shorter waits are not possible.
            if (remaining < 0.001)
                break;
            events.WaitForEvent((int)(remaining * 1000));
        }
        return due;
    }

    /// <summary>
    /// Starts text input at a part of the virtual screen, where the input method shows its candidates. Null stops it.
    /// </summary>
    void UpdateTextInput(SKRect? area)
    {
        if (area is not { } caretArea)
        {
            window!.StopTextInput();
            return;
        }
        float unit = Screen.PixelsPerUnit / window!.PixelsPerMouseUnit;
        float left = (caretArea.Left - Screen.Width / 2f) * unit + Screen.PixelWidth / 2f / window.PixelsPerMouseUnit;
        // On the virtual screen y points up, so the bottom of the rectangle is its upper edge.
        float top =
            (Screen.Height / 2f - caretArea.Bottom) * unit + Screen.PixelHeight / 2f / window.PixelsPerMouseUnit;
        window.StartTextInput(SKRectI.Round(SKRect.Create(left, top, caretArea.Width * unit, caretArea.Height * unit)));
    }
}
