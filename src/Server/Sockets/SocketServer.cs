using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>
/// Runs the servers to which games stay connected, each on its own port. Their messages are handled one at a time, so
/// the endpoints need no locks of their own.
/// </summary>
sealed class SocketServer : IDisposable
{
    const int FirstPort = 38275;
    const int LastPort = 38999;
    const int PortDistance = 10;
    const int MaxFrameLength = 4096;

    static readonly TimeSpan idleTimeout = TimeSpan.FromHours(2);
    static readonly TimeSpan retryDelay = TimeSpan.FromSeconds(1);

    readonly Lock handlerLock = new();
    readonly CancellationTokenSource shutdown = new();
    readonly ILogger log;
    readonly TcpListener[] listeners;

    /// <param name="port">First of the ports, which are ten apart. 0 uses the first ones that are all free.</param>
    public SocketServer(GameServer server, int port)
    {
        log = server.Log;
        Clock = server.Clock;
        AccessCodes chatCodes = new(Clock);
        AccessCodes lobbyCodes = new(Clock);
        Chat = new(this, server, chatCodes, lobbyCodes);
        Duels = new(this);
        SocketEndpoint[] endpoints =
        [
            new LoginEndpoint(server, chatCodes),
            Chat,
            new LobbyEndpoint(this, server, lobbyCodes, Duels),
            Duels,
        ];
        (Port, listeners) = Listen(port, endpoints.Length);
        foreach (var (listener, endpoint) in listeners.Zip(endpoints))
            _ = AcceptConnections(listener, endpoint);
    }

    public int Port { get; }
    public ChatEndpoint Chat { get; }
    public DuelEndpoint Duels { get; }
    public TimeProvider Clock { get; }

    /// <summary>Runs an action as soon as no message is being handled, outside the locks of the caller.</summary>
    public void Post(Action action) => Schedule(TimeSpan.Zero, action);

    /// <summary>
    /// Runs an action after a delay, unless the server has ended by then. Like messages, actions run one at a time.
    /// </summary>
    public async void Schedule(TimeSpan delay, Action action)
    {
        await Task.Yield(); // Without a delay, the action would otherwise run inside the locks of the caller.
        try
        {
            await Task.Delay(delay, Clock, shutdown.Token);
            lock (handlerLock)
                action();
        }
        catch (OperationCanceledException) { }
        catch (Exception error)
        {
            log.LogError(error, "A delayed action of the chat failed.");
        }
    }

    public void Dispose()
    {
        shutdown.Cancel();
        foreach (var listener in listeners)
            listener.Dispose();
    }

    static (int Port, TcpListener[] Listeners) Listen(int port, int count)
    {
        if (port != 0)
        {
            int lastPossiblePort = IPEndPoint.MaxPort - (count - 1) * PortDistance;
            if (port < 0 || port > lastPossiblePort)
                throw new InvalidDataException(
                    $"The chat can't begin at port {port}. Choose a first port from 1 to {lastPossiblePort} with '--ChatPort'."
                );
            var startedListeners =
                TryListen(port, count)
                ?? throw new AddressInUseException(
                    $"The chat needs the ports {string.Join(", ", GetPorts(port, count))}, and one of them is in use. Choose another first port with '--ChatPort'."
                );
            return (port, startedListeners);
        }
        for (port = FirstPort; port <= LastPort; port++)
            if (TryListen(port, count) is { } startedListeners)
                return (port, startedListeners);
        throw new AddressInUseException("The chat finds no free ports. Choose the first one with '--ChatPort'.");
    }

    /// <summary>Listens on all ports, or returns null if one of them is not available.</summary>
    static TcpListener[]? TryListen(int port, int count)
    {
        var newListeners = GetPorts(port, count)
            .Select(static eachPort => new TcpListener(IPAddress.Loopback, eachPort))
            .ToArray();
        try
        {
            foreach (var listener in newListeners)
                listener.Start();
            return newListeners;
        }
        catch (SocketException)
        {
            foreach (var listener in newListeners)
                listener.Dispose();
            return null;
        }
    }

    static IEnumerable<int> GetPorts(int port, int count) =>
        Enumerable.Range(0, count).Select(index => port + index * PortDistance);

    async Task AcceptConnections(TcpListener listener, SocketEndpoint endpoint)
    {
        while (!shutdown.IsCancellationRequested)
        {
            try
            {
                _ = HandleConnection(await listener.AcceptTcpClientAsync(shutdown.Token), endpoint);
            }
            catch (SocketException error)
            {
                log.LogWarning("A connection could not be accepted: {Reason}", error.Message);
                await Task.Delay(retryDelay); // If there are too many connections, the next attempt fails immediately.
            }
            catch (Exception) when (shutdown.IsCancellationRequested) { }
        }
    }

    async Task HandleConnection(TcpClient client, SocketEndpoint endpoint)
    {
        await Task.Yield(); // Otherwise a client that sends without a pause would block new connections.
        using var peer = new Peer(client);
        try
        {
            var reader = new FrameReader(client.GetStream(), BinaryPacketStructure.Instance, MaxFrameLength);
            while (true)
            {
                using var timeout = CancellationTokenSource.CreateLinkedTokenSource(shutdown.Token);
                timeout.CancelAfter(idleTimeout);
                if (await reader.ReadAsync(timeout.Token) is not { } frame)
                    break;
                if (!endpoint.Messages.TryGetValue(BinaryPacketStructure.Instance.GetId(frame), out var type))
                {
                    if (peer.Guid == 0)
                        break; // A game begins with a known message, so this is another program.
                    continue;
                }
                var message = BinaryPacketStructure.Instance.Read(frame, type);
                lock (handlerLock)
                    endpoint.HandleMessage(peer, message);
            }
        }
        catch (InvalidDataException error)
        {
            log.LogWarning("A connection was closed because of an invalid message: {Reason}", error.Message);
        }
        // The game has disconnected, or has been silent for too long.
        catch (Exception error) when (error is IOException or ObjectDisposedException or OperationCanceledException) { }
        catch (Exception error)
        {
            log.LogError(error, "A connection was closed because handling its message failed.");
        }
        lock (handlerLock)
            endpoint.OnDisconnected(peer);
    }
}
