using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Brings atlases out of downloaded bundles, each once.</summary>
public sealed class OnDemandAtlasLoader : Singleton<OnDemandAtlasLoader>
{
    readonly LoadQueue<Atlas> atlases = new(
        "SIMULTANEOUS_ATLAS_LOAD_COUNT",
        static name => Open(name, "LoadAtlasAsync_Internal")
    );

    /// <summary>Nothing is on its way.</summary>
    public bool IsIdle => atlases.IsIdle;

    internal Dictionary<string, Atlas> Loaded => atlases.Loaded;

    /// <summary>Inside this call; null when it can't be had. It is kept under its name in small letters.</summary>
    public Atlas? LoadAtlas(string name)
    {
        var key = name.ToLowerInvariant();
        if (GetAtlas(key) is { } loadedAtlas)
            return loadedAtlas;
        Debug.Log($"Load AB: {name}");
        if (Open(name, "LoadAtlas") is not { } atlas)
            return null;
        Debug.Log($"Load Atlas Complete: {name}");
        return Loaded[key] = atlas;
    }

    /// <summary>
    /// Answers in any case, with null when it can't be had; inside this call when it is there already.
    /// </summary>
    public void LoadAtlasAsync(string name, Action<Atlas?> completeCallback)
    {
        if (GetAtlas(name) is { } loadedAtlas)
            completeCallback(loadedAtlas);
        else
            atlases.Request(name, completeCallback);
    }

    /// <summary>As <see cref="OnDemandTextureLoader.Preload"/>: for the faces of stars and staff.</summary>
    public Routine Preload(IEnumerable<string> names) => atlases.Preload(names);

    /// <summary>One that has been loaded under exactly this name.</summary>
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
