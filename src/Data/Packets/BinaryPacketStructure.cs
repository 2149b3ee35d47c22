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
    public const int LongestFrame = ushort.MaxValue;

    const int LengthAt = 2;
    const int ChecksumAt = 4;
    const int IdAt = 11;
    const int Header = 12;
    const int Handle = 4;

    public static BinaryPacketStructure Instance { get; } = new();

    public override int LengthOf(ReadOnlySpan<byte> received)
    {
        if (received is [not 0xA1, ..] or [_, not 0xB2, ..])
            throw new InvalidDataException("These bytes are no frame.");
        if (received.Length < ChecksumAt)
            return 0;
        int length = BinaryPrimitives.ReadUInt16LittleEndian(received[LengthAt..]);
        return length >= Header ? length : throw new InvalidDataException($"A frame can't be {length} bytes long.");
    }

    public override byte[] Write(PacketBodyBase body)
    {
        var packed = Pack(body);
        int start = StartOf(body.GetType());
        var frame = new byte[start + packed.Length];
        if (frame.Length > LongestFrame)
            throw new InvalidOperationException($"{body.GetType().Name} is too long for a frame.");
        packed.CopyTo(frame, start);
        if (body is CompletionPacketBody question)
            BinaryPrimitives.WriteInt32LittleEndian(frame.AsSpan(Header), question.CompletionHandle);
        (frame[0], frame[1], frame[IdAt]) = (0xA1, 0xB2, PacketDefinitionAttribute.Of(body.GetType()));
        BinaryPrimitives.WriteUInt16LittleEndian(frame.AsSpan(LengthAt), (ushort)frame.Length);
        BinaryPrimitives.WriteUInt32LittleEndian(frame.AsSpan(ChecksumAt), Crc32.HashToUInt32(frame.AsSpan(Header)));
        return frame;
    }

    public override int IdOf(ReadOnlySpan<byte> frame) => frame[IdAt];

    /// <summary>Which question the frame answers.</summary>
    /// <exception cref="InvalidDataException">It has no handle.</exception>
    public static int HandleOf(ReadOnlySpan<byte> frame) =>
        BinaryPrimitives.TryReadInt32LittleEndian(frame[Header..], out int handle)
            ? handle
            : throw new InvalidDataException("An answer came without its question's handle.");

    // The checksum isn't compared: the connection itself keeps the bytes whole, and servers may leave it out.
    public override PacketBodyBase Read(ReadOnlyMemory<byte> frame, Type type)
    {
        CheckId(frame.Span, type);
        int start = StartOf(type);
        int handle = start > Header ? HandleOf(frame.Span) : 0;
        var body = Unpack(frame[start..], type);
        if (body is CompletionPacketBody answer)
            answer.CompletionHandle = handle;
        return body;
    }

    /// <summary>Where the MessagePack begins.</summary>
    static int StartOf(Type body) => body.IsSubclassOf(typeof(CompletionPacketBody)) ? Header + Handle : Header;
}
