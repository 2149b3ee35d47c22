using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Brings atlases out of downloaded bundles, each once.</summary>
public sealed partial class OnDemandAtlasLoader : Singleton<OnDemandAtlasLoader>
{
    /// <summary>Inside this call; null when it can't be had.</summary>
    public Atlas? LoadAtlas(string name) => null;

    /// <summary>Answers in any case, with null when it can't be had.</summary>
    public void LoadAtlasAsync(string name, Action<Atlas?> completeCallback) => completeCallback(null);
}
