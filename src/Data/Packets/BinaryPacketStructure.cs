using System.Buffers.Binary;
using System.IO.Hashing;

namespace Velmora.Data.Packets;

/// <summary>
/// A frame is A1 B2, its whole length (2 bytes), the CRC-32 of all from byte 12 on (4), a sequence (2) and a level (1)
/// that are always 0, the message's number (1), for questions and answers their handle (4), then the message as
/// MessagePack. Numbers are little-endian.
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
            throw new InvalidDataException("These bytes are no frame.");
        if (received.Length < ChecksumOffset)
            return 0;
        int length = BinaryPrimitives.ReadUInt16LittleEndian(received[LengthOffset..]);
        return length >= HeaderSize ? length : throw new InvalidDataException($"A frame can't be {length} bytes long.");
    }

    public override byte[] Write(PacketBodyBase body)
    {
        var content = Serialize(body);
        int contentOffset = GetContentOffset(body.GetType());
        var frame = new byte[contentOffset + content.Length];
        if (frame.Length > MaxFrameLength)
            throw new InvalidOperationException($"{body.GetType().Name} is too long for a frame.");
        content.CopyTo(frame, contentOffset);
        if (body is CompletionPacketBody request)
            BinaryPrimitives.WriteInt32LittleEndian(frame.AsSpan(HeaderSize), request.CompletionHandle);
        (frame[0], frame[1], frame[IdOffset]) = (0xA1, 0xB2, PacketDefinitionAttribute.GetId(body.GetType()));
        BinaryPrimitives.WriteUInt16LittleEndian(frame.AsSpan(LengthOffset), (ushort)frame.Length);
        BinaryPrimitives.WriteUInt32LittleEndian(
            frame.AsSpan(ChecksumOffset),
            Crc32.HashToUInt32(frame.AsSpan(HeaderSize))
        );
        return frame;
    }

    public override int GetId(ReadOnlySpan<byte> frame) => frame[IdOffset];

    /// <summary>Which question the frame answers.</summary>
    /// <exception cref="InvalidDataException">It has no handle.</exception>
    public static int GetHandle(ReadOnlySpan<byte> frame) =>
        BinaryPrimitives.TryReadInt32LittleEndian(frame[HeaderSize..], out int handle)
            ? handle
            : throw new InvalidDataException("An answer came without its question's handle.");

    // The checksum isn't compared: the connection itself keeps the bytes whole, and servers may leave it out.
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

    /// <summary>Where the MessagePack begins.</summary>
    static int GetContentOffset(Type body) =>
        body.IsSubclassOf(typeof(CompletionPacketBody)) ? HeaderSize + HandleSize : HeaderSize;
}
