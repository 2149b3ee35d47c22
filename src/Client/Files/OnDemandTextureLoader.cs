using Orrik.Foundation;

namespace Velmora;

/// <summary>Brings pictures out of downloaded bundles, each once, and puts them where they are wanted.</summary>
public sealed partial class OnDemandTextureLoader : Singleton<OnDemandTextureLoader>
{
    /// <summary>
    /// The name is the bundle's path without extension. The completion runs in any case; a picture that can't be had leaves the target as it is.
    /// </summary>
    /// <param name="instantLoad">Passes all that wait in the queue.</param>
    /// <param name="cancelPreviousEntriesOnTarget">What the same target waits for is no longer shown on it.</param>
    public void LoadTexture(string name, PictureTarget target, Action? completeCallback = null, bool instantLoad = false, bool cancelPreviousEntriesOnTarget = false) =>
        completeCallback?.Invoke();
}
