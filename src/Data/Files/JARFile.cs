namespace Velmora.Data;

/// <summary>
/// Reads built-in assets by their relative path. They lie in an archive on phones, but in a folder on desktops.
/// </summary>
public static class JARFile
{
    public static byte[]? ReadFileFromJar(string path) => Find(path) is { } file ? File.ReadAllBytes(file) : null;

    public static bool CheckFileExistsJar(string path) => Find(path) != null;

    static string? Find(string path) =>
        SafePath.Resolve(ContentFolders.BuiltIn, path) is { } file && File.Exists(file) ? file : null;
}
