using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>Looks for and deletes local files, named by a path or by a file address.</summary>
public static class UriFileSystem
{
    public static bool Exists(string path) => File.Exists(GetLocalPath(path));

    /// <summary>Never fails: what went wrong is logged.</summary>
    public static void Delete(string path)
    {
        try
        {
            File.Delete(GetLocalPath(path) ?? throw new NotSupportedException($"'{path}' is no local file."));
        }
        catch (Exception error)
        {
            Debug.LogWarning(error);
        }
    }

    static string? GetLocalPath(string path) =>
        !path.Contains("://") ? path
        : path.StartsWith("file://", StringComparison.Ordinal) ? new LocalUri(path).LocalPath
        : null;
}
