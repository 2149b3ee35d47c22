using System.Net.Sockets;
using System.Threading.Channels;
using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>A game at the other end of a connection.</summary>
sealed class Peer : IDisposable
{
    const int MaxQueuedMessages = 1000;

    readonly TcpClient client;
    readonly Channel<byte[]> outgoing = Channel.CreateBounded<byte[]>(
        new BoundedChannelOptions(MaxQueuedMessages) { SingleReader = true }
    );

    public Peer(TcpClient client)
    {
        this.client = client;
        client.NoDelay = true;
        _ = SendQueuedMessages();
    }

    /// <summary>The account that has shown its code; 0 before that.</summary>
    public int Guid { get; set; }
    public string Name { get; set; } = "";

    /// <summary>Who has long stopped listening is left.</summary>
    public void Send(PacketBodyBase message)
    {
        if (!outgoing.Writer.TryWrite(BinaryPacketStructure.Instance.Write(message)) && outgoing.Writer.TryComplete())
            client.Dispose();
    }

    public void Reply(CompletionPacketBody request, CompletionPacketBody reply)
    {
        reply.CompletionHandle = request.CompletionHandle;
        Send(reply);
    }

    /// <summary>Ends the connection once all is said.</summary>
    public void Close() => outgoing.Writer.TryComplete();

    public void Dispose()
    {
        Close();
        client.Dispose();
    }

    async Task SendQueuedMessages()
    {
        try
        {
            await foreach (var frame in outgoing.Reader.ReadAllAsync())
                await client.GetStream().WriteAsync(frame);
        }
        catch (Exception error) when (error is IOException or InvalidOperationException) { } // whoever reads sees that it has gone
        client.Dispose();
    }
}
