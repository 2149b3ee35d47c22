using Orrik.Host;

namespace Velmora.Data;

/// <summary>Where the game's files lie. The content tool writes one folder; two of the places are in it.</summary>
public static class ContentFolders
{
    /// <summary>What comes with the program, below the folder that the tool wrote.</summary>
    public const string BuiltInName = "assets";

    /// <summary>
    /// The patch files that come with the program, below the built-in assets, and the list of them in it.
    /// </summary>
    public const string InstallPackName = "InstallPack/android";
    public const string InstallListName = "InstallPack.vl2a";

    /// <summary>
    /// What the server hands out, below the folder that the tool wrote: <see cref="PatchName"/> and
    /// <see cref="ImagesName"/>.
    /// </summary>
    public const string ServedName = "server";

    /// <summary>The patch list and its files, below the served folder.</summary>
    public const string PatchName = "patch";

    /// <summary>Banners, event and shop pictures, below the served folder.</summary>
    public const string ImagesName = "images";

    /// <summary>
    /// Charts by song and difficulty, such as "oblivion/normal.orrik", below the served folder. Players get them at
    /// addresses that work once.
    /// </summary>
    public const string ChartsName = "charts";

    /// <summary>The built-in assets, only read.</summary>
    public static string BuiltIn => Path.Combine(Platform.Resources.ProgramFolder, BuiltInName).Replace('\\', '/');

    /// <summary>The patch files themselves, where the local server has them.</summary>
    public static string Served =>
        Path.Combine(Platform.Resources.ProgramFolder, ServedName, PatchName).Replace('\\', '/');

    /// <summary>The folder of this player, where patches and downloads go.</summary>
    public static string Player => Platform.Resources.PlayerFolder.Replace('\\', '/');
}
