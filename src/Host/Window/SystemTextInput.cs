using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// Brings what the player writes, through the system's input method, to the field that has the focus.
/// </summary>
public static class SystemTextInput
{
    /// <summary>Where the window shows candidates; null while nobody writes. In a test there is no window.</summary>
    internal static event Action<SKRect?>? AreaChanged;

    /// <summary>The device's keyboard on the screen came (true) or went. Few desktops have one.</summary>
    public static event Action<bool>? KeyboardChanged;

    /// <summary>
    /// From now on keys write. The candidates stand beside this part of the field (origin bottom left, y up).
    /// </summary>
    public static void Start(Vector2 corner, Vector2 size) =>
        AreaChanged?.Invoke(SKRect.Create(corner.X, corner.Y, size.X, size.Y));

    public static void Stop() => AreaChanged?.Invoke(null);

    /// <summary>Finished text, from the window or a test.</summary>
    public static void Write(string text) => SendToFocused(input => input.Type(text));

    /// <summary>
    /// Text that the player is still choosing, with a caret in it or at its end (-1); it replaces what was composed
    /// before.
    /// </summary>
    public static void Compose(string text, int caret = -1) =>
        SendToFocused(input => input.Compose(text, caret < 0 ? text.Length : caret));

    /// <summary>A key that went down, or repeats. False when nobody writes: then it is the game's.</summary>
    public static bool Press(Key key, bool shift, bool control) =>
        SendToFocused(input => input.Press(key, shift, control));

    internal static void NotifyKeyboard(bool visible) =>
        Log.TryRun(() => KeyboardChanged?.Invoke(visible), "the keyboard on the screen");

    static bool SendToFocused(Action<TextInput> action)
    {
        if (TextInput.Focused is not { } input)
            return false;
        Log.TryRun(() => action(input), $"{input}, typing");
        return true;
    }
}
