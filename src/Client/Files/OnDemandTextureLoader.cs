using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Brings pictures out of downloaded bundles, each once, and puts them where they are wanted.</summary>
public sealed partial class OnDemandTextureLoader : PersistentComponent<OnDemandTextureLoader>
{
    readonly LoadQueue<LoadedEntry> textures = new("SIMULTANEOUS_TEXTURE_LOAD_COUNT", Open);
    readonly List<LoadEntry> pendingEntries = [];

    /// <summary>Nothing is on its way.</summary>
    public bool IsIdle => textures.IsIdle;

    /// <summary>The bundle was there; perhaps it didn't hold the picture.</summary>
    sealed record LoadedEntry(Texture? Texture);

    /// <summary>What a target waits for.</summary>
    sealed class LoadEntry(Component owner)
    {
        public Component Owner => owner;

        /// <summary>The target has asked for something else since.</summary>
        public bool IsOutdated { get; set; }
        public bool CancelledByNewerEntry { get; set; }
    }

    /// <summary>
    /// The name is the bundle's path without extension. A picture that can't be had leaves the target as it is, and an
    /// older one never takes the place of a newer one. The completion runs in any case, unless the target has gone or
    /// the wish was cancelled.
    /// </summary>
    /// <param name="name">Such as "Textures/Album/oblivion".</param>
    /// <param name="target">Where the picture goes; at once if it is there already.</param>
    /// <param name="completeCallback">Runs when the picture is shown or can't be had.</param>
    /// <param name="instantLoad">Passes all that wait in the queue.</param>
    /// <param name="cancelPreviousEntriesOnTarget">Nobody is told any more of what the target has waited for.</param>
    public void LoadTexture(
        string name,
        TextureTarget target,
        Action? completeCallback = null,
        bool instantLoad = false,
        bool cancelPreviousEntriesOnTarget = false
    )
    {
        CancelRequest(target, cancelPreviousEntriesOnTarget);
        var entry = new LoadEntry(target.Owner);
        if (textures.Loaded.TryGetValue(name, out var loadedEntry))
        {
            Apply(loadedEntry);
            return;
        }
        pendingEntries.Add(entry);
        textures.Request(name, Apply, instantLoad);

        void Apply(LoadedEntry? loaded)
        {
            pendingEntries.Remove(entry);
            if (!target.Owner.IsAlive || entry.CancelledByNewerEntry)
                return;
            if (!entry.IsOutdated && loaded?.Texture is { } texture)
                target.Show(texture);
            completeCallback?.Invoke();
        }
    }

    /// <summary>
    /// Brings pictures before any widget asks, for a screen that is to open whole. It is done when each has come or
    /// can't be had.
    /// </summary>
    /// <example><code>yield return OnDemandTextureLoader.Instance.LoadAhead(songs.Select(song => $"Textures/Album/{song.SpriteName}"));</code></example>
    public Routine Preload(IEnumerable<string> names) => textures.Preload(names);

    /// <summary>
    /// What the target waits for won't be shown on it any more. Who asked still hears of it, unless it is cancelled.
    /// </summary>
    public void CancelRequest(TextureTarget target, bool cancel = false)
    {
        foreach (var entry in pendingEntries.Where(entry => entry.Owner == target.Owner))
        {
            entry.IsOutdated = true;
            entry.CancelledByNewerEntry |= cancel;
        }
    }

    static LoadedEntry? Open(string name)
    {
        using var bundle = DownloadedBundle.Open(name, "LoadTexture_Internal");
        if (bundle == null)
            return null;
        var texture = bundle.LoadTexture(Path.GetFileName(name));
        if (texture == null)
            Debug.LogWarning($"LoadTexture_Internal: Texture not found in bundle - {name}");
        return new(texture);
    }
}
