namespace Velmora.Data;

/// <summary>
/// The file of a stored table. Contains the binary form and, for a program whose record has other columns, the CSV
/// form.
/// </summary>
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

    /// <summary>Returns the binary form (0) or the CSV form (1).</summary>
    public BCCChunk GetChunk(int index) => chunks[index];

    /// <summary>Returns whether a file exists and begins with the signature of a stored table.</summary>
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

    /// <summary>The decrypted content, or null before <see cref="Initialize"/>.</summary>
    public BufferStream? Stream { get; private set; }

    /// <summary>Decrypts the content within the bytes of the file, if it is encrypted.</summary>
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

    /// <summary>Overwrites the chunk with zeros, so that its decrypted content does not stay in memory.</summary>
    public void Wipe() => stream.Bytes.AsSpan(stream.Offset, stream.Length).Clear();
}
