namespace Velmora.Data.Packets;

/// <summary>Takes one whole frame after another out of a stream, however its bytes arrive.</summary>
public sealed class FrameReader(
    Stream stream,
    PacketStructure structure,
    int longest = BinaryPacketStructure.LongestFrame
)
{
    byte[] buffer = new byte[Math.Min(4096, longest)];
    int start;
    int end;

    /// <summary>The next frame, null at the stream's end.</summary>
    /// <exception cref="InvalidDataException">What comes is no frame, or a longer one than allowed.</exception>
    public async ValueTask<byte[]?> Next(CancellationToken ended = default)
    {
        while (true)
        {
            int length = end > start ? structure.LengthOf(buffer.AsSpan(start, end - start)) : 0;
            if (length > longest)
                throw new InvalidDataException($"A frame of {length} bytes is too long.");
            if (length > 0 && length <= end - start)
            {
                start += length;
                return buffer[(start - length)..start];
            }
            MakeRoom(length);
            int read = await stream.ReadAsync(buffer.AsMemory(end), ended);
            if (read == 0)
                return null;
            end += read;
        }
    }

    void MakeRoom(int length)
    {
        var rest = buffer.AsSpan(start, end - start);
        var room = length > buffer.Length ? new byte[length] : buffer;
        rest.CopyTo(room);
        (buffer, start, end) = (room, 0, rest.Length);
    }
}
