using System.Text;
using Velmora.Data;

namespace Velmora.Content;

/// <summary>
/// The made folder, and the lists over what all makers put there: the one that players compare their files with, and
/// the one of the files that come with the game.
/// </summary>
sealed class OutputFolder(string target)
{
    /// <summary>Where files lie that players fetch, and those that the game brings along.</summary>
    public const string DownloadFolder = $"{ContentFolders.ServedName}/{ContentFolders.PatchName}/";
    public const string InstalledFolder = $"{ContentFolders.BuiltInName}/{ContentFolders.InstallPackName}/";

    public void WriteLists(IEnumerable<PatchFileEntry> patchFiles)
    {
        var entries = patchFiles.OrderBy(static entry => entry.FilePath, StringComparer.Ordinal).ToList();
        Write(
            DownloadFolder + PatchList.FileName(PatchPlatformHelper.Current) + ChunkStream.Extension,
            ChunkStream.Encode(PatchList.Write(entries))
        );

        var installed = entries
            .Where(static entry => !entry.AcquireOnDemand)
            .Select(static entry => entry.FilePath)
            .ToList();
        Write(
            InstalledFolder + ContentFolders.InstallListName,
            JoinLines(installed.Select(static path => $"{ContentFolders.InstallPackName}/{path}"))
        );
        Write(
            "overview/packs.txt",
            JoinLines(
                installed
                    .Where(static path => path.EndsWith(GroupFiles.PackExtension, StringComparison.Ordinal))
                    .SelectMany(DescribePack)
            )
        );
    }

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
