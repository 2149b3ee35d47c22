using Orrik.Host;

namespace Velmora;

/// <summary>Counts what its object has asked for, so that only the newest answer is taken.</summary>
public sealed class OnDemandHandler : Component
{
    public int Handle { get; private set; }

    public int OnLoadStart() => ++Handle;

    public bool OnLoadComplete(int handle) => handle == Handle;

    /// <summary>Whatever is still on its way isn't wanted any more.</summary>
    public void Invalidate() => Handle++;
}
