using System.Globalization;
using K4os.Compression.LZ4;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>
/// Reads a pack, a single file that contains many others. Once it is open, it can be read on any thread.
/// </summary>
public sealed class FPKFile
{
    public const string Protocol = "fpk://";

    /// <summary>Ends the ID of the pack in a URI.</summary>
    const string IdEnd = ":/";

    const int MaxExpansion = 255; // LZ4 data expand to at most 255 times their size.

    readonly Lock readLock = new();
    readonly List<FPKIndexHeader> indices = [];
    readonly Dictionary<string, int> fileNameIndexDict = [];
    FPKHeader header;
    Stream? stream;

    public int FileCount => indices.Count;
    public bool Compressed => header.Option.HasFlag(FPKOptionFlags.COMPRESS_LZ4);
    public bool Encrypted => header.Option.HasFlag(FPKOptionFlags.ENCRYPTED);
    public bool EncryptedXS => header.Option.HasFlag(FPKOptionFlags.ENCRYPTED_XS);

    /// <summary>
    /// Splits a URI such as "fpk://3:/path" into the ID of the mounted pack and the index at which the path starts.
    /// </summary>
    public static bool ParseUri(string uri, out int driveId, out int subpathStartIndex)
    {
        driveId = 0;
        subpathStartIndex = 0;
        int pathStart = FindPathStart(uri);
        if (pathStart < 0)
            return false;
        var id = uri.AsSpan(Protocol.Length..(pathStart - IdEnd.Length));
        if (!int.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out driveId))
            return false;
        subpathStartIndex = pathStart;
        return true;
    }

    /// <summary>
    /// Opens the pack. Can be called once. If the pack is damaged, logs a warning and returns false, and the caller
    /// keeps ownership of the stream.
    /// </summary>
    public bool Open(Stream source)
    {
        try
        {
            ReadIndex(source);
            stream = source;
            return true;
        }
        catch (Exception error) when (error is IOException or InvalidDataException or ArgumentException)
        {
            Debug.LogWarning($"A pack can't be opened: {error.Message}");
            return false;
        }
    }

    /// <summary>Closes the pack after pending reads have finished. Its entries can no longer be read.</summary>
    public void Close()
    {
        lock (readLock)
        {
            stream?.Dispose();
            stream = null;
        }
    }

    /// <summary>
    /// Returns the index of the entry whose path starts at <paramref name="start"/>, or -1. Letter case and the kind of
    /// slash do not matter.
    /// </summary>
    public int FindFileFromPath(string uri, int start = 0) =>
        fileNameIndexDict.GetValueOrDefault(NormalizePath(uri[start..]), -1);

    /// <summary>
    /// Returns the index of the entry that a "fpk://" URI names, or -1. The pack ID in the URI is ignored.
    /// </summary>
    public int FindFileFromUri(string uri)
    {
        int start = FindPathStart(uri);
        return start < 0 ? -1 : FindFileFromPath(uri, start);
    }

    /// <summary>Returns the path of an entry as it was packed, or null if the index is invalid.</summary>
    public string? GetFileName(int index) => IsValidIndex(index) ? indices[index].SubPath : null;

    /// <summary>Returns the content of an entry, or null if the index is invalid or the entry is damaged.</summary>
    public byte[]? GetFileData(int index)
    {
        if (!IsValidIndex(index) || ReadStoredData(indices[index]) is not { } bytes)
            return null;
        if (!header.IsMasked)
            return bytes;

        var entry = indices[index];
        if (EncryptedXS)
            FPKUtil.EncDec2(bytes, entry.SubPath);
        else if (Encrypted)
            FPKUtil.EncDec(bytes, entry.SubPath);
        return Compressed ? Decompress(bytes, entry.RawSize) : bytes;
    }

    internal static string NormalizePath(string path) => path.ToLowerInvariant().Replace('\\', '/');

    static byte[]? Decompress(byte[] block, int size)
    {
        if (size == 0)
            return block.Length <= 1 ? [] : null; // Stored as one byte, or as nothing in older packs.
        if (size < 0 || size > (long)MaxExpansion * block.Length)
            return null;
        var content = GC.AllocateUninitializedArray<byte>(size);
        return LZ4Codec.Decode(block, content) == size ? content : null;
    }

    static int FindPathStart(string uri)
    {
        if (!uri.StartsWith(Protocol, StringComparison.Ordinal))
            return -1;
        int end = uri.IndexOf(IdEnd, Protocol.Length, StringComparison.Ordinal);
        return end < 0 ? -1 : end + IdEnd.Length;
    }

    byte[]? ReadStoredData(in FPKIndexHeader entry)
    {
        if (entry.RawSize != entry.Bytes && !Compressed)
            return null;
        lock (readLock)
        {
            if (stream == null || entry.DataPosition < 0 || entry.Bytes < 0)
                return null;
            if (entry.DataPosition + (long)entry.Bytes > stream.Length)
                return null;
            var bytes = GC.AllocateUninitializedArray<byte>(entry.Bytes);
            stream.Position = entry.DataPosition;
            int count = stream.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false);
            return count == bytes.Length ? bytes : null;
        }
    }

    bool IsValidIndex(int index) => index >= 0 && index < FileCount;

    void ReadIndex(Stream source)
    {
        Span<byte> headerBytes = stackalloc byte[FPKHeader.Size];
        source.ReadExactly(headerBytes);
        header = FPKHeader.Read(headerBytes);

        long remaining = source.Length - header.IndexPosition;
        long minIndexSize = (long)header.IndexCount * FPKIndexHeader.FieldsSize;
        if (header.IndexPosition < 0 || header.IndexCount < 0 || minIndexSize > remaining)
            throw new InvalidDataException(
                $"Its header is damaged: {header.IndexCount} entries do not fit into the file."
            );
        var bytes = new byte[Math.Min(remaining, (long)header.IndexCount * FPKIndexHeader.MaxSize)];
        source.Position = header.IndexPosition;
        source.ReadExactly(bytes);

        ReadOnlySpan<byte> index = bytes;
        for (int i = 0; i < header.IndexCount; i++)
        {
            indices.Add(FPKIndexHeader.Read(ref index, header));
            fileNameIndexDict.Add(NormalizePath(indices[i].SubPath), i);
        }
    }
}
