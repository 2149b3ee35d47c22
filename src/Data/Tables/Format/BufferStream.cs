/*
 * Turns primitive values, texts and game types such as dates and vectors into bytes and back, for
 * the binary form of tables. Instance reads go through ReadBytes and writes through AppendBytes;
 * these two do the bounds or capacity work and advance the shared Pointer. The bytes carry no type
 * or name, so values must be read in the order and with the widths in which they were written.
 * Composite methods are built from the primitive ones, so each pair of Read and Write methods must
 * change together.
 */
using System.Buffers.Binary;
using System.Text;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>
/// Reads values from a part of a byte array, or writes values to a buffer that grows as needed. Numbers are
/// little-endian.
/// </summary>
public sealed class BufferStream
{
    const int DaysOfWeek = 7;

    /// <summary>Creates an empty buffer to write to.</summary>
    public BufferStream() { }

    /// <summary>
    /// Creates a reader for a part of a byte array. The bytes are not copied, and those outside the part can't be read.
    /// </summary>
    public BufferStream(byte[] bytes, int offset, int length)
    {
        // Subtracting instead of adding offset and length keeps the check free of overflow. An
        // offset beyond the array makes the difference negative, so even a length of 0 is refused.
        if (offset < 0 || length < 0 || length > bytes.Length - offset)
            throw new EndOfStreamException("The part is longer than the file.");
        Bytes = bytes;
        Offset = offset;
        Length = length;
        Pointer = offset;
    }

    /// <summary>
    /// Growth replaces this array, and it is usually longer than the written data: only the first
    /// Length bytes of a written buffer count.
    /// </summary>
    public byte[] Bytes { get; private set; } = [];
    public int Offset { get; }
    public int Length { get; private set; }

    /// <summary>Index in <see cref="Bytes"/> at which the next value is read or written.</summary>
    public int Pointer { get; private set; }

    /// <summary>The bytes that have not been read yet.</summary>
    public Span<byte> Remaining => Bytes.AsSpan(Pointer, Offset + Length - Pointer);

    public byte ReadU8() => ReadBytes(1)[0];

    public sbyte ReadS8() => (sbyte)ReadU8();

    public bool ReadBool() => ReadU8() != 0;

    public ushort ReadU16() => BinaryPrimitives.ReadUInt16LittleEndian(ReadBytes(2));

    public short ReadS16() => BinaryPrimitives.ReadInt16LittleEndian(ReadBytes(2));

    public uint ReadU32() => BinaryPrimitives.ReadUInt32LittleEndian(ReadBytes(4));

    public int ReadS32() => BinaryPrimitives.ReadInt32LittleEndian(ReadBytes(4));

    public ulong ReadU64() => BinaryPrimitives.ReadUInt64LittleEndian(ReadBytes(8));

    public long ReadS64() => BinaryPrimitives.ReadInt64LittleEndian(ReadBytes(8));

    public float ReadF32() => BinaryPrimitives.ReadSingleLittleEndian(ReadBytes(4));

    public double ReadF64() => BinaryPrimitives.ReadDoubleLittleEndian(ReadBytes(8));

    /// <summary>
    /// The inner ReadU16 runs first and moves past the prefix, which counts UTF-8 bytes, not
    /// characters.
    /// </summary>
    public string ReadStr() => Encoding.UTF8.GetString(ReadBytes(ReadU16()));

    public CustomBoolean ReadCB() => ReadBool();

    /// <summary>
    /// C# evaluates arguments from left to right, so the three floats are taken in the order in
    /// which WriteCV3 stores them.
    /// </summary>
    public CustomVector3 ReadCV3() => new(ReadF32(), ReadF32(), ReadF32());

    public CustomDateTime ReadCDT()
    {
        bool isSet = ReadBool();
        long ticks = ReadS64();
        // Checked here so that damaged data is reported as InvalidDataException, not as the
        // argument error of the DateTime constructor.
        if (ticks < DateTime.MinValue.Ticks || ticks > DateTime.MaxValue.Ticks)
            throw new InvalidDataException($"{ticks} ticks are outside the range of dates.");
        return new(isSet, new(ticks));
    }

    public CustomDayOfWeek ReadCDOW()
    {
        int days = ReadU8();
        return new(
            string.Create(
                DaysOfWeek,
                days,
                static (letters, days) =>
                {
                    // Bit 0 gives the first letter: 5 is binary 101 and becomes "YNYNNNN". Bit 7
                    // is ignored.
                    for (int day = 0; day < letters.Length; day++)
                        letters[day] = (days >> day & 1) != 0 ? 'Y' : 'N';
                }
            )
        );
    }

    public void Skip(int length) => ReadBytes(length);

    /// <summary>
    /// Works on any array without a stream, so no Pointer moves. Throws if fewer than 4 bytes
    /// follow the offset.
    /// </summary>
    public static uint FetchU32(byte[] buffer, int offset) =>
        BinaryPrimitives.ReadUInt32LittleEndian(buffer.AsSpan(offset));

    public void WriteU8(byte value) => AppendBytes(1)[0] = value;

    public void WriteS8(sbyte value) => WriteU8((byte)value);

    public void WriteBool(bool value) => WriteU8(value ? (byte)1 : (byte)0);

    public void WriteU16(ushort value) => BinaryPrimitives.WriteUInt16LittleEndian(AppendBytes(2), value);

    public void WriteS16(short value) => BinaryPrimitives.WriteInt16LittleEndian(AppendBytes(2), value);

    public void WriteU32(uint value) => BinaryPrimitives.WriteUInt32LittleEndian(AppendBytes(4), value);

    public void WriteS32(int value) => BinaryPrimitives.WriteInt32LittleEndian(AppendBytes(4), value);

    public void WriteU64(ulong value) => BinaryPrimitives.WriteUInt64LittleEndian(AppendBytes(8), value);

    public void WriteS64(long value) => BinaryPrimitives.WriteInt64LittleEndian(AppendBytes(8), value);

    public void WriteF32(float value) => BinaryPrimitives.WriteSingleLittleEndian(AppendBytes(4), value);

    public void WriteF64(double value) => BinaryPrimitives.WriteDoubleLittleEndian(AppendBytes(8), value);

    public void WriteCB(CustomBoolean value) => WriteBool(value);

    public void Write(ReadOnlySpan<byte> bytes) => bytes.CopyTo(AppendBytes(bytes.Length));

    public void WriteStr(string? text)
    {
        // Null is stored like an empty text, so it is read back as "".
        int length = Encoding.UTF8.GetByteCount(text ?? "");
        // The prefix has 16 bits. Checking before the first write leaves the buffer unchanged on
        // failure. A UTF-16 unit takes at most 3 bytes, so a text this long has well over 40
        // characters and the excerpt can't fail.
        if (length > ushort.MaxValue)
            throw new InvalidDataException($"A text of {length} bytes is too long for a table: '{text![..40]}...'.");
        WriteU16((ushort)length);
        Encoding.UTF8.GetBytes(text ?? "", AppendBytes(length));
    }

    public void WriteCDT(CustomDateTime value)
    {
        // The ticks follow even if the flag is false, so a date takes 9 bytes either way.
        WriteBool(value.UseDateTime);
        WriteS64(value.DateTime.Ticks);
    }

    public void WriteCDOW(CustomDayOfWeek value)
    {
        int days = 0;
        for (int day = 0; day < DaysOfWeek; day++)
            if (value[day])
                days |= 1 << day;
        // Days 0 and 2 give 1 | 4 = 5, the inverse of ReadCDOW.
        WriteU8((byte)days);
    }

    public void WriteCV3(CustomVector3 value)
    {
        WriteF32(value.x);
        WriteF32(value.y);
        WriteF32(value.z);
    }

    /// <summary>
    /// Enlarges the buffer if fewer than <paramref name="addLength"/> bytes can still be written to it.
    /// </summary>
    public void EnsureCapacity(int addLength)
    {
        int requiredLength = checked(Pointer + addLength);
        if (requiredLength <= Bytes.Length)
            return;
        // Starts from at least 1, since doubling 0 would loop forever. With 8 bytes, Pointer 6 and
        // 4 more to add, 10 are required and the size becomes 16.
        int newLength = Math.Max(Bytes.Length, 1);
        while (newLength < requiredLength)
            newLength = checked(newLength * 2);
        var newBytes = new byte[newLength];
        Bytes.CopyTo(newBytes, 0);
        Bytes = newBytes;
    }

    ReadOnlySpan<byte> ReadBytes(int length)
    {
        int start = Pointer;
        // As uint, a negative length becomes a huge number, so one comparison refuses it too.
        // Pointer has not moved yet when this throws.
        if ((uint)length > (uint)(Offset + Length - start))
            throw new EndOfStreamException("The file ends in the middle of a value.");
        Pointer = start + length;
        return Bytes.AsSpan(start, length);
    }

    Span<byte> AppendBytes(int length)
    {
        // Must come before the span is taken, because it may replace Bytes. Callers fill the span
        // at once: after a later growth it would still point into the old array.
        EnsureCapacity(length);
        int start = Pointer;
        Pointer += length;
        Length += length;
        return Bytes.AsSpan(start, length);
    }
}
