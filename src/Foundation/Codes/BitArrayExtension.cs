using System.Collections;

namespace Orrik.Foundation;

/// <summary>Stores bit arrays as the number of bits, followed by the bits in bytes, the lowest bit first.</summary>
public static class BitArrayExtension
{
    public static int GetByteLength(int bitLength) => (int)(((long)bitLength + 7) / 8);

    public static byte[] ToNewBuffer(this BitArray bits)
    {
        var bytes = new byte[GetByteLength(bits.Count)];
        bits.CopyTo(bytes, 0);
        return bytes;
    }

    public static void WriteBitArray(this BinaryWriter writer, BitArray bits)
    {
        writer.Write(bits.Count);
        writer.Write(bits.ToNewBuffer());
    }

    public static BitArray ReadBitArray(this BinaryReader reader)
    {
        var count = reader.ReadInt32();
        if (count < 0)
            throw new InvalidDataException($"A bit array cannot have {count} bits.");
        var length = GetByteLength(count);
        reader.Require(length);
        return new BitArray(reader.ReadBytes(length)) { Length = count };
    }
}
