namespace Velmora.Data.Packets;

/// <summary>Takes one whole frame after another out of a stream, however its bytes arrive.</summary>
public sealed class FrameReader(
    Stream stream,
    PacketStructure structure,
    int maxFrameLength = BinaryPacketStructure.MaxFrameLength
)
{
    byte[] buffer = new byte[Math.Min(4096, maxFrameLength)];
    int start;
    int end;

    /// <summary>The next frame, null at the stream's end.</summary>
    /// <exception cref="InvalidDataException">What comes is no frame, or a longer one than allowed.</exception>
    public async ValueTask<byte[]?> ReadAsync(CancellationToken cancellationToken = default)
    {
        while (true)
        {
            int length = end > start ? structure.GetLength(buffer.AsSpan(start, end - start)) : 0;
            if (length > maxFrameLength)
                throw new InvalidDataException($"A frame of {length} bytes is too long.");
            if (length > 0 && length <= end - start)
            {
                start += length;
                return buffer[(start - length)..start];
            }
            ReserveSpace(length);
            int read = await stream.ReadAsync(buffer.AsMemory(end), cancellationToken);
            if (read == 0)
                return null;
            end += read;
        }
    }

    void ReserveSpace(int length)
    {
        var unread = buffer.AsSpan(start, end - start);
        var target = length > buffer.Length ? new byte[length] : buffer;
        unread.CopyTo(target);
        (buffer, start, end) = (target, 0, unread.Length);
    }
}
