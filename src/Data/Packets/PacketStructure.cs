using MessagePack;

namespace Velmora.Data.Packets;

/// <summary>How messages stand on a connection.</summary>
public abstract class PacketStructure
{
    static readonly MessagePackSerializerOptions options = MessagePackSerializerOptions.Standard.WithSecurity(
        MessagePackSecurity.UntrustedData
    );

    /// <summary>Bytes of the frame that begins here, 0 while too few have come to tell.</summary>
    /// <exception cref="InvalidDataException">No frame begins here.</exception>
    public abstract int GetLength(ReadOnlySpan<byte> received);

    public abstract byte[] Write(PacketBodyBase body);

    /// <summary>The number of the message in a whole frame.</summary>
    public abstract int GetId(ReadOnlySpan<byte> frame);

    /// <exception cref="InvalidDataException">The frame holds another message, or none that can be read.</exception>
    public abstract PacketBodyBase Read(ReadOnlyMemory<byte> frame, Type type);

    public T Read<T>(ReadOnlyMemory<byte> frame)
        where T : PacketBodyBase => (T)Read(frame, typeof(T));

    public static byte[] Serialize(PacketBodyBase body) =>
        MessagePackSerializer.Serialize(body.GetType(), body, options);

    protected static PacketBodyBase Deserialize(ReadOnlyMemory<byte> data, Type type)
    {
        try
        {
            return (PacketBodyBase?)MessagePackSerializer.Deserialize(type, data, options)
                ?? throw new InvalidDataException($"{type.Name} is empty.");
        }
        catch (MessagePackSerializationException error)
        {
            throw new InvalidDataException($"{type.Name} can't be read.", error);
        }
    }

    /// <exception cref="InvalidDataException">The frame holds another message.</exception>
    protected void CheckId(ReadOnlySpan<byte> frame, Type type)
    {
        if (GetId(frame) != PacketDefinitionAttribute.GetId(type))
            throw new InvalidDataException($"Invalid protocol id: {type.Name} isn't number {GetId(frame)}.");
    }
}
