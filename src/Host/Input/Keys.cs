namespace Orrik.Host;

/// <summary>Keys by their place on the board.</summary>
public static partial class Keys
{
    static readonly HashSet<Key> held = [], pressed = [], released = [];
    static readonly List<(Key Key, bool Down)> told = [];

    /// <summary>Whether the back key (Escape) went down in this frame.</summary>
    public static bool Back => IsPressed(Key.Escape);

    /// <summary>Whether any key or touch went down in this frame.</summary>
    public static bool Any => pressed.Count > 0 || Touches.AnyBegan;

    /// <summary>Whether the player does anything now: holds a key or a touch, or turns the wheel.</summary>
    public static bool AnyHeld => held.Count > 0 || Touches.All.Count > 0 || Touches.WheelTurned;

    public static bool IsHeld(Key key) => held.Contains(key);

    /// <summary>Whether it went down, or up, in this frame.</summary>
    public static bool IsPressed(Key key) => pressed.Contains(key);
    public static bool IsReleased(Key key) => released.Contains(key);

    /// <summary>Tells from the window, or a test, that a key went down or up; the next frame shows it.</summary>
    public static void Press(Key key) => told.Add((key, true));
    public static void Release(Key key) => told.Add((key, false));

    /// <summary>Lets all go: the window no longer hears of them.</summary>
    public static void ReleaseAll()
    {
        told.Clear();
        foreach (var key in held) Release(key);
    }

    /// <summary>One change of a key in each frame: what was only tapped is held for one.</summary>
    internal static void Step()
    {
        pressed.Clear();
        released.Clear();
        told.RemoveAll(Take);
    }

    internal static void Reset()
    {
        told.Clear();
        held.Clear();
        Step();
    }

    static bool Take((Key Key, bool Down) change)
    {
        var (key, down) = change;
        if (pressed.Contains(key) || released.Contains(key)) return false;
        if (down ? held.Add(key) : held.Remove(key)) (down ? pressed : released).Add(key);
        return true;
    }
}
