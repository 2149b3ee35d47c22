using System.Net.Sockets;
using Velmora.Data.Packets;

namespace Velmora.Tests;

/// <summary>The other end of a connection, which says and hears single messages.</summary>
sealed class Friend(TcpClient client) : IDisposable
{
    static readonly BinaryPacketStructure structure = BinaryPacketStructure.Instance;

    FrameReader? reader;

    /// <summary>Another player, at the real server.</summary>
    public Friend(int port)
        : this(new TcpClient("127.0.0.1", port)) { }

    public void Say(PacketBodyBase message) => Say(structure.Write(message));

    public void Say(byte[] bytes) => client.GetStream().Write(bytes);

    /// <summary>The next message of this kind; others are passed over. Null once the server has hung up.</summary>
    public T? Hear<T>()
        where T : PacketBodyBase
    {
        reader ??= new(client.GetStream(), structure);
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(20));
        while (Next(patience.Token) is { } frame)
            if (structure.IdOf(frame) == PacketDefinitionAttribute.Of(typeof(T)))
                return structure.Read<T>(frame);
        return null;
    }

    public void Dispose() => client.Dispose();

    byte[]? Next(CancellationToken ended)
    {
        try
        {
            return reader!.Next(ended).AsTask().GetAwaiter().GetResult();
        }
        catch (IOException)
        {
            return null;
        }
    }
}
