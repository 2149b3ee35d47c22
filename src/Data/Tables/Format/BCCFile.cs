namespace Velmora.Data;

/// <summary>A stored table: the binary form, and the text form for readers that know other columns.</summary>
public sealed class BCCFile
{
    public const uint Signature = 1111111111;

    readonly BCCChunk[] chunks;

    public BCCFile(byte[] buffer, int offset, int length)
    {
        var stream = new BufferStream(buffer, offset, length);
        if (length < sizeof(uint) || stream.ReadU32() != Signature)
            throw new InvalidDataException("Invalid BCC");
        chunks = [ReadChunk(), ReadChunk()];

        BCCChunk ReadChunk()
        {
            int size = (int)(stream.ReadU32() ^ EncryptionConstants.TableLengthMask);
            int start = stream.Pointer;
            stream.Skip(size);
            return new(new(buffer, start, size));
        }
    }

    /// <summary>0 is the binary form, 1 the text.</summary>
    public BCCChunk GetChunk(int index) => chunks[index];

    public static bool CheckValidFile(string path)
    {
        if (!File.Exists(path))
            return false;
        using var file = File.OpenRead(path);
        var signature = new byte[sizeof(uint)];
        return file.ReadAtLeast(signature, signature.Length, throwOnEndOfStream: false) == signature.Length
            && BufferStream.FetchU32(signature, 0) == Signature;
    }
}

/// <summary>One form of a stored table.</summary>
public sealed class BCCChunk(BufferStream stream)
{
    public bool Encrypted { get; private set; }

    /// <summary>The content, once <see cref="Initialize"/> has made it readable.</summary>
    public BufferStream? Stream { get; private set; }

    public void Initialize()
    {
        Encrypted = stream.ReadBool();
        if (Encrypted)
        {
            uint seed = stream.ReadU32();
            TableMask.Apply(stream.Remaining, seed);
        }
        Stream = new(stream.Bytes, stream.Pointer, stream.Remaining.Length);
    }

    /// <summary>Leaves nothing readable behind.</summary>
    public void Wipe() => stream.Bytes.AsSpan(stream.Offset, stream.Length).Clear();
}
