using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>
/// The servers that games stay connected with, each on a port of its own. What their clients say is heard one after
/// another, so that none of them needs locks.
/// </summary>
sealed class SocketServer : IDisposable
{
    const int FirstPort = 38275;
    const int LastPort = 38999;
    const int Step = 10;
    const int LongestFrame = 4096;

    static readonly TimeSpan patience = TimeSpan.FromHours(2);
    static readonly TimeSpan pause = TimeSpan.FromSeconds(1);

    readonly Lock turn = new();
    readonly CancellationTokenSource ended = new();
    readonly ILogger log;
    readonly TcpListener[] listeners;

    /// <param name="port">The first of the ports, which lie ten apart; 0 takes the first where all are free.</param>
    public SocketServer(GameServer server, int port)
    {
        (log, Clock) = (server.Log, server.Clock);
        AccessCodes chatCodes = new(Clock);
        AccessCodes lobbyCodes = new(Clock);
        Chat = new(this, server, chatCodes, lobbyCodes);
        Duels = new(this);
        Door[] doors = [new LoginDoor(server, chatCodes), Chat, new LobbyDoor(this, server, lobbyCodes, Duels), Duels];
        (Port, listeners) = Listen(port, doors.Length);
        foreach (var (listener, door) in listeners.Zip(doors))
            _ = Accept(listener, door);
    }

    public int Port { get; }
    public ChatDoor Chat { get; }
    public DuelDoor Duels { get; }
    public TimeProvider Clock { get; }

    /// <summary>Does it after a while, unless the server has ended by then.</summary>
    public async void Later(TimeSpan wait, Action action)
    {
        await Task.Yield(); // never inside whatever the caller holds
        try
        {
            await Task.Delay(wait, Clock, ended.Token);
            lock (turn)
                action();
        }
        catch (OperationCanceledException) { }
        catch (Exception error)
        {
            log.LogError(error, "The chat failed at something it had put off.");
        }
    }

    public void Dispose()
    {
        ended.Cancel();
        foreach (var listener in listeners)
            listener.Dispose();
    }

    static (int Port, TcpListener[] Listeners) Listen(int port, int count)
    {
        if (port != 0)
        {
            int last = IPEndPoint.MaxPort - (count - 1) * Step;
            if (port < 0 || port > last)
                throw new InvalidDataException(
                    $"The chat can't begin at port {port}. Choose a first port from 1 to {last} with '--ChatPort'."
                );
            return (
                port,
                TryListen(port, count)
                    ?? throw new AddressInUseException(
                        $"The chat needs the ports {string.Join(", ", PortsFrom(port, count))}, and one of them is in use. Choose another first port with '--ChatPort'."
                    )
            );
        }
        for (port = FirstPort; port <= LastPort; port++)
            if (TryListen(port, count) is { } listeners)
                return (port, listeners);
        throw new AddressInUseException("The chat finds no free ports. Choose the first one with '--ChatPort'.");
    }

    static TcpListener[]? TryListen(int port, int count)
    {
        var listeners = PortsFrom(port, count)
            .Select(static port => new TcpListener(IPAddress.Loopback, port))
            .ToArray();
        try
        {
            foreach (var listener in listeners)
                listener.Start();
            return listeners;
        }
        catch (SocketException)
        {
            foreach (var listener in listeners)
                listener.Dispose();
            return null;
        }
    }

    static IEnumerable<int> PortsFrom(int port, int count) => Enumerable.Range(0, count).Select(at => port + at * Step);

    async Task Accept(TcpListener listener, Door door)
    {
        while (!ended.IsCancellationRequested)
        {
            try
            {
                _ = Serve(await listener.AcceptTcpClientAsync(ended.Token), door);
            }
            catch (SocketException error)
            {
                log.LogWarning("A connection came to nothing: {Why}", error.Message);
                await Task.Delay(pause); // where there are too many, the next one fails at once
            }
            catch (Exception) when (ended.IsCancellationRequested) { }
        }
    }

    async Task Serve(TcpClient client, Door door)
    {
        await Task.Yield(); // or who talks without a pause keeps the door from the next one
        using var peer = new Peer(client);
        try
        {
            var reader = new FrameReader(client.GetStream(), BinaryPacketStructure.Instance, LongestFrame);
            while (true)
            {
                using var silence = CancellationTokenSource.CreateLinkedTokenSource(ended.Token);
                silence.CancelAfter(patience);
                if (await reader.Next(silence.Token) is not { } frame)
                    break;
                if (!door.Messages.TryGetValue(BinaryPacketStructure.Instance.IdOf(frame), out var type))
                {
                    if (peer.Guid == 0)
                        break; // nobody says that who wants to come in
                    continue;
                }
                var message = BinaryPacketStructure.Instance.Read(frame, type);
                lock (turn)
                    door.Hear(peer, message);
            }
        }
        catch (InvalidDataException error)
        {
            log.LogWarning("A connection was closed: {Why}", error.Message);
        }
        catch (Exception error) when (error is IOException or ObjectDisposedException or OperationCanceledException) { } // it has gone, or was silent
        catch (Exception error)
        {
            log.LogError(error, "The chat failed.");
        }
        lock (turn)
            door.Leave(peer);
    }
}
