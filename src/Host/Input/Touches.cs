using System.Numerics;

namespace Orrik.Host;

/// <summary>The touches of this frame, and their way to the widgets.</summary>
public static partial class Touches
{
    static readonly List<Touch> all = [];

    public static IReadOnlyList<Touch> All => all;

    /// <summary>The one whose handler is running; null when code changes a value.</summary>
    public static Touch? Current { get; private set; }

    /// <summary>Where the last touch was.</summary>
    public static Vector2 LastPosition { get; private set; }

    /// <summary>Whether touches reach widgets. Switched off, pressed widgets get their release and no click.</summary>
    public static bool ReachWidgets { get; set; } = true;

    /// <summary>Adds a finger from the window, a test or another source; answers its id.</summary>
    public static int Press(Vector2 position) => throw new NotImplementedException();
    public static void Move(int id, Vector2 position) => throw new NotImplementedException();
    public static void Release(int id) => throw new NotImplementedException();

    /// <summary>A turn of the wheel over a place: steps up are positive.</summary>
    public static void Wheel(Vector2 position, float steps) => throw new NotImplementedException();

    internal static void Step() { }
}
