using System.Net.Sockets;
using System.Threading.Channels;
using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>A connected game. Messages to it are queued, so that sending never blocks.</summary>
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

    /// <summary>The player's account ID, or 0 until the game has registered.</summary>
    public int Guid { get; set; }
    public string Name { get; set; } = "";

    /// <summary>
    /// Queues a message. If too many messages are waiting because the game doesn't read them, closes the connection.
    /// </summary>
    public void Send(PacketBodyBase message)
    {
        if (outgoing.Writer.TryWrite(BinaryPacketStructure.Instance.Write(message)))
            return;
        // The queue is full or already completed. In the latter case, the queued messages are still being sent.
        bool wasFull = outgoing.Writer.TryComplete();
        if (wasFull)
            client.Dispose();
    }

    /// <summary>Sends the reply to a request.</summary>
    public void Reply(CompletionPacketBody request, CompletionPacketBody reply)
    {
        reply.CompletionHandle = request.CompletionHandle;
        Send(reply);
    }

    /// <summary>Closes the connection after all queued messages have been sent.</summary>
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
        // The connection has ended. The task that reads from it notices this and handles it.
        catch (Exception error) when (error is IOException or InvalidOperationException) { }
        client.Dispose();
    }
}
