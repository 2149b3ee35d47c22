namespace Orrik.Foundation;

/// <summary>Unsigned 32-bit integers in one to five bytes, short for small values.</summary>
public static class VarUInt
{
    const byte Escape = 0x3F;

    // The largest value of each length, 1 to 4 bytes. The next length counts on from there.
    static ReadOnlySpan<uint> Largest => [62, 16_445, 4_210_748, 1_077_952_571];

    public static void WriteVarUInt(this BinaryWriter writer, uint value)
    {
        var more = 0;
        while (more < Largest.Length && value > Largest[more])
            more++;
        if (more == 0)
        {
            writer.Write((byte)value);
        }
        else if (more == Largest.Length)
        {
            writer.Write(Escape);
            writer.Write(value);
        }
        else
        {
            // The top two bits of the first byte tell how many bytes follow.
            var rest = value - Largest[more - 1];
            writer.Write((byte)((uint)more << 6 | rest & 0x3F));
            for (var i = 0; i < more; i++)
                writer.Write((byte)(rest >> 6 + 8 * i));
        }
    }

    public static uint ReadVarUInt(this BinaryReader reader)
    {
        var first = reader.ReadByte();
        if (first == Escape)
            return reader.ReadUInt32();
        var more = first >> 6;
        if (more == 0)
            return first;
        var rest = first & 0x3Fu;
        for (var i = 0; i < more; i++)
            rest |= (uint)reader.ReadByte() << 6 + 8 * i;
        return rest + Largest[more - 1];
    }
}
