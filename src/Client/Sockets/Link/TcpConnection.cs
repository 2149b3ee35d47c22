using System.Net.Sockets;
using System.Threading.Channels;
using Orrik.Host;
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>
/// Carries frames to and from one server. What it tells comes on the main thread, in order; what comes too late for
/// this attempt says nothing.
/// </summary>
public sealed class TcpConnection(PacketStructure structure)
{
    static readonly TimeSpan sendTimeout = TimeSpan.FromSeconds(5);

    Connection? current;

    public event Action? Connected;

    /// <summary>One whole frame.</summary>
    public event Action<byte[]>? DataReceived;

    /// <summary>It is over, with an error where there was one. Comes once for each attempt.</summary>
    public event Action<Exception?>? Closed;

    /// <summary>False when it is connected already, or about to be.</summary>
    public bool Connect(string host, ushort port)
    {
        if (current != null)
            return false;
        current = new();
        _ = Run(current, host, port);
        return true;
    }

    /// <summary>Sends the frame after those before it; nothing while there is no connection.</summary>
    public void Send(byte[] frame)
    {
        if (current is { IsOpen: true })
            current.Outgoing.Writer.TryWrite(frame);
    }

    public void Disconnect(Exception? error = null)
    {
        if (current is not { } closed)
            return;
        current = null;
        closed.Close();
        Closed?.Invoke(error);
    }

    /// <summary>Asks the system whether the other side still answers, after a sleep for instance.</summary>
    public bool CheckConnectionState() =>
        current is { Client: { Connected: true } client }
        && client.Client.Poll(0, SelectMode.SelectWrite)
        && !client.Client.Poll(0, SelectMode.SelectError);

    async Task Run(Connection connection, string host, ushort port)
    {
        Exception? error = null;
        try
        {
            await connection.Client.ConnectAsync(host, port, connection.CancellationToken).ConfigureAwait(false);
            connection.Client.NoDelay = true; // small frames leave at once
            PostIfCurrent(
                connection,
                () =>
                {
                    connection.IsOpen = true;
                    Connected?.Invoke();
                }
            );
            var stream = connection.Client.GetStream();
            _ = Write(connection, stream);
            var reader = new FrameReader(stream, structure);
            while (await reader.ReadAsync(connection.CancellationToken).ConfigureAwait(false) is { } frame)
                PostIfCurrent(connection, () => DataReceived?.Invoke(frame));
        }
        catch (Exception failed)
        {
            error = failed;
        }
        PostIfCurrent(connection, () => Disconnect(error));
    }

    static async Task Write(Connection connection, NetworkStream stream)
    {
        try
        {
            await foreach (
                var frame in connection.Outgoing.Reader.ReadAllAsync(connection.CancellationToken).ConfigureAwait(false)
            )
                await stream
                    .WriteAsync(frame, connection.CancellationToken)
                    .AsTask()
                    .WaitAsync(sendTimeout, connection.CancellationToken)
                    .ConfigureAwait(false);
        }
        catch
        {
            connection.Client.Close(); // who reads hears of it, and tells
        }
    }

    void PostIfCurrent(Connection connection, Action action) =>
        MainThread.Post(() =>
        {
            if (current == connection)
                action();
        });

    /// <summary>One attempt, from its first step to its end.</summary>
    sealed class Connection
    {
        readonly CancellationTokenSource cancellation = new();

        public TcpClient Client { get; } = new();
        public Channel<byte[]> Outgoing { get; } = Channel.CreateUnbounded<byte[]>(new() { SingleReader = true });
        public CancellationToken CancellationToken => cancellation.Token;

        /// <summary>The main thread knows that it stands.</summary>
        public bool IsOpen { get; set; }

        public void Close()
        {
            cancellation.Cancel();
            Client.Close();
        }
    }
}
