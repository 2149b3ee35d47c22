using Orrik.Host;

namespace Velmora;

/// <summary>Where a publisher would hear of events for its statistics. This edition has none: nothing leaves the game.</summary>
public sealed partial class FA : Component
{
    public static void LogEvent(string name, string action, string label, long value) { }
    public static void LogScreen(string title) { }
}
