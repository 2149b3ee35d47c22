using SkiaSharp;

namespace Orrik.Host;

partial class GameHost
{
    /// <summary>No frame follows another sooner than this, however much the player does.</summary>
    const double ShortestFrame = 1 / 240.0;

    /// <summary>The window comes with its first picture, but not later than after so many seconds.</summary>
    const double LongestHidden = 3;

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
    /// lie in the first folder, the player's in the second. Throws <see cref="MissingPartException"/> where the game
    /// can't run.
    /// </summary>
    public static void RunWindow(string title, string programFolder, string playerFolder, Action first)
    {
        using var window = new GameWindow(title);
        Machine.UseReal(programFolder, playerFolder, static () => Current?.Quit());
        using var sound = Machine.Sound as IDisposable;
        var (width, height) = window.Size;
        using var host = new GameHost(Clock.Machine, width, height, first);
        host.Run(window);
    }

    void Run(GameWindow shown)
    {
        window = shown;
        var events = new WindowEvents(shown);
        events.Focused += TellFocused;
        Typing.PlaceChanged += Type;
        try
        {
            Action frame = ShowFrame;
            double due = 0;
            while (!IsQuitting)
            {
                events.TakeAll();
                if (events.IsClosed)
                    break;
                if (events.IsAsleep && !RunsInBackground)
                    Sleep(() => AwaitSight(events));
                events.HadInput = false;
                double start = Clock.RealTime;
                double screenRate = shown.ScreenRate;
                shown.FollowsScreen = FrameRate <= 0 || FrameRate > screenRate - 1; // a screen's 60 may be 59.94, or 60.02
                Log.Guard(frame, "a frame");
                // Only one sets the pace. A screen that sets none, such as a covered window's, is held back a little
                // above its rate.
                due = AwaitNext(events, start, shown.FollowsScreen ? start + 0.9 / screenRate : due + 1 / FrameRate);
            }
        }
        finally
        {
            Typing.PlaceChanged -= Type;
            sheet?.Dispose(); // before the window, to whose graphics card it belongs
            (sheet, window) = (null, null);
        }
    }

    void ShowFrame()
    {
        var (width, height) = window!.Size;
        Screen.Measure(width, height);
        Frame();
        if (!window.IsShown && (Ui.Below<Widget>() != null || Clock.RealTime > LongestHidden))
            window.Show();
        window.Present();
    }

    /// <summary>Nobody sees the window: no frame, and no work but notices, until that changes.</summary>
    void AwaitSight(WindowEvents events)
    {
        Machine.Notifications.TakeDue(); // the player was here when these came
        while (events is { IsAsleep: true, IsClosed: false } && !IsQuitting)
        {
            events.Await(1000); // a signal can ask to quit, and wakes nobody
            foreach (var text in Machine.Notifications.TakeDue())
                window!.Notify(text);
        }
    }

    /// <summary>
    /// Waits for the next frame's time, or for the player. Answers when the frame was due: so the rate holds although
    /// each wait is a little off.
    /// </summary>
    static double AwaitNext(WindowEvents events, double start, double due)
    {
        due = Math.Clamp(due, start, start + 1);
        while (!events.IsClosed)
        {
            double now = Clock.RealTime;
            double rest = due - now;
            if (events.HadInput)
            {
                rest = Math.Min(rest, start + ShortestFrame - now);
                if (rest <= 0)
                    return Math.Min(due, now);
            }
            if (rest < 0.001)
                break;
            events.Await((int)(rest * 1000));
        }
        return due;
    }

    void Type(SKRect? field)
    {
        if (field is not { } place)
        {
            window!.StopTyping();
            return;
        }
        float unit = Screen.PixelsPerUnit / window!.Density;
        float left = (place.Left - Screen.Width / 2f) * unit + Screen.PixelWidth / 2f / window.Density;
        float top = (Screen.Height / 2f - place.Bottom) * unit + Screen.PixelHeight / 2f / window.Density;
        window.StartTyping(SKRectI.Round(SKRect.Create(left, top, place.Width * unit, place.Height * unit)));
    }
}
