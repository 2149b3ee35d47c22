using System.Net.Sockets;
using System.Threading.Channels;
using Orrik.Host;
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>
/// Exchanges frames with a server. Events are raised on the main thread, in order, and never for a connection that has
/// already been closed.
/// </summary>
public sealed class TcpConnection(PacketStructure structure)
{
    static readonly TimeSpan sendTimeout = TimeSpan.FromSeconds(5);

    Connection? current;

    public event Action? Connected;

    /// <summary>Raised for each complete frame.</summary>
    public event Action<byte[]>? DataReceived;

    /// <summary>
    /// Raised once for each connection attempt, when it has failed or the connection has ended. Contains the error, if
    /// there was one.
    /// </summary>
    public event Action<Exception?>? Closed;

    /// <summary>Starts to connect. Returns false if there is already a connection or an attempt.</summary>
    public bool Connect(string host, ushort port)
    {
        if (current != null)
            return false;
        current = new();
        _ = Run(current, host, port);
        return true;
    }

    /// <summary>Sends a frame after all previous ones. Does nothing if there is no connection.</summary>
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

    /// <summary>Returns whether the connection still exists, according to the operating system.</summary>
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
            // Send small frames immediately.
            connection.Client.NoDelay = true;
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
            // This ends the reader in Run, which then reports the end of the connection.
            connection.Client.Close();
        }
    }

    /// <summary>Runs an action on the main thread, unless the connection has been closed or replaced by then.</summary>
    void PostIfCurrent(Connection connection, Action action) =>
        MainThread.Post(() =>
        {
            if (current == connection)
                action();
        });

    /// <summary>One connection attempt and the resulting connection.</summary>
    sealed class Connection
    {
        readonly CancellationTokenSource cancellation = new();

        public TcpClient Client { get; } = new();
        public Channel<byte[]> Outgoing { get; } = Channel.CreateUnbounded<byte[]>(new() { SingleReader = true });
        public CancellationToken CancellationToken => cancellation.Token;

        /// <summary>Whether the main thread has been notified of the connection.</summary>
        public bool IsOpen { get; set; }

        public void Close()
        {
            cancellation.Cancel();
            Client.Close();
        }
    }
}
