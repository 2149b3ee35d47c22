using System.Collections.Concurrent;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Finds what is built into the game by its path, or by the same path below "Common/".</summary>
public static partial class ResourcesLoader
{
    public const string STR_COMMON = "Common/";

    /// <summary>By file; null for one that isn't built in, which nothing changes while the game runs.</summary>
    static readonly ConcurrentDictionary<string, Lazy<Atlas?>> atlases = [];

    /// <summary>The atlas with the marks that layouts name without an atlas.</summary>
    public static Atlas? IconAtlas => LoadAtlas("Atlases/Atlas_ZQ3_NewMainScene");

    /// <summary>
    /// Reads the marks beside the frames: the first layout that shows one would have to wait for them.
    /// </summary>
    public static void PreloadIconAtlas() => Background.Run(static () => IconAtlas);

    public static Template? Load(string path) => LoadExplicit(path) ?? LoadExplicit(MakeCommonPath(path));

    /// <summary>Only under this very path.</summary>
    public static Template? LoadExplicit(string path) => Template.Find(path);

    public static string MakeCommonPath(string path) => STR_COMMON + path;

    /// <summary>
    /// An atlas that comes with the game, there before anything is patched. Null when it is missing; the log tells that
    /// once.
    /// </summary>
    public static Atlas? LoadAtlas(string path)
    {
        var file =
            $"{ContentFolders.BuiltIn}/{path}{PatchPlatformHelper.GetPlatformExtension(PatchPlatformHelper.Current)}";
        if (atlases.TryGetValue(file, out var loaded) && loaded.Value is { Texture.IsAlive: false })
            atlases.TryRemove(file, out _);
        return atlases.GetOrAdd(file, _ => new(() => Read(_, path))).Value;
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
