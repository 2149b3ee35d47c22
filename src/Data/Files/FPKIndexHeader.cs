using System.Buffers.Binary;
using System.Text;

namespace Velmora.Data;

/// <summary>
/// Where one entry lies in a pack. The plain layout has a field of fixed width for the path, the masked one just its
/// bytes.
/// </summary>
readonly record struct FPKIndexHeader(int DataPosition, int RawSize, int Bytes, string SubPath)
{
    public const int LongestPath = 128;
    public const int NumbersSize = 16;
    public const int LargestSize = NumbersSize + LongestPath;

    /// <summary>Takes one record off the start of the bytes.</summary>
    public static FPKIndexHeader Read(ref ReadOnlySpan<byte> index, in FPKHeader header)
    {
        Span<int> numbers = stackalloc int[4];
        var start = Take(ref index, NumbersSize);
        for (int i = 0; i < numbers.Length; i++)
            numbers[i] = BinaryPrimitives.ReadInt32LittleEndian(start[(4 * i)..]) ^ header.Mask;

        int length = numbers[3];
        if (length is < 0 or > LongestPath)
            throw new InvalidDataException($"A path of {length} bytes can't be in a pack.");
        Span<byte> path = stackalloc byte[length];
        Take(ref index, header.IsMasked ? length : LongestPath)[..length].CopyTo(path);
        if (header.IsMasked)
            MaskPath(path);
        return new(numbers[0], numbers[1], numbers[2], Encoding.UTF8.GetString(path));
    }

    public void Write(BinaryWriter writer, in FPKHeader header)
    {
        var path = Encoding.UTF8.GetBytes(SubPath);
        foreach (int number in (ReadOnlySpan<int>)[DataPosition, RawSize, Bytes, path.Length])
            writer.Write(number ^ header.Mask);
        if (header.IsMasked)
            MaskPath(path);
        else
            Array.Resize(ref path, LongestPath);
        writer.Write(path);
    }

    static void MaskPath(Span<byte> path)
    {
        byte mask = (byte)(path.Length * Scrambling.PathStart);
        foreach (ref byte letter in path)
        {
            letter ^= mask;
            mask += Scrambling.PathStep;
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
