using Velmora.Data;

namespace Velmora;

/// <summary>
/// Reads the game's sound files. Patched songs are scrambled with the key of the country that they are for.
/// </summary>
public sealed class VL2AudioFileSystemProvider : IAUDELUFileSystemProvider
{
    const string CountryTag = "Country";

    /// <summary>
    /// The keys by country in small letters, as the files on the server were made with. Never shown or logged.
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

    /// <summary>Null for files that are as they should be: all that is not listed, or not for one country.</summary>
    static string? FindKey(string uri)
    {
        string root = PathHelper.DocumentRootPath + PathHelper.DocumentSubPath + "/";
        if (!uri.StartsWith(root, StringComparison.Ordinal))
            return null;
        return PatchManager.Instance.GetPatchEntry(uri[root.Length..])?.ContainsTag(CountryTag, out var tag) == true
            ? CountryKeys.GetValueOrDefault(tag!.Value.ToLowerInvariant())
            : null;
    }
}
