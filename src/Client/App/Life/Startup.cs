using Orrik.Host;

namespace Velmora;

/// <summary>Brings the game up, and takes it down.</summary>
public sealed partial class Startup : Component
{
    /// <summary>At the end of this frame all screens go, and the game starts from the beginning.</summary>
    public static void Restart() => GameHost.Current?.Restart();
}
