using Velmora.Data;

namespace Velmora;

/// <summary>
/// Provides the sound files of the game. Downloaded songs for a single country are encrypted with the key of that
/// country.
/// </summary>
public sealed class VL2AudioFileSystemProvider : IAUDELUFileSystemProvider
{
    const string CountryTag = "Country";

    /// <summary>
    /// The encryption keys by country, in lower case. They have to match the keys with which the files on the file
    /// server were encrypted. They must never be shown or logged.
    /// </summary>
    public static IReadOnlyDictionary<string, string> CountryKeys { get; set; } = new Dictionary<string, string>();

    public bool FileExists(string uri) => VirtualFileSystem.FileExists(uri);

    public byte[]? LoadFileBytesFromUri(string uri)
    {
        var bytes = VirtualFileSystem.LoadFileBytesFromUri(uri);
        if (bytes != null && FindKey(uri) is { } key)
            PatchManager.Instance.MakeEncryptionProvider(key).ProcessBytes(bytes);
        return bytes;
    }

    /// <summary>
    /// Returns the key of a file, or null if the file is not encrypted. Only files that the patch list assigns to a
    /// single country with a key are encrypted.
    /// </summary>
    static string? FindKey(string uri)
    {
        string root = PathHelper.DocumentRootPath + PathHelper.DocumentSubPath + "/";
        if (!uri.StartsWith(root, StringComparison.Ordinal))
            return null;
        var entry = PatchManager.Instance.GetPatchEntry(uri[root.Length..]);
        if (entry == null || !entry.ContainsTag(CountryTag, out var tag))
            return null;
        return CountryKeys.GetValueOrDefault(tag!.Value.ToLowerInvariant());
    }
}
