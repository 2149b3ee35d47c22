using Orrik.Host;

namespace Velmora;

/// <summary>Ends all sound when the program quits.</summary>
public sealed class AudioSystemHelper : Component
{
    protected override void Created()
    {
        if (GameHost.Current is { } host)
            host.Quitting += AudioManager.Instance.Cleanup;
    }

    protected override void Destroyed()
    {
        if (GameHost.Current is { } host)
            host.Quitting -= AudioManager.Instance.Cleanup;
    }
}
