using System.Buffers.Binary;

namespace Velmora.Data;

/// <summary>
/// The header of a pack: seven integers. In the masked layout, all of them except the version are XORed with a
/// constant.
/// </summary>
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

    public bool IsMasked => Version > PackWriter.PlainVersion;
    public int Mask => GetMask(Version);

    public static FPKHeader Read(ReadOnlySpan<byte> bytes)
    {
        int version = BinaryPrimitives.ReadInt32LittleEndian(bytes);
        Span<int> fields = stackalloc int[6];
        for (int i = 0; i < fields.Length; i++)
            fields[i] = BinaryPrimitives.ReadInt32LittleEndian(bytes[(4 + 4 * i)..]) ^ GetMask(version);
        return new(version, (FPKOptionFlags)fields[0], fields[1], fields[2], fields[3], fields[4], fields[5]);
    }

    public void Write(BinaryWriter writer)
    {
        writer.Write(Version);
        foreach (
            int field in (ReadOnlySpan<int>)[(int)Option, TotalRawSize, TotalBytes, IndexPosition, IndexCount, ImplType]
        )
            writer.Write(field ^ Mask);
    }

    static int GetMask(int version) => version > PackWriter.PlainVersion ? EncryptionConstants.PackFieldMask : 0;
}
