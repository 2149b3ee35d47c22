using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Loads textures from downloaded bundles, keeps them, and shows them on their targets.</summary>
public sealed partial class OnDemandTextureLoader : PersistentComponent<OnDemandTextureLoader>
{
    readonly LoadQueue<LoadedEntry> textures = new("SIMULTANEOUS_TEXTURE_LOAD_COUNT", Open);
    readonly List<LoadEntry> pendingEntries = [];

    /// <summary>Whether no texture is being loaded.</summary>
    public bool IsIdle => textures.IsIdle;

    /// <summary>
    /// The result for a bundle that could be opened. The texture is null if the bundle does not contain it.
    /// </summary>
    sealed record LoadedEntry(Texture? Texture);

    /// <summary>A request whose texture has not been loaded yet.</summary>
    sealed class LoadEntry(Component owner)
    {
        public Component Owner => owner;

        /// <summary>
        /// Whether the target must not show the texture anymore, because a newer request has given it another one.
        /// </summary>
        public bool IsOutdated { get; set; }

        /// <summary>Whether the request was canceled, so that its callback is not called.</summary>
        public bool CancelledByNewerEntry { get; set; }
    }

    /// <summary>
    /// Loads a texture and shows it on a target. A texture that can't be loaded leaves the target unchanged, and the
    /// texture of an older request never replaces that of a newer one.
    /// </summary>
    /// <param name="name">Path of the bundle without extension, such as "Textures/Album/oblivion".</param>
    /// <param name="target">Shows the texture, immediately if it is already loaded.</param>
    /// <param name="completeCallback">
    /// Called when the request has been processed, even if the texture can't be loaded or is outdated. Not called if
    /// the target was destroyed or the request was canceled.
    /// </param>
    /// <param name="instantLoad">Whether to load the texture immediately, ahead of all waiting ones.</param>
    /// <param name="cancelPreviousEntriesOnTarget">
    /// Whether earlier requests for the target are canceled, so that their callbacks are not called.
    /// </param>
    public void LoadTexture(
        string name,
        TextureTarget target,
        Action? completeCallback = null,
        bool instantLoad = false,
        bool cancelPreviousEntriesOnTarget = false
    )
    {
        InvalidateRequests(target, cancelPreviousEntriesOnTarget);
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
    /// Loads textures before any widget requests them, for screens that should appear complete. The returned routine
    /// ends when each texture is loaded or has failed.
    /// </summary>
    /// <example>
    /// <code>
    /// var covers = songs.Select(song => $"Textures/Album/{song.SpriteName}");
    /// yield return OnDemandTextureLoader.Instance.Preload(covers);
    /// </code>
    /// </example>
    public Routine Preload(IEnumerable<string> names) => textures.Preload(names);

    /// <summary>
    /// Prevents earlier requests from changing the target.
    /// </summary>
    /// <param name="cancelCallbacks">Whether to cancel their callbacks, too.</param>
    public void InvalidateRequests(TextureTarget target, bool cancelCallbacks = false)
    {
        foreach (var entry in pendingEntries.Where(entry => entry.Owner == target.Owner))
        {
            entry.IsOutdated = true;
            entry.CancelledByNewerEntry |= cancelCallbacks;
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
