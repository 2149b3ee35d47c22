using System.Buffers.Binary;
using System.IO.Hashing;

namespace Velmora.Data.Packets;

/// <summary>
/// The frame format of all connections: the bytes A1 B2, the length of the whole frame (2 bytes), the CRC-32 of
/// everything from byte 12 on (4), a sequence number (2) and a level (1) that are always 0, the message ID (1), the
/// completion handle (4; only in requests and replies), and the message as MessagePack. Integers are little-endian.
/// </summary>
public sealed class BinaryPacketStructure : PacketStructure
{
    public const int MaxFrameLength = ushort.MaxValue;

    const int LengthOffset = 2;
    const int ChecksumOffset = 4;
    const int IdOffset = 11;
    const int HeaderSize = 12;
    const int HandleSize = 4;

    public static BinaryPacketStructure Instance { get; } = new();

    public override int GetLength(ReadOnlySpan<byte> received)
    {
        if (received is [not 0xA1, ..] or [_, not 0xB2, ..])
            throw new InvalidDataException("The data does not start with A1 B2, as each frame does.");
        if (received.Length < ChecksumOffset)
            return 0;
        int length = BinaryPrimitives.ReadUInt16LittleEndian(received[LengthOffset..]);
        return length >= HeaderSize
            ? length
            : throw new InvalidDataException($"The frame has an invalid length of {length} bytes.");
    }

    public override byte[] Write(PacketBodyBase body)
    {
        var content = Serialize(body);
        int contentOffset = GetContentOffset(body.GetType());
        var frame = new byte[contentOffset + content.Length];
        if (frame.Length > MaxFrameLength)
            throw new InvalidOperationException(
                $"{body.GetType().Name} is too long: {frame.Length} bytes instead of at most {MaxFrameLength}."
            );
        content.CopyTo(frame, contentOffset);
        if (body is CompletionPacketBody request)
            BinaryPrimitives.WriteInt32LittleEndian(frame.AsSpan(HeaderSize), request.CompletionHandle);
        frame[0] = 0xA1;
        frame[1] = 0xB2;
        frame[IdOffset] = PacketDefinitionAttribute.GetId(body.GetType());
        BinaryPrimitives.WriteUInt16LittleEndian(frame.AsSpan(LengthOffset), (ushort)frame.Length);
        BinaryPrimitives.WriteUInt32LittleEndian(
            frame.AsSpan(ChecksumOffset),
            Crc32.HashToUInt32(frame.AsSpan(HeaderSize))
        );
        return frame;
    }

    public override int GetId(ReadOnlySpan<byte> frame) => frame[IdOffset];

    /// <summary>Returns the handle of the request that the frame replies to.</summary>
    /// <exception cref="InvalidDataException">The frame is too short to contain a handle.</exception>
    public static int GetHandle(ReadOnlySpan<byte> frame) =>
        BinaryPrimitives.TryReadInt32LittleEndian(frame[HeaderSize..], out int handle)
            ? handle
            : throw new InvalidDataException("The reply does not contain the handle of its request.");

    // The checksum is not verified: TCP already protects the data, and servers may leave the checksum out.
    public override PacketBodyBase Read(ReadOnlyMemory<byte> frame, Type type)
    {
        CheckId(frame.Span, type);
        int contentOffset = GetContentOffset(type);
        int handle = contentOffset > HeaderSize ? GetHandle(frame.Span) : 0;
        var body = Deserialize(frame[contentOffset..], type);
        if (body is CompletionPacketBody reply)
            reply.CompletionHandle = handle;
        return body;
    }

    /// <summary>Returns the offset of the MessagePack data in a frame.</summary>
    static int GetContentOffset(Type body) =>
        body.IsSubclassOf(typeof(CompletionPacketBody)) ? HeaderSize + HandleSize : HeaderSize;
}
