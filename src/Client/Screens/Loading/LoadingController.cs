using Orrik.Host;

namespace Velmora;

/// <summary>Covers the screen with a star while the next one loads.</summary>
public sealed partial class LoadingController : Component
{
    public bool OpenCompleted { get; private set; }
    public bool CloseCompleted { get; private set; }

    public void Play() => (OpenCompleted, CloseCompleted) = (true, false);
    public void Resume() => CloseCompleted = true;
}
