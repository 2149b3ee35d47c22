using Orrik.Host;

namespace Velmora;

/// <summary>Shuts down the sound system when the program quits.</summary>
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
