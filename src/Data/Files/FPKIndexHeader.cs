using System.Buffers.Binary;
using System.Text;

namespace Velmora.Data;

/// <summary>
/// Position, sizes and path of one entry of a pack. The plain layout stores the path in a field of fixed length, the
/// masked one without padding.
/// </summary>
/// <param name="RawSize">Size of the content after decompression.</param>
/// <param name="Bytes">Size of the stored data.</param>
readonly record struct FPKIndexHeader(int DataPosition, int RawSize, int Bytes, string SubPath)
{
    public const int MaxPathLength = 128;
    public const int FieldsSize = 16;
    public const int MaxSize = FieldsSize + MaxPathLength;

    /// <summary>Reads the first record of the index and removes it from the span.</summary>
    public static FPKIndexHeader Read(ref ReadOnlySpan<byte> index, in FPKHeader header)
    {
        Span<int> fields = stackalloc int[4];
        var fieldBytes = Take(ref index, FieldsSize);
        for (int i = 0; i < fields.Length; i++)
            fields[i] = BinaryPrimitives.ReadInt32LittleEndian(fieldBytes[(4 * i)..]) ^ header.Mask;

        int length = fields[3];
        if (length is < 0 or > MaxPathLength)
            throw new InvalidDataException($"The pack has a path of {length} bytes. The maximum is {MaxPathLength}.");
        Span<byte> path = stackalloc byte[length];
        Take(ref index, header.IsMasked ? length : MaxPathLength)[..length].CopyTo(path);
        if (header.IsMasked)
            MaskPath(path);
        return new(fields[0], fields[1], fields[2], Encoding.UTF8.GetString(path));
    }

    public void Write(BinaryWriter writer, in FPKHeader header)
    {
        var path = Encoding.UTF8.GetBytes(SubPath);
        foreach (int field in (ReadOnlySpan<int>)[DataPosition, RawSize, Bytes, path.Length])
            writer.Write(field ^ header.Mask);
        if (header.IsMasked)
            MaskPath(path);
        else
            Array.Resize(ref path, MaxPathLength);
        writer.Write(path);
    }

    static void MaskPath(Span<byte> path)
    {
        byte mask = (byte)(path.Length * EncryptionConstants.PathMaskFactor);
        foreach (ref byte character in path)
        {
            character ^= mask;
            mask += EncryptionConstants.PathMaskStep;
        }
    }

    static ReadOnlySpan<byte> Take(ref ReadOnlySpan<byte> bytes, int count)
    {
        if (count > bytes.Length)
            throw new EndOfStreamException("The index of the pack is cut off.");
        var taken = bytes[..count];
        bytes = bytes[count..];
        return taken;
    }
}
