using Orrik.Host;

namespace Velmora.Data;

/// <summary>
/// Names and paths of the folders that contain the game's files. The content tool creates one output folder, which
/// contains the built-in assets and the files for the server.
/// </summary>
public static class ContentFolders
{
    /// <summary>Folder of the assets that are installed with the program, inside the tool's output folder.</summary>
    public const string BuiltInName = "assets";

    /// <summary>Folder of the patch files that are installed with the program, inside the built-in assets.</summary>
    public const string InstallPackName = "InstallPack/android";

    /// <summary>File that lists the installed patch files, inside <see cref="InstallPackName"/>.</summary>
    public const string InstallListName = "InstallPack.vl2a";

    /// <summary>
    /// Folder of the files that the server offers, inside the tool's output folder. Contains <see cref="PatchName"/>,
    /// <see cref="ImagesName"/> and <see cref="ChartsName"/>.
    /// </summary>
    public const string ServedName = "server";

    /// <summary>Folder of the patch list and the patch files, inside <see cref="ServedName"/>.</summary>
    public const string PatchName = "patch";

    /// <summary>
    /// Folder of the banners and of the images for events and shops, inside <see cref="ServedName"/>.
    /// </summary>
    public const string ImagesName = "images";

    /// <summary>
    /// Folder of the charts by song and difficulty, such as "oblivion/normal.orrik", inside <see cref="ServedName"/>.
    /// Players download them from URLs that can be used only once.
    /// </summary>
    public const string ChartsName = "charts";

    /// <summary>Path of the built-in assets, which are read-only.</summary>
    public static string BuiltIn => Path.Combine(Platform.Resources.ProgramFolder, BuiltInName).Replace('\\', '/');

    /// <summary>Path of the patch files that the local server offers.</summary>
    public static string ServedPatch =>
        Path.Combine(Platform.Resources.ProgramFolder, ServedName, PatchName).Replace('\\', '/');

    /// <summary>Path of the folder for this player's patches and downloads.</summary>
    public static string Player => Platform.Resources.PlayerFolder.Replace('\\', '/');
}
