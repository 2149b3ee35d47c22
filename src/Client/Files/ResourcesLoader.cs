using System.Collections.Concurrent;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Finds templates and atlases that are built into the game.</summary>
public static partial class ResourcesLoader
{
    public const string STR_COMMON = "Common/";

    /// <summary>Path of <see cref="IconAtlas"/>, for code that needs the name of the atlas.</summary>
    public const string IconAtlasPath = "Atlases/Atlas_ZQ3_NewMainScene";

    /// <summary>
    /// The loaded atlases by file. Null marks a missing file, since built-in files don't appear while the game is
    /// running.
    /// </summary>
    static readonly ConcurrentDictionary<string, Lazy<Atlas?>> atlases = [];

    /// <summary>The atlas with the common icons of the UI. Layouts use it by default.</summary>
    public static Atlas? IconAtlas => LoadAtlas(IconAtlasPath);

    /// <summary>
    /// Loads the icon atlas in the background, so that the first layout with an icon doesn't have to wait for it.
    /// </summary>
    public static void PreloadIconAtlas() => Background.Run(static () => IconAtlas);

    /// <summary>
    /// Returns the template with this path, or with the same path in the common folder. Null if there is neither.
    /// </summary>
    public static Template? Load(string path) => LoadExplicit(path) ?? LoadExplicit(MakeCommonPath(path));

    /// <summary>Returns the template with exactly this path, or null.</summary>
    public static Template? LoadExplicit(string path) => Template.Find(path);

    public static string MakeCommonPath(string path) => STR_COMMON + path;

    /// <summary>
    /// Returns an atlas that is built into the game, and is thus available before the first update. Null if the atlas
    /// is missing, which is logged once.
    /// </summary>
    public static Atlas? LoadAtlas(string path)
    {
        string file =
            $"{ContentFolders.BuiltIn}/{path}{PatchPlatformHelper.GetPlatformExtension(PatchPlatformHelper.Current)}";

        // If the texture of the atlas was disposed of in the meantime, load the atlas again.
        if (atlases.TryGetValue(file, out var loaded) && loaded.Value is { Texture.IsAlive: false })
            atlases.TryRemove(file, out _);
        return atlases.GetOrAdd(file, _ => new(() => Read(file, path))).Value;
    }

    static Atlas? Read(string file, string path)
    {
        using var bundle = File.Exists(file) ? Bundle.Open(file) : null;
        var atlas = bundle?.LoadAtlas(Path.GetFileName(path));
        if (atlas == null)
            Debug.LogWarning($"There is no atlas named : \"{path}\" in Resources.");
        return atlas;
    }
}
