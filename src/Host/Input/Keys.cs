namespace Orrik.Host;

/// <summary>
/// The state of the keyboard in the current frame. Keys are identified by position, independent of the layout.
/// </summary>
public static class Keys
{
    static readonly HashSet<Key> held = [];
    static readonly HashSet<Key> pressed = [];
    static readonly HashSet<Key> released = [];
    static readonly List<(Key Key, bool IsDown, double Time)> pendingChanges = [];
    static readonly Dictionary<Key, double> pressedAt = [];
    static bool isBackHandled;

    /// <summary>
    /// Whether the back key (Escape) was pressed in this frame and not handled by <see cref="BackHandler"/>.
    /// </summary>
    public static bool Back => IsPressed(Key.Escape) && !isBackHandled;

    /// <summary>
    /// Closes something that is open on top of everything else, such as a drop-down list. While this is set, the back
    /// key does nothing else.
    /// </summary>
    public static Action? BackHandler { get; set; }

    /// <summary>Whether any key was pressed or any touch began in this frame.</summary>
    public static bool Any => pressed.Count > 0 || Touches.AnyBegan;

    /// <summary>Whether the player is holding a key, touching the screen or turning the mouse wheel.</summary>
    public static bool HasInput => held.Count > 0 || Touches.All.Count > 0 || Touches.WheelTurned;

    public static bool IsHeld(Key key) => held.Contains(key);

    /// <summary>Whether a key was pressed in this frame.</summary>
    public static bool IsPressed(Key key) => pressed.Contains(key);

    /// <summary>Whether a key was released in this frame.</summary>
    public static bool IsReleased(Key key) => released.Contains(key);

    /// <summary>
    /// Returns the time when a key was last pressed, comparable to <see cref="Clock.FrameStartTime"/>. It lies shortly
    /// before the start of the frame that reports the key.
    /// </summary>
    public static double PressedAt(Key key) => pressedAt.GetValueOrDefault(key);

    /// <summary>Reports that a key was pressed. The next frame shows it. Called by the window and by tests.</summary>
    /// <param name="time">The time of the press, or null for the start of the frame that shows it.</param>
    public static void Press(Key key, double? time = null) => pendingChanges.Add((key, true, time ?? double.MaxValue));

    /// <summary>Reports that a key was released. The next frame shows it.</summary>
    public static void Release(Key key) => pendingChanges.Add((key, false, 0));

    /// <summary>Releases all keys. Called when the window has lost the focus and no longer receives releases.</summary>
    public static void ReleaseAll()
    {
        pendingChanges.Clear();
        foreach (var key in held)
            Release(key);
    }

    /// <summary>
    /// Applies the reported changes, but at most one per key and frame. A key that was pressed and released between two
    /// frames is therefore held for one frame.
    /// </summary>
    internal static void Step()
    {
        pressed.Clear();
        released.Clear();
        pendingChanges.RemoveAll(TryApply);
        isBackHandled = IsPressed(Key.Escape) && BackHandler != null;
        if (isBackHandled)
            Log.TryRun(BackHandler!, "the handler of the back key");
    }

    internal static void Reset()
    {
        pendingChanges.Clear();
        held.Clear();
        pressedAt.Clear();
        BackHandler = null;
        Step();
    }

    /// <summary>
    /// Applies a change to the state of a key. Returns false if the change has to wait for the next frame.
    /// </summary>
    static bool TryApply((Key Key, bool IsDown, double Time) change)
    {
        var (key, isDown, time) = change;
        if (pressed.Contains(key) || released.Contains(key))
            return false;
        if (isDown && held.Add(key))
        {
            pressed.Add(key);
            pressedAt[key] = Math.Min(time, Clock.FrameStartTime);
        }
        else if (!isDown && held.Remove(key))
        {
            released.Add(key);
        }
        return true;
    }
}
