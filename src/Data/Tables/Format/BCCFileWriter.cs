using System.Security.Cryptography;

namespace Velmora.Data;

/// <summary>Writes stored tables.</summary>
public static class BCCFileWriter
{
    const int FirstCapacity = 1024, FlagSize = 1, SeedSize = 4;

    public static ArraySegment<byte> Write(ArraySegment<byte> bsv, ArraySegment<byte> csv)
    {
        // The same table always gives the same file, so that patches hold only what changed.
        var digest = MD5.HashData(bsv);
        uint seed = BufferStream.FetchU32(digest, 0) ^ BufferStream.FetchU32(digest, 4) ^ Scrambling.TableSeed;

        var stream = new BufferStream();
        stream.EnsureCapacity(FirstCapacity);
        stream.WriteU32(BCCFile.Signature);
        stream.WriteU32((uint)(bsv.Count + FlagSize) ^ Scrambling.TableLength);
        stream.WriteBool(false);
        stream.Write(bsv);
        stream.WriteU32((uint)(csv.Count + FlagSize + SeedSize) ^ Scrambling.TableLength);
        stream.WriteBool(true);
        stream.WriteU32(seed);
        int text = stream.Pointer;
        stream.Write(csv);
        TableMask.Apply(stream.Bytes.AsSpan(text..stream.Pointer), seed);
        return new(stream.Bytes, 0, stream.Length);
    }
}
