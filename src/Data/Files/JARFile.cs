namespace Velmora.Data;

/// <summary>The built-in assets by their path. Phones keep them in an archive, desktops in a folder.</summary>
public static class JARFile
{
    public static byte[]? ReadFileFromJar(string path) => Find(path) is { } file ? File.ReadAllBytes(file) : null;

    public static bool CheckFileExistsJar(string path) => Find(path) != null;

    static string? Find(string path) =>
        SafePath.Resolve(ContentFolders.BuiltIn, path) is { } file && File.Exists(file) ? file : null;
}
