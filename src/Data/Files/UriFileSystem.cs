using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>Finds and deletes local files, given by a path or a "file://" URI.</summary>
public static class UriFileSystem
{
    public static bool Exists(string path) => File.Exists(GetLocalPath(path));

    /// <summary>Deletes a file. Errors are only logged.</summary>
    public static void Delete(string path)
    {
        try
        {
            File.Delete(GetLocalPath(path) ?? throw new NotSupportedException($"'{path}' is not a local file."));
        }
        catch (Exception error)
        {
            Debug.LogWarning(error);
        }
    }

    /// <summary>Returns the path of a local file, or null for any other URI.</summary>
    static string? GetLocalPath(string path)
    {
        if (!path.Contains("://"))
            return path;
        return path.StartsWith("file://", StringComparison.Ordinal) ? new LocalUri(path).LocalPath : null;
    }
}
