using System.Net.Sockets;
using Velmora.Data.Packets;

namespace Velmora.Tests;

/// <summary>The other end of a connection, which sends and receives single messages.</summary>
sealed class TestPeer(TcpClient client) : IDisposable
{
    static readonly BinaryPacketStructure structure = BinaryPacketStructure.Instance;

    FrameReader? reader;

    /// <summary>Connects to the real server as another player.</summary>
    public TestPeer(int port)
        : this(new TcpClient("127.0.0.1", port)) { }

    public void Send(PacketBodyBase message) => Send(structure.Write(message));

    public void Send(byte[] bytes) => client.GetStream().Write(bytes);

    /// <summary>
    /// Returns the next message of a type and skips others. Returns null when the connection has ended.
    /// </summary>
    public T? Receive<T>()
        where T : PacketBodyBase
    {
        reader ??= new(client.GetStream(), structure);
        using var timeout = new CancellationTokenSource(TimeSpan.FromSeconds(20));
        while (ReadFrame(timeout.Token) is { } frame)
            if (structure.GetId(frame) == PacketDefinitionAttribute.GetId(typeof(T)))
                return structure.Read<T>(frame);
        return null;
    }

    public void Dispose() => client.Dispose();

    byte[]? ReadFrame(CancellationToken cancellationToken)
    {
        try
        {
            return reader!.ReadAsync(cancellationToken).AsTask().GetAwaiter().GetResult();
        }
        catch (IOException)
        {
            return null;
        }
    }
}
