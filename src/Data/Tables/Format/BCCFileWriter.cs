using System.Security.Cryptography;

namespace Velmora.Data;

/// <summary>Writes stored tables.</summary>
public static class BCCFileWriter
{
    const int FlagSize = 1;
    const int SeedSize = 4;

    public static byte[] Write(ReadOnlySpan<byte> bsv, ReadOnlySpan<byte> csv)
    {
        // The same table always gives the same file, so that patches hold only what changed.
        var digest = MD5.HashData(bsv);
        uint seed =
            BufferStream.FetchU32(digest, 0) ^ BufferStream.FetchU32(digest, 4) ^ EncryptionConstants.TableSeedMask;

        var stream = new BufferStream();
        stream.EnsureCapacity(1024);
        stream.WriteU32(BCCFile.Signature);
        stream.WriteU32((uint)(bsv.Length + FlagSize) ^ EncryptionConstants.TableLengthMask);
        stream.WriteBool(false);
        stream.Write(bsv);
        stream.WriteU32((uint)(csv.Length + FlagSize + SeedSize) ^ EncryptionConstants.TableLengthMask);
        stream.WriteBool(true);
        stream.WriteU32(seed);
        int textStart = stream.Pointer;
        stream.Write(csv);
        TableMask.Apply(stream.Bytes.AsSpan(textStart..stream.Pointer), seed);
        return stream.Bytes[..stream.Length];
    }
}
