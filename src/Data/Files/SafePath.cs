namespace Velmora.Data;

/// <summary>
/// The rule for paths that come from outside: they name something inside a folder, in any spelling or not at all.
/// </summary>
public static class SafePath
{
    /// <summary>False for a path that is rooted, leads out or holds what no path of ours holds.</summary>
    public static bool IsInside(string path)
    {
        path = path.Replace('\\', '/');
        return !path.Contains(':')
            && !path.Any(char.IsControl)
            && path.Split('/').All(static part => part is not ("" or "." or ".."));
    }

    /// <summary>Where the path lies below the folder, null when it doesn't.</summary>
    public static string? Resolve(string folder, string path) =>
        IsInside(path) ? Path.Combine(Path.GetFullPath(folder), path).Replace('\\', '/') : null;
}
