namespace Velmora.Data;

/// <summary>A file in the server's patch list.</summary>
public sealed record PatchFileEntry(string FilePath, long FileSize, Hash Checksum)
{
    /// <summary>Whether the server offers the file in compressed form, with the extension ".lz4".</summary>
    public bool Compressed { get; init; }
    public long CompressedFileSize { get; init; }
    public Hash? CompressedChecksum { get; init; }

    /// <summary>Whether the file is left out of updates and downloaded only when a screen needs it.</summary>
    public bool AcquireOnDemand { get; init; }

    public PatchPlatform Platform { get; init; }
    public IReadOnlyList<PatchFileEntryTag> Tags { get; init; } = [];

    public bool ContainsTag(string key) => ContainsTag(key, out _);

    public bool ContainsTag(string key, out PatchFileEntryTag? tag)
    {
        tag = Tags.FirstOrDefault(entry => entry.Key == key);
        return tag != null;
    }
}

/// <summary>An additional property of a file in the patch list, such as its locale.</summary>
public sealed record PatchFileEntryTag(string Key, string Value);
