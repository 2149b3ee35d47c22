using MessagePack;

namespace Velmora.Data.Packets;

/// <summary>Converts messages to the frames that are sent over a connection, and back.</summary>
public abstract class PacketStructure
{
    static readonly MessagePackSerializerOptions options = MessagePackSerializerOptions.Standard.WithSecurity(
        MessagePackSecurity.UntrustedData
    );

    /// <summary>Returns the length of the frame that starts here, or 0 if too few bytes have arrived to tell.</summary>
    /// <exception cref="InvalidDataException">The data does not start with a frame.</exception>
    public abstract int GetLength(ReadOnlySpan<byte> received);

    public abstract byte[] Write(PacketBodyBase body);

    /// <summary>Returns the ID of the message in a complete frame.</summary>
    public abstract int GetId(ReadOnlySpan<byte> frame);

    /// <summary>Reads the message in a frame.</summary>
    /// <exception cref="InvalidDataException">
    /// The frame contains a message of another type, or the message is damaged.
    /// </exception>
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
                ?? throw new InvalidDataException($"The message {type.Name} is null.");
        }
        catch (MessagePackSerializationException error)
        {
            throw new InvalidDataException($"The message {type.Name} is damaged.", error);
        }
    }

    /// <summary>Checks that a frame contains a message of this type.</summary>
    /// <exception cref="InvalidDataException">The frame contains a message of another type.</exception>
    protected void CheckId(ReadOnlySpan<byte> frame, Type type)
    {
        if (GetId(frame) != PacketDefinitionAttribute.GetId(type))
            throw new InvalidDataException(
                $"Invalid protocol id: the frame contains message {GetId(frame)}, not {type.Name}."
            );
    }
}
