namespace Velmora.Data;

/// <summary>The form of the server's ".lz4" files: chunks of content, each compressed on its own where that saves room.</summary>
public static class ChunkStream
{
    public const string Extension = ".lz4";

    /// <summary>Writes the content to the target. An <see cref="InvalidDataException"/> tells of corrupt chunks and of content longer than the most bytes.</summary>
    public static void Decode(ReadOnlySpan<byte> chunks, Stream target, long mostBytes) => throw new NotImplementedException();

    public static byte[] Encode(ReadOnlySpan<byte> content) => throw new NotImplementedException();
}
