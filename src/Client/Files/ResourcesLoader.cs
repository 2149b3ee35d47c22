using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Finds what is built into the game by its path, or by the same path below "Common/".</summary>
public static partial class ResourcesLoader
{
    public const string STR_COMMON = "Common/";

    static readonly Dictionary<string, Atlas> atlases = [];

    /// <summary>The atlas with the marks that layouts name without an atlas.</summary>
    public static Atlas? Marks => LoadAtlas("Atlases/Atlas_ZQ3_NewMainScene");

    public static Template? Load(string path) => LoadExplicit(path) ?? LoadExplicit(MakeCommonPath(path));

    /// <summary>Only under this very path.</summary>
    public static Template? LoadExplicit(string path) => Template.Find(path);

    public static string MakeCommonPath(string path) => STR_COMMON + path;

    /// <summary>An atlas that comes with the game, there before anything is patched. Null, with a line in the log, when it is missing.</summary>
    public static Atlas? LoadAtlas(string path)
    {
        if (atlases.TryGetValue(path, out var known) && known.Picture.Alive) return known;
        using var bundle = Bundle.Open($"{ContentFolders.BuiltIn}/{path}{PatchPlatformHelper.GetPlatformExtension(PatchPlatformHelper.Current)}");
        if (bundle?.Atlas(Path.GetFileName(path)) is not { } atlas) return null;
        return atlases[path] = atlas;
    }
}
