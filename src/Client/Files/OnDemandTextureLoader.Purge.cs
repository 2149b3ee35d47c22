using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// Room for the next screen.
partial class OnDemandTextureLoader
{
    /// <summary>What the name's picture belongs to. Thumbnails and staff stay for ever.</summary>
    public static string GetTag(string name) =>
        name.Contains("Atlases/Character/") && name.Contains("Thumbnail/") ? "CHARACTER_THUMBNAIL"
        : name.Contains("Atlases/Character/") ? "CHARACTER"
        : name.Contains("Atlases/Staff/") ? "STAFF"
        : name.Contains("Atlases/") ? "ATLAS"
        : name.Contains("Textures/Album/") ? "ALBUM"
        : name.Contains("Textures/") ? "TEXTURE"
        : "NONE";

    /// <summary>
    /// Once nothing loads any more, releases the pictures that no widget shows. For the routine of a loading screen.
    /// </summary>
    public IEnumerator<object?> PurgeTextureCache()
    {
        while (!IsIdle)
            yield return null;
        if (GameHost.Current?.Ui is not { } ui)
            yield break;

        Debug.Log("--Go--");
        double start = Clock.RealTime;
        var shown = PicturesBelow(ui);
        Debug.Log($"ElapsedTime1: {Clock.RealTime - start}");
        int purged =
            Purge(textures.Loaded, static entry => entry.Texture, shown)
            + Purge(OnDemandAtlasLoader.Instance.Loaded, static atlas => atlas.Picture, shown);
        Debug.Log($"R: Purged {purged} textures");
        Debug.Log($"ElapsedTime2: {Clock.RealTime - start}");
        yield return null;
    }

    static HashSet<Picture?> PicturesBelow(SceneObject ui) =>
        [
            .. ui.AllBelow<Image>(inactive: true)
                .SelectMany(static image => (Picture?[])[image.Picture, image.Atlas?.Picture]),
            .. ui.AllBelow<Mesh>(inactive: true).Select(static mesh => mesh.Picture),
            .. ui.AllBelow<Panel>(inactive: true).Select(static panel => panel.Mask),
        ];

    static int Purge<T>(Dictionary<string, T> loaded, Func<T, Picture?> pictureOf, HashSet<Picture?> shown)
    {
        shown.Remove(null);
        var names = loaded
            .Where(entry =>
                GetTag(entry.Key) is "CHARACTER" or "ATLAS" or "ALBUM" or "TEXTURE"
                && !shown.Contains(pictureOf(entry.Value))
            )
            .Select(static entry => entry.Key)
            .ToList();
        foreach (var name in names)
        {
            Debug.Log($"Purge {name}");
            pictureOf(loaded[name])?.Dispose();
            loaded.Remove(name);
        }
        return names.Count;
    }
}
