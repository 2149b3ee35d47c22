namespace Orrik.Host;

/// <summary>Reads resources from two folders of the disk. Files outside these folders can't be read.</summary>
public sealed class FolderResources(string programFolder, string playerFolder) : Resources
{
    public override string ProgramFolder { get; } = Path.GetFullPath(programFolder);
    public override string PlayerFolder { get; } = Path.GetFullPath(playerFolder);

    public override byte[]? ReadBytes(string path)
    {
        try
        {
            return FindFile(path) is { } file ? File.ReadAllBytes(file) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Error($"The resource '{path}' can't be read: {error.Message}");
            return null;
        }
    }

    /// <summary>
    /// Returns the full path of a file in one of the folders, or null if there is none or the path leaves the folder.
    /// </summary>
    string? FindFile(string path)
    {
        foreach (var folder in (ReadOnlySpan<string>)[ProgramFolder, PlayerFolder])
        {
            var fullPath = Path.GetFullPath(Path.Combine(folder, path));
            if (!fullPath.StartsWith(folder + Path.DirectorySeparatorChar, StringComparison.Ordinal))
            {
                Log.Warn($"The resource '{path}' is not read, because it lies outside of the game's folders.");
                return null;
            }
            if (File.Exists(fullPath))
                return fullPath;
        }
        return null;
    }
}
