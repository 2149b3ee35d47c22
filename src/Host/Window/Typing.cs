using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>Text as the player writes it, through the system's input method.</summary>
public static class Typing
{
    /// <summary>Where the window shows candidates; null while nobody writes. In a test there is no window.</summary>
    internal static event Action<SKRect?>? PlaceChanged;

    /// <summary>Finished text.</summary>
    public static event Action<string>? Written;

    /// <summary>Text that the player is still choosing; it replaces what was composed before.</summary>
    public static event Action<string>? Composed;

    /// <summary>From now on keys write. The candidates stand beside this part of the field (origin bottom left, y up).</summary>
    public static void Start(Vector2 corner, Vector2 size) => PlaceChanged?.Invoke(SKRect.Create(corner.X, corner.Y, size.X, size.Y));

    public static void Stop() => PlaceChanged?.Invoke(null);

    /// <summary>What the window, or a test, writes.</summary>
    public static void Write(string text) => Log.Guard(() => Written?.Invoke(text), "typing");
    public static void Compose(string text) => Log.Guard(() => Composed?.Invoke(text), "typing");
}
