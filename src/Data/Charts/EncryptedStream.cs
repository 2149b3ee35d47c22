using Orrik.Foundation;

namespace Velmora.Data.Charts;

/// <summary>
/// The scrambled part of a chart file, to read or to write: a keystream lies over it, and runs of filler between its
/// bytes.
/// </summary>
public sealed class EncryptedStream : Stream
{
    // Files depend on these. A run of filler always leads to a later one.
    const int FirstGap = 101;
    const int FillerModulus = 41;
    const int GapModulus = 997;

    readonly Stream rawStream;
    readonly XRSR keystream = new();
    readonly byte[] scratch = new byte[256];
    ulong word;
    int wordByte;
    long passed; // raw bytes, filler and all
    long nextGap = FirstGap;

    public EncryptedStream(Stream rawStream, ulong key1, ulong key2)
    {
        this.rawStream = rawStream;
        keystream.Initialize(key1, key2);
        keystream.Jump();
        word = keystream.Next();
    }

    public override bool CanRead => rawStream.CanRead;
    public override bool CanWrite => rawStream.CanWrite;
    public override bool CanSeek => false;
    public override long Length => rawStream.Length;
    public override long Position
    {
        get => rawStream.Position;
        set => throw new NotSupportedException();
    }

    public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));

    public override void Write(byte[] buffer, int offset, int count) => Write(buffer.AsSpan(offset, count));

    public override int Read(Span<byte> buffer)
    {
        int done = 0;
        while (done < buffer.Length)
        {
            while (NextFiller() is > 0 and var length)
                Take(scratch.AsSpan(0, length));
            var run = buffer.Slice(done, (int)Math.Min(buffer.Length - done, nextGap - passed));
            int taken = Take(run);
            done += taken;
            if (taken < run.Length)
                break;
        }
        return done;
    }

    public override void Write(ReadOnlySpan<byte> buffer)
    {
        while (!buffer.IsEmpty)
        {
            while (NextFiller() is > 0 and var length)
            {
                scratch.AsSpan(0, length).Clear();
                Give(scratch.AsSpan(0, length));
            }
            int run = (int)Math.Min(Math.Min(buffer.Length, scratch.Length), nextGap - passed);
            buffer[..run].CopyTo(scratch);
            Give(scratch.AsSpan(0, run));
            buffer = buffer[run..];
        }
    }

    public override void Flush() => rawStream.Flush();

    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

    public override void SetLength(long value) => throw new NotSupportedException();

    /// <summary>The length of the filler that begins here; 0 when payload does.</summary>
    int NextFiller()
    {
        while (passed == nextGap)
        {
            int length = (int)(nextGap % FillerModulus);
            long end = passed + length;
            nextGap = end + end % GapModulus;
            if (length > 0)
                return length;
        }
        return 0;
    }

    int Take(Span<byte> bytes)
    {
        int taken = rawStream.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false);
        Mask(bytes[..taken]);
        return taken;
    }

    void Give(Span<byte> bytes)
    {
        Mask(bytes);
        rawStream.Write(bytes);
    }

    void Mask(Span<byte> bytes)
    {
        foreach (ref byte value in bytes)
        {
            value ^= (byte)(word >> 8 * wordByte);
            if (++wordByte < 8)
                continue;
            word = keystream.Next();
            wordByte = 0;
        }
        passed += bytes.Length;
    }
}
