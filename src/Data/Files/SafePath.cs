namespace Velmora.Data;

/// <summary>
/// Checks relative paths from untrusted sources, so that they cannot lead out of the folder they belong to.
/// </summary>
public static class SafePath
{
    /// <summary>
    /// Whether a path is relative, stays inside its folder and contains no colons or control characters.
    /// </summary>
    public static bool IsInside(string path)
    {
        path = path.Replace('\\', '/');
        return !path.Contains(':')
            && !path.Any(char.IsControl)
            && path.Split('/').All(static part => part is not ("" or "." or ".."));
    }

    /// <summary>Returns the full path of a file in the folder, or null if the relative path is not allowed.</summary>
    public static string? Resolve(string folder, string path) =>
        IsInside(path) ? Path.Combine(Path.GetFullPath(folder), path).Replace('\\', '/') : null;
}
