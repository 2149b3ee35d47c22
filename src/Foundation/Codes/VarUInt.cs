namespace Orrik.Foundation;

/// <summary>Stores unsigned 32-bit integers in one to five bytes. Small values take fewer bytes.</summary>
public static class VarUInt
{
    /// <summary>First byte of the longest form. The next four bytes are the value itself.</summary>
    const byte Escape = 0x3F;

    /// <summary>
    /// Largest values that fit into 1, 2, 3 and 4 bytes. From 2 bytes on, the difference from the largest value of the
    /// next shorter form is stored.
    /// </summary>
    static ReadOnlySpan<uint> MaxValues => [62, 16_445, 4_210_748, 1_077_952_571];

    public static void WriteVarUInt(this BinaryWriter writer, uint value)
    {
        var extraBytes = 0;
        while (extraBytes < MaxValues.Length && value > MaxValues[extraBytes])
            extraBytes++;
        if (extraBytes == 0)
        {
            writer.Write((byte)value);
        }
        else if (extraBytes == MaxValues.Length)
        {
            writer.Write(Escape);
            writer.Write(value);
        }
        else
        {
            // The top two bits of the first byte contain the number of bytes that follow.
            var difference = value - MaxValues[extraBytes - 1];
            writer.Write((byte)(((uint)extraBytes << 6) | (difference & 0x3F)));
            for (var i = 0; i < extraBytes; i++)
                writer.Write((byte)(difference >> (6 + 8 * i)));
        }
    }

    public static uint ReadVarUInt(this BinaryReader reader)
    {
        var first = reader.ReadByte();
        if (first == Escape)
            return reader.ReadUInt32();
        var extraBytes = first >> 6;
        if (extraBytes == 0)
            return first;
        var difference = first & 0x3Fu;
        for (var i = 0; i < extraBytes; i++)
            difference |= (uint)reader.ReadByte() << (6 + 8 * i);
        return difference + MaxValues[extraBytes - 1];
    }
}
