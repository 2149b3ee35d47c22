namespace Velmora.Data;

/// <summary>
/// Stores an integer in one to five bytes, small ones in fewer. The first byte is the number itself, from -32 to 219,
/// or tells how many bytes follow.
/// </summary>
public static class VarInt
{
    const byte Int32 = 0xDC;
    const byte UInt24 = 0xDD;
    const byte UInt16 = 0xDE;
    const byte UInt8 = 0xDF;
    const int MinSingleByte = -32;

    /// <summary>Reads a number and returns how many bytes it took.</summary>
    public static int ReadVarInt(BufferStream stream, out int value)
    {
        int start = stream.Pointer;
        byte first = stream.ReadU8();
        value = first switch
        {
            Int32 => stream.ReadS32(),
            UInt24 => stream.ReadU16() | stream.ReadU8() << 16,
            UInt16 => stream.ReadU16(),
            UInt8 => stream.ReadU8(),
            > UInt8 => (sbyte)first,
            _ => first,
        };
        return stream.Pointer - start;
    }

    /// <summary>Writes a number and returns how many bytes it took.</summary>
    public static int WriteVarInt(BufferStream stream, int value)
    {
        int start = stream.Pointer;
        switch (value)
        {
            case >= MinSingleByte and < Int32:
                stream.WriteU8((byte)value);
                break;
            case >= 0 and <= byte.MaxValue:
                stream.WriteU8(UInt8);
                stream.WriteU8((byte)value);
                break;
            case >= 0 and <= ushort.MaxValue:
                stream.WriteU8(UInt16);
                stream.WriteU16((ushort)value);
                break;
            case >= 0 and < 1 << 24:
                stream.WriteU8(UInt24);
                stream.WriteU16((ushort)value);
                stream.WriteU8((byte)(value >> 16));
                break;
            default:
                stream.WriteU8(Int32);
                stream.WriteS32(value);
                break;
        }
        return stream.Pointer - start;
    }
}
