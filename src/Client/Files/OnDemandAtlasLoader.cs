using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Loads atlases from downloaded bundles, and keeps them.</summary>
public sealed class OnDemandAtlasLoader : Singleton<OnDemandAtlasLoader>
{
    readonly LoadQueue<Atlas> atlases = new(
        "SIMULTANEOUS_ATLAS_LOAD_COUNT",
        static name => Open(name, "LoadAtlasAsync_Internal")
    );

    /// <summary>Whether no atlas is being loaded.</summary>
    public bool IsIdle => atlases.IsIdle;

    internal Dictionary<string, Atlas> Loaded => atlases.Loaded;

    /// <summary>
    /// Loads an atlas synchronously. Returns null if that fails. The atlas is kept under its name in lower case.
    /// </summary>
    public Atlas? LoadAtlas(string name)
    {
        string key = name.ToLowerInvariant();
        if (GetAtlas(key) is { } loadedAtlas)
            return loadedAtlas;
        Debug.Log($"Load AB: {name}");
        if (Open(name, "LoadAtlas") is not { } atlas)
            return null;
        Debug.Log($"Load Atlas Complete: {name}");
        Loaded[key] = atlas;
        return atlas;
    }

    /// <summary>
    /// Loads an atlas in the background. The callback is always called: immediately if the atlas is already loaded, and
    /// with null if it can't be loaded.
    /// </summary>
    public void LoadAtlasAsync(string name, Action<Atlas?> completeCallback)
    {
        if (GetAtlas(name) is { } loadedAtlas)
            completeCallback(loadedAtlas);
        else
            atlases.Request(name, completeCallback);
    }

    /// <summary>
    /// Loads atlases before they are needed, such as those with the faces of stars and teachers. The returned routine
    /// ends when each of them is loaded or has failed.
    /// </summary>
    public Routine Preload(IEnumerable<string> names) => atlases.Preload(names);

    /// <summary>Returns the atlas that was loaded under exactly this name, or null.</summary>
    public Atlas? GetAtlas(string name) => Loaded.GetValueOrDefault(name);

    public bool HasAtlas(string name) => Loaded.ContainsKey(name);

    static Atlas? Open(string name, string caller)
    {
        using var bundle = DownloadedBundle.Open(name, caller);
        if (bundle == null)
            return null;
        var atlas = bundle.AtlasNames.FirstOrDefault() is { } first ? bundle.LoadAtlas(first) : null;
        if (atlas == null)
            Debug.LogWarning($"Failed to load atlas: {name}");
        return atlas;
    }
}
