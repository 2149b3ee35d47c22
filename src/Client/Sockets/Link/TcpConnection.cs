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

    Line? line;

    public event Action? Connected;

    /// <summary>One whole frame.</summary>
    public event Action<byte[]>? DataReceived;

    /// <summary>It is over, with an error where there was one. Comes once for each attempt.</summary>
    public event Action<Exception?>? Closed;

    /// <summary>False when it is connected already, or about to be.</summary>
    public bool Connect(string host, ushort port)
    {
        if (line != null)
            return false;
        line = new();
        _ = Run(line, host, port);
        return true;
    }

    /// <summary>Sends the frame after those before it; nothing while there is no connection.</summary>
    public void Send(byte[] frame)
    {
        if (line is { IsOpen: true })
            line.Outgoing.Writer.TryWrite(frame);
    }

    public void Disconnect(Exception? error = null)
    {
        if (line is not { } ended)
            return;
        line = null;
        ended.End();
        Closed?.Invoke(error);
    }

    /// <summary>Asks the system whether the other side still answers, after a sleep for instance.</summary>
    public bool CheckConnectionState() =>
        line is { Client: { Connected: true } client }
        && client.Client.Poll(0, SelectMode.SelectWrite)
        && !client.Client.Poll(0, SelectMode.SelectError);

    async Task Run(Line line, string host, ushort port)
    {
        Exception? error = null;
        try
        {
            await line.Client.ConnectAsync(host, port, line.Ended).ConfigureAwait(false);
            line.Client.NoDelay = true; // small frames leave at once
            Tell(
                line,
                () =>
                {
                    line.IsOpen = true;
                    Connected?.Invoke();
                }
            );
            var stream = line.Client.GetStream();
            _ = Write(line, stream);
            var reader = new FrameReader(stream, structure);
            while (await reader.Next(line.Ended).ConfigureAwait(false) is { } frame)
                Tell(line, () => DataReceived?.Invoke(frame));
        }
        catch (Exception failed)
        {
            error = failed;
        }
        Tell(line, () => Disconnect(error));
    }

    static async Task Write(Line line, NetworkStream stream)
    {
        try
        {
            await foreach (var frame in line.Outgoing.Reader.ReadAllAsync(line.Ended).ConfigureAwait(false))
                await stream
                    .WriteAsync(frame, line.Ended)
                    .AsTask()
                    .WaitAsync(sendTimeout, line.Ended)
                    .ConfigureAwait(false);
        }
        catch
        {
            line.Client.Close(); // who reads hears of it, and tells
        }
    }

    void Tell(Line teller, Action action) =>
        MainThread.Post(() =>
        {
            if (line == teller)
                action();
        });

    /// <summary>One attempt, from its first step to its end.</summary>
    sealed class Line
    {
        readonly CancellationTokenSource ending = new();

        public TcpClient Client { get; } = new();
        public Channel<byte[]> Outgoing { get; } = Channel.CreateUnbounded<byte[]>(new() { SingleReader = true });
        public CancellationToken Ended => ending.Token;

        /// <summary>The main thread knows that it stands.</summary>
        public bool IsOpen { get; set; }

        public void End()
        {
            ending.Cancel();
            Client.Close();
        }
    }
}
