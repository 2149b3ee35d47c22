using System.Buffers.Binary;

namespace Velmora.Data;

/// <summary>The start of a pack: seven numbers, of which all but the version are masked in the later layout.</summary>
readonly record struct FPKHeader(
    int Version,
    FPKOptionFlags Option,
    int TotalRawSize,
    int TotalBytes,
    int IndexPosition,
    int IndexCount,
    int ImplType
)
{
    public const int Size = 28;

    public bool IsMasked => Version > PackWriter.Plain;
    public int Mask => MaskOf(Version);

    public static FPKHeader Read(ReadOnlySpan<byte> bytes)
    {
        int version = BinaryPrimitives.ReadInt32LittleEndian(bytes);
        Span<int> rest = stackalloc int[6];
        for (int i = 0; i < rest.Length; i++)
            rest[i] = BinaryPrimitives.ReadInt32LittleEndian(bytes[(4 + 4 * i)..]) ^ MaskOf(version);
        return new(version, (FPKOptionFlags)rest[0], rest[1], rest[2], rest[3], rest[4], rest[5]);
    }

    public void Write(BinaryWriter writer)
    {
        writer.Write(Version);
        foreach (
            int number in (ReadOnlySpan<int>)
                [(int)Option, TotalRawSize, TotalBytes, IndexPosition, IndexCount, ImplType]
        )
            writer.Write(number ^ Mask);
    }

    static int MaskOf(int version) => version > PackWriter.Plain ? Scrambling.PackNumbers : 0;
}
