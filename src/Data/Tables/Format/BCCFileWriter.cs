using System.Security.Cryptography;

namespace Velmora.Data;

/// <summary>Creates the files of stored tables. <see cref="BCCFile"/> reads them.</summary>
public static class BCCFileWriter
{
    const int FlagSize = 1;
    const int SeedSize = 4;

    /// <summary>Returns the content of a file with the binary form and the CSV form of a table.</summary>
    public static byte[] Write(ReadOnlySpan<byte> bsv, ReadOnlySpan<byte> csv)
    {
        // The seed comes from the content: an unchanged table gives the same file again, so patches contain only tables
        // that have changed.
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
