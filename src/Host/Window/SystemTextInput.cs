using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>Passes typed text from the system's input method to the text field that has the focus.</summary>
public static class SystemTextInput
{
    /// <summary>
    /// Raised when the caret moves, because the window shows the candidates of the input method beside it. The value is
    /// the area of the caret on the virtual screen, or null when text input ends.
    /// </summary>
    internal static event Action<SKRect?>? AreaChanged;

    /// <summary>Raised when the on-screen keyboard of the device was shown (true) or hidden (false).</summary>
    public static event Action<bool>? KeyboardChanged;

    /// <summary>Starts text input.</summary>
    /// <param name="corner">
    /// The bottom left corner of the caret on the virtual screen. The input method shows its candidates beside it.
    /// </param>
    public static void Start(Vector2 corner, Vector2 size) =>
        AreaChanged?.Invoke(SKRect.Create(corner.X, corner.Y, size.X, size.Y));

    public static void Stop() => AreaChanged?.Invoke(null);

    /// <summary>Enters finished text. Called by the window and by tests.</summary>
    public static void Type(string text) => SendToFocused(input => input.Type(text));

    /// <summary>Shows text that the player is still composing. It replaces the text that was composed before.</summary>
    /// <param name="caret">The position of the caret in the text, or -1 for its end.</param>
    public static void Compose(string text, int caret = -1) =>
        SendToFocused(input => input.Compose(text, caret < 0 ? text.Length : caret));

    /// <summary>
    /// Passes on a key that was pressed or repeats. Returns false if no text field has the focus, so the key is meant
    /// for the game.
    /// </summary>
    public static bool Press(Key key, bool shift, bool control) =>
        SendToFocused(input => input.Press(key, shift, control));

    internal static void NotifyKeyboard(bool visible) =>
        Log.TryRun(() => KeyboardChanged?.Invoke(visible), "the handlers of the on-screen keyboard");

    static bool SendToFocused(Action<TextInput> action)
    {
        if (TextInput.Focused is not { } input)
            return false;
        Log.TryRun(() => action(input), $"text input of {input}");
        return true;
    }
}
