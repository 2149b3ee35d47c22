namespace Velmora.Data;

/// <summary>One file of the server's patch list.</summary>
public sealed record PatchFileEntry(string FilePath, long FileSize, Hash Checksum)
{
    /// <summary>The server keeps the file as ".lz4".</summary>
    public bool Compressed { get; init; }
    public long CompressedFileSize { get; init; }
    public Hash? CompressedChecksum { get; init; }

    /// <summary>No update fetches it: it comes when a screen asks for it.</summary>
    public bool AcquireOnDemand { get; init; }

    public PatchPlatform Platform { get; init; }
    public IReadOnlyList<PatchFileEntryTag> Tags { get; init; } = [];

    public bool ContainsTag(string key) => ContainsTag(key, out _);

    public bool ContainsTag(string key, out PatchFileEntryTag? tag) =>
        (tag = Tags.FirstOrDefault(tag => tag.Key == key)) != null;
}

/// <summary>A free remark on a listed file.</summary>
public sealed record PatchFileEntryTag(string Key, string Value);
