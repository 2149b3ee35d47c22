using System.Text;
using Velmora.Data;

namespace Velmora.Content;

/// <summary>
/// Writes the output folder: the files of the makers, the patch list, and the list of the patch files that are
/// installed with the game.
/// </summary>
/// <param name="target">Path of the output folder.</param>
sealed class OutputFolder(string target)
{
    /// <summary>Folder of the patch files that the game downloads, inside the output folder.</summary>
    public const string DownloadFolder = $"{ContentFolders.ServedName}/{ContentFolders.PatchName}/";

    /// <summary>Folder of the patch files that are installed with the game, inside the output folder.</summary>
    public const string InstalledFolder = $"{ContentFolders.BuiltInName}/{ContentFolders.InstallPackName}/";

    /// <summary>
    /// Writes the patch list, the list of installed files and an overview of the contents of all packs. The files
    /// themselves must have been written before.
    /// </summary>
    /// <param name="patchFiles">The patch files of all makers.</param>
    public void WriteLists(IEnumerable<PatchFileEntry> patchFiles)
    {
        var entries = patchFiles.OrderBy(static entry => entry.FilePath, StringComparer.Ordinal).ToList();
        var patchListName = PatchList.FileName(PatchPlatformHelper.Current) + ChunkStream.Extension;
        Write(DownloadFolder + patchListName, ChunkStream.Encode(PatchList.Write(entries)));

        var installed = entries
            .Where(static entry => !entry.AcquireOnDemand)
            .Select(static entry => entry.FilePath)
            .ToList();
        Write(
            InstalledFolder + ContentFolders.InstallListName,
            JoinLines(installed.Select(static path => $"{ContentFolders.InstallPackName}/{path}"))
        );

        var packs = installed.Where(static path => path.EndsWith(GroupFiles.PackExtension, StringComparison.Ordinal));
        Write("overview/packs.txt", JoinLines(packs.SelectMany(DescribePack)));
    }

    /// <summary>Returns the lines of the overview for one pack: its path, and the name and size of each file.</summary>
    IEnumerable<string> DescribePack(string path)
    {
        var pack = new FPKFile();
        if (!pack.Open(File.OpenRead(Path.Combine(target, InstalledFolder + path))))
            throw new InvalidDataException($"The pack '{path}' can't be opened.");
        yield return path;
        for (int i = 0; i < pack.FileCount; i++)
            yield return $"    {pack.GetFileName(i), -60} {pack.GetFileData(i)!.Length, 10:N0} bytes";
        pack.Close();
    }

    public void Write(string path, byte[] content)
    {
        var file = Path.Combine(target, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, content);
    }

    static byte[] JoinLines(IEnumerable<string> lines) =>
        Encoding.UTF8.GetBytes(string.Concat(lines.Select(static line => line + "\n")));
}
