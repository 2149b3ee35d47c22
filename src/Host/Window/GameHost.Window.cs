using SkiaSharp;

namespace Orrik.Host;

partial class GameHost
{
    /// <summary>No frame follows another sooner than this, however much the player does.</summary>
    const double MinFrameSeconds = 1 / 240.0;

    /// <summary>The window comes with its first picture, but not later than after so many seconds.</summary>
    const double MaxHiddenSeconds = 3;

    GameWindow? window;

    /// <summary>Frames a second that the window aims at; 0 for as many as the screen shows.</summary>
    public double FrameRate { get; set; } = 60;

    /// <summary>Whether the window fills the screen. The player changes it with F11.</summary>
    public bool FullScreen
    {
        get => window?.IsFullScreen ?? field;
        set
        {
            field = value;
            window?.IsFullScreen = value;
        }
    }

    /// <summary>Goes on while nobody sees the window, instead of sleeping.</summary>
    public bool RunsInBackground { get; set; }

    /// <summary>
    /// Shows the game in a window until the player leaves. The services of the machine are real then: the game's files
    /// lie in the first folder, the player's in the second. Throws <see cref="MissingDependencyException"/> where the game
    /// can't run.
    /// </summary>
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
            Action frame = ShowFrame;
            double due = 0;
            while (!IsQuitting)
            {
                events.ProcessAll();
                if (events.IsClosed)
                    break;
                if (events.IsHidden && !RunsInBackground)
                    HandlePause(() => WaitUntilVisible(events));
                events.HadInput = false;
                double start = Clock.RealTime;
                double screenRate = gameWindow.RefreshRate;
                gameWindow.UsesVSync = FrameRate <= 0 || FrameRate > screenRate - 1; // a screen's 60 may be 59.94, or 60.02
                Log.TryRun(frame, "a frame");
                // Only one sets the pace. A screen that sets none, such as a covered window's, is held back a little
                // above its rate.
                due = WaitForNextFrame(
                    events,
                    start,
                    gameWindow.UsesVSync ? start + 0.9 / screenRate : due + 1 / FrameRate
                );
            }
        }
        finally
        {
            SystemTextInput.AreaChanged -= UpdateTextInput;
            snapshotSurface?.Dispose(); // before the window, to whose graphics card it belongs
            (snapshotSurface, window) = (null, null);
        }
    }

    void ShowFrame()
    {
        var (width, height) = window!.Size;
        Screen.SetWindowSize(width, height);
        RunFrame();
        if (!window.IsShown && (UiRoot.FindInChildren<Widget>() != null || Clock.RealTime > MaxHiddenSeconds))
            window.Show();
        window.Present();
    }

    /// <summary>Nobody sees the window: no frame, and no work but notices, until that changes.</summary>
    void WaitUntilVisible(WindowEvents events)
    {
        Platform.Notifications.TakeDue(); // the player was here when these came
        while (events is { IsHidden: true, IsClosed: false } && !IsQuitting)
        {
            events.WaitForEvent(1000); // a signal can ask to quit, and wakes nobody
            foreach (var text in Platform.Notifications.TakeDue())
                window!.ShowNotification(text);
        }
    }

    /// <summary>
    /// Waits for the next frame's time, or for the player. Answers when the frame was due: so the rate holds although
    /// each wait is a little off.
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
            if (remaining < 0.001)
                break;
            events.WaitForEvent((int)(remaining * 1000));
        }
        return due;
    }

    void UpdateTextInput(SKRect? area)
    {
        if (area is not { } caretArea)
        {
            window!.StopTextInput();
            return;
        }
        float unit = Screen.PixelsPerUnit / window!.PixelsPerMouseUnit;
        float left = (caretArea.Left - Screen.Width / 2f) * unit + Screen.PixelWidth / 2f / window.PixelsPerMouseUnit;
        float top =
            (Screen.Height / 2f - caretArea.Bottom) * unit + Screen.PixelHeight / 2f / window.PixelsPerMouseUnit;
        window.StartTextInput(SKRectI.Round(SKRect.Create(left, top, caretArea.Width * unit, caretArea.Height * unit)));
    }
}
