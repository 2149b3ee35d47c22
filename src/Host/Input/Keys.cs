namespace Orrik.Host;

/// <summary>Keys by their place on the board.</summary>
public static class Keys
{
    static readonly HashSet<Key> held = [];
    static readonly HashSet<Key> pressed = [];
    static readonly HashSet<Key> released = [];
    static readonly List<(Key Key, bool Down, double At)> pendingChanges = [];
    static readonly Dictionary<Key, double> pressedAt = [];
    static bool isBackHandled;

    /// <summary>Whether the back key (Escape) went down in this frame, and nothing that lies open took it.</summary>
    public static bool Back => IsPressed(Key.Escape) && !isBackHandled;

    /// <summary>Closes what lies open over everything. While it is set, the back key does only that.</summary>
    public static Action? BackHandler { get; set; }

    /// <summary>Whether any key or touch went down in this frame.</summary>
    public static bool Any => pressed.Count > 0 || Touches.AnyBegan;

    /// <summary>Whether the player does anything now: holds a key or a touch, or turns the wheel.</summary>
    public static bool HasInput => held.Count > 0 || Touches.All.Count > 0 || Touches.WheelTurned;

    public static bool IsHeld(Key key) => held.Contains(key);

    /// <summary>Whether it went down, or up, in this frame.</summary>
    public static bool IsPressed(Key key) => pressed.Contains(key);

    public static bool IsReleased(Key key) => released.Contains(key);

    /// <summary>
    /// When it last went down, on the line of <see cref="Clock.FrameStartTime"/>: a little before the frame that showed it.
    /// </summary>
    public static double PressedAt(Key key) => pressedAt.GetValueOrDefault(key);

    /// <summary>Tells from the window, or a test, that a key went down or up; the next frame shows it.</summary>
    /// <param name="time">When it went down, if that is known; else it came with the frame.</param>
    public static void Press(Key key, double? time = null) => pendingChanges.Add((key, true, time ?? double.MaxValue));

    public static void Release(Key key) => pendingChanges.Add((key, false, 0));

    /// <summary>Lets all go: the window no longer hears of them.</summary>
    public static void ReleaseAll()
    {
        pendingChanges.Clear();
        foreach (var key in held)
            Release(key);
    }

    /// <summary>One change of a key in each frame: what was only tapped is held for one.</summary>
    internal static void Step()
    {
        pressed.Clear();
        released.Clear();
        pendingChanges.RemoveAll(TryApply);
        isBackHandled = IsPressed(Key.Escape) && BackHandler != null;
        if (isBackHandled)
            Log.TryRun(BackHandler!, "the back key");
    }

    internal static void Reset()
    {
        pendingChanges.Clear();
        held.Clear();
        pressedAt.Clear();
        BackHandler = null;
        Step();
    }

    static bool TryApply((Key Key, bool Down, double At) change)
    {
        var (key, isDown, time) = change;
        if (pressed.Contains(key) || released.Contains(key))
            return false;
        if (!(isDown ? held.Add(key) : held.Remove(key)))
            return true;
        (isDown ? pressed : released).Add(key);
        if (isDown)
            pressedAt[key] = Math.Min(time, Clock.FrameStartTime);
        return true;
    }
}
