namespace Orrik.Host;

/// <summary>All clips and tweens that run now.</summary>
static partial class Motion
{
    /// <summary>Moves them on by this frame and fires the events that they pass.</summary>
    internal static void Step() { }
}
