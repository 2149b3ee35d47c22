namespace Velmora.Data.Packets;

/// <summary>How messages stand on a connection.</summary>
public abstract class PacketStructure
{
    /// <summary>Bytes of the frame that begins here, 0 while too few have come to tell.</summary>
    /// <exception cref="InvalidDataException">No frame begins here.</exception>
    public abstract int LengthOf(ReadOnlySpan<byte> received);

    public abstract byte[] Write(PacketBodyBase body);

    /// <summary>The number of the message in a whole frame.</summary>
    public abstract int IdOf(ReadOnlySpan<byte> frame);

    /// <exception cref="InvalidDataException">The frame holds another message, or none that can be read.</exception>
    public abstract PacketBodyBase Read(ReadOnlyMemory<byte> frame, Type type);
    public T Read<T>(ReadOnlyMemory<byte> frame) where T : PacketBodyBase => (T)Read(frame, typeof(T));
}
