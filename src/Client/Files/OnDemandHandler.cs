using Orrik.Host;

namespace Velmora;

/// <summary>Numbers the requests of its object, so that only the answer to the latest one is used.</summary>
public sealed class OnDemandHandler : Component
{
    /// <summary>Number of the latest request.</summary>
    public int Handle { get; private set; }

    /// <summary>Starts a request and returns its number.</summary>
    public int OnLoadStart() => ++Handle;

    /// <summary>Returns whether a request is still the latest one, so that its answer can be used.</summary>
    public bool OnLoadComplete(int handle) => handle == Handle;

    /// <summary>Invalidates all previous requests, so that their answers are ignored.</summary>
    public void Invalidate() => Handle++;
}
