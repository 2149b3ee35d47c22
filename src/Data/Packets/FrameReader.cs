namespace Velmora.Data.Packets;

/// <summary>Reads complete frames from a stream, no matter in which pieces their bytes arrive.</summary>
/// <param name="maxFrameLength">Longer frames are rejected.</param>
public sealed class FrameReader(
    Stream stream,
    PacketStructure structure,
    int maxFrameLength = BinaryPacketStructure.MaxFrameLength
)
{
    byte[] buffer = new byte[Math.Min(4096, maxFrameLength)];
    int start;
    int end;

    /// <summary>Returns the next frame, or null at the end of the stream.</summary>
    /// <exception cref="InvalidDataException">The data is not a frame, or the frame is longer than allowed.</exception>
    public async ValueTask<byte[]?> ReadAsync(CancellationToken cancellationToken = default)
    {
        while (true)
        {
            int length = end > start ? structure.GetLength(buffer.AsSpan(start, end - start)) : 0;
            if (length > maxFrameLength)
                throw new InvalidDataException($"The frame has {length} bytes. The maximum is {maxFrameLength}.");
            if (length > 0 && length <= end - start)
            {
                var frame = buffer[start..(start + length)];
                start += length;
                return frame;
            }
            ReserveSpace(length);
            int read = await stream.ReadAsync(buffer.AsMemory(end), cancellationToken);
            if (read == 0)
                return null;
            end += read;
        }
    }

    /// <summary>
    /// Moves the unread bytes to the start of the buffer, and enlarges it if a frame of this length does not fit.
    /// </summary>
    void ReserveSpace(int length)
    {
        var unread = buffer.AsSpan(start, end - start);
        var target = length > buffer.Length ? new byte[length] : buffer;
        unread.CopyTo(target);
        buffer = target;
        start = 0;
        end = unread.Length;
    }
}
