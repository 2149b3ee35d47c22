using System.Text;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Copies the files that were installed together with the game.
partial class Patcher
{
    const int MaxParallelCopies = 32;

    /// <summary>
    /// Copies the files that were installed together with the game to the resource folder, so that the first update has
    /// little to download. Files that can't be copied are left to the update.
    /// </summary>
    /// <param name="forceOverwrite">Whether to replace files that already exist.</param>
    public IEnumerator<object?> InstallPack(bool forceOverwrite)
    {
        Reporter.OnPatchMessage(PatchProgressMessageType.Installing, 0);
        string listPath = $"{ContentFolders.BuiltIn}/{ContentFolders.InstallPackName}/{ContentFolders.InstallListName}";
        Debug.Log($"installPackPath is {listPath}");
        var reading = Background.Run(() =>
            FileSystemHelper.LoadLocalFile(listPath, out var list) ? GetCopies(list!, forceOverwrite) : []
        );
        yield return reading;
        var copies = reading.Result;
        Debug.Log($"installPackFileCoun is {copies.Length}");

        int next = 0;
        while (next < copies.Length)
            yield return Batch.Run(MaxParallelCopies, StartNextCopy);

        Routine? StartNextCopy()
        {
            Routine? copying = null;
            while (copying == null && next < copies.Length)
            {
                if (copies[next++] is { } copy)
                    copying = PatchTaskManager.Instance.AddTask(Copy(copy.Source, copy.Target));
                Reporter.OnPatchProgress((float)next / copies.Length);
            }
            return copying;
        }
    }

    /// <summary>
    /// Returns the files to copy, one for each line of the list. Null marks lines without a file, and files that don't
    /// have to be replaced.
    /// </summary>
    static (string Source, string Target)?[] GetCopies(byte[] list, bool forceOverwrite)
    {
        var lines = Encoding.UTF8.GetString(list).Split(['\n', '\r'], StringSplitOptions.RemoveEmptyEntries);
        return [.. lines.Select(GetCopy)];

        (string, string)? GetCopy(string line)
        {
            bool isCommentOrHiddenFile = line[0] is '#' or '.';
            if (isCommentOrHiddenFile)
                return null;
            var target = ResourceFolder.Find(line.Replace(ContentFolders.InstallPackName, "").TrimStart('/'));
            if (target == null || (!forceOverwrite && File.Exists(target)))
                return null;
            return ($"{ContentFolders.BuiltIn}/{line}", target);
        }
    }

    static IEnumerator<object?> Copy(string source, string target)
    {
        var copying = Background.Run(() =>
        {
            FileSystemHelper.CreateDirectoryByFilePath(target);
            return FileSystemHelper.LoadLocalFile(source, out var bytes)
                && FileSystemHelper.SaveLocalFile(target, bytes!);
        });
        yield return copying;
        Debug.Log(copying.Result ? $"INSTALL {source} => {target}" : $"INSTALL FAIL {source}");
    }
}
