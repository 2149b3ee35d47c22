namespace Velmora.Data;

/// <summary>The rule for paths that come from outside: they name something inside a folder, in any spelling or not at all.</summary>
public static class FolderPath
{
    /// <summary>Where the path lies below the folder; null when it is rooted, leads out or holds what no path of ours holds.</summary>
    public static string? Below(string folder, string path)
    {
        path = path.Replace('\\', '/');
        if (path == "" || path.StartsWith('/') || path.Contains(':') || path.Any(char.IsControl)) return null;
        if (path.Split('/').Any(static part => part is "" or "." or "..")) return null;

        var root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        var whole = Path.GetFullPath(Path.Combine(root, path));
        return whole.StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal) ? whole.Replace('\\', '/') : null;
    }
}
