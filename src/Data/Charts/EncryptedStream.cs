/*
 * Derives both the keystream and the layout of the filler from the count of raw bytes, so nothing
 * in the file marks where a run lies. `Read` and `Write` ask `StartFiller` whether a run is due,
 * then pass bytes through `ReadRaw` or `WriteRaw` to `ApplyKeystream`, which advances the
 * keystream and `rawPosition` together. Filler uses up keystream like payload does. Both
 * directions share this state, so an instance must serve only one of them, from the first byte on.
 */
using Orrik.Foundation;

namespace Velmora.Data.Charts;

/// <summary>
/// Encrypts or decrypts the body of a chart file. The bytes are XORed with a keystream, and runs of unused filler bytes
/// are inserted between them.
/// </summary>
public sealed class EncryptedStream : Stream
{
    // These constants determine where the filler runs lie, so changing them makes existing files unreadable.
    const int FirstFillerPosition = 101;
    const int FillerModulus = 41;
    const int GapModulus = 997;

    /// <summary>
    /// Stays open when this stream is disposed, because `Dispose` is not overridden.
    /// </summary>
    readonly Stream rawStream;
    readonly XRSR keystream = new();
    readonly byte[] scratch = new byte[256];
    ulong currentWord;
    int byteIndex;
    long rawPosition; // raw bytes so far, including filler
    long nextFillerPosition = FirstFillerPosition;

    /// <summary>
    /// Reading needs the same keys in the same order as writing. The filler layout counts from 0
    /// here, wherever the raw stream stands.
    /// </summary>
    public EncryptedStream(Stream rawStream, ulong key1, ulong key2)
    {
        this.rawStream = rawStream;
        keystream.Initialize(key1, key2);
        keystream.Jump();
        currentWord = keystream.Next();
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
        int count = 0;
        while (count < buffer.Length)
        {
            // Runs can adjoin: one that ends at a multiple of 997 is followed directly by the
            // next, hence the loop. The bytes are read only to keep the keystream in step.
            while (StartFiller() is > 0 and var fillerLength)
                ReadRaw(scratch.AsSpan(0, fillerLength));
            var part = buffer.Slice(count, (int)Math.Min(buffer.Length - count, nextFillerPosition - rawPosition));
            int read = ReadRaw(part);
            count += read;
            // A short count means that the raw stream has ended.
            if (read < part.Length)
                break;
        }
        return count;
    }

    public override void Write(ReadOnlySpan<byte> buffer)
    {
        while (!buffer.IsEmpty)
        {
            while (StartFiller() is > 0 and var fillerLength)
            {
                var filler = scratch.AsSpan(0, fillerLength);
                // Otherwise bytes of an earlier chunk would end up in the filler.
                filler.Clear();
                WriteRaw(filler);
            }
            // The XOR works in place, so payload is copied to `scratch` first to leave the
            // caller's data unchanged.
            int length = (int)Math.Min(Math.Min(buffer.Length, scratch.Length), nextFillerPosition - rawPosition);
            buffer[..length].CopyTo(scratch);
            WriteRaw(scratch.AsSpan(0, length));
            buffer = buffer[length..];
        }
    }

    public override void Flush() => rawStream.Flush();

    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

    public override void SetLength(long value) => throw new NotSupportedException();

    /// <summary>
    /// Returns the length of the filler run that starts at the current position, and schedules the next one. Returns 0
    /// if payload follows.
    /// </summary>
    int StartFiller()
    {
        while (rawPosition == nextFillerPosition)
        {
            // At 101 the run has 101 % 41 = 19 bytes and ends at 120, so the next is due at 120 +
            // 120 % 997 = 240. A multiple of 41 gives an empty run, which is passed over.
            int length = (int)(nextFillerPosition % FillerModulus);
            long end = rawPosition + length;
            nextFillerPosition = end + end % GapModulus;
            if (length > 0)
                return length;
        }
        return 0;
    }

    int ReadRaw(Span<byte> bytes)
    {
        int read = rawStream.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false);
        ApplyKeystream(bytes[..read]);
        return read;
    }

    void WriteRaw(Span<byte> bytes)
    {
        ApplyKeystream(bytes);
        rawStream.Write(bytes);
    }

    void ApplyKeystream(Span<byte> bytes)
    {
        foreach (ref byte value in bytes)
        {
            // Uses the lowest byte of the word first. `byteIndex` survives between calls, so the
            // sizes of the chunks don't affect the result.
            value ^= (byte)(currentWord >> 8 * byteIndex);
            byteIndex++;
            if (byteIndex < 8)
                continue;
            currentWord = keystream.Next();
            byteIndex = 0;
        }
        rawPosition += bytes.Length;
    }
}
