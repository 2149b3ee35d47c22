using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// Releases the textures and atlases that are not visible anymore.
partial class OnDemandTextureLoader
{
    /// <summary>
    /// Returns the category of a texture or atlas, which determines whether it can be released. Thumbnails of stars and
    /// images of teachers are always kept.
    /// </summary>
    public static string GetTag(string name)
    {
        if (name.Contains("Atlases/Character/"))
            return name.Contains("Thumbnail/") ? "CHARACTER_THUMBNAIL" : "CHARACTER";
        if (name.Contains("Atlases/Staff/"))
            return "STAFF";
        if (name.Contains("Atlases/"))
            return "ATLAS";
        if (name.Contains("Textures/Album/"))
            return "ALBUM";
        return name.Contains("Textures/") ? "TEXTURE" : "NONE";
    }

    /// <summary>
    /// Waits until nothing is being loaded, and then releases the textures and atlases that no widget uses, if their
    /// category allows it. Meant for loading screens.
    /// </summary>
    public IEnumerator<object?> PurgeTextureCache()
    {
        while (!IsIdle)
            yield return null;
        if (GameHost.Current?.UiRoot is not { } ui)
            yield break;

        Debug.Log("--Go--");
        double start = Clock.RealTime;
        var usedTextures = FindUsedTextures(ui);
        usedTextures.Remove(null); // Entries without a texture are removed, too.
        Debug.Log($"ElapsedTime1: {Clock.RealTime - start}");
        int purged =
            Purge(textures.Loaded, static entry => entry.Texture, usedTextures)
            + Purge(OnDemandAtlasLoader.Instance.Loaded, static atlas => atlas.Texture, usedTextures);
        Debug.Log($"R: Purged {purged} textures");
        Debug.Log($"ElapsedTime2: {Clock.RealTime - start}");
        yield return null;
    }

    static HashSet<Texture?> FindUsedTextures(SceneObject ui) =>
        [
            .. ui.FindAllInChildren<Image>(includeInactive: true)
                .SelectMany(static image => (Texture?[])[image.Texture, image.Atlas?.Texture]),
            .. ui.FindAllInChildren<Mesh>(includeInactive: true).Select(static mesh => mesh.Texture),
            .. ui.FindAllInChildren<Panel>(includeInactive: true).Select(static panel => panel.Mask),
        ];

    static int Purge<T>(Dictionary<string, T> loaded, Func<T, Texture?> getTexture, HashSet<Texture?> usedTextures)
    {
        var unusedNames = loaded
            .Where(entry =>
                GetTag(entry.Key) is "CHARACTER" or "ATLAS" or "ALBUM" or "TEXTURE"
                && !usedTextures.Contains(getTexture(entry.Value))
            )
            .Select(static entry => entry.Key)
            .ToList();
        foreach (var name in unusedNames)
        {
            Debug.Log($"Purge {name}");
            getTexture(loaded[name])?.Dispose();
            loaded.Remove(name);
        }
        return unusedNames.Count;
    }
}
