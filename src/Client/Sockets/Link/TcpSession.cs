using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>
/// A permanent connection to a server. After it has been turned on, it connects, registers the player if the server
/// requires that, and reconnects after a connection loss with increasing delays. Only used on the main thread.
/// </summary>
public abstract partial class TcpSession
{
    const double HeartbeatSeconds = 60;

    /// <summary>
    /// The delays before each connection attempt, in seconds. The last one applies to all further attempts.
    /// </summary>
    static readonly double[] retryTimeTable = [0.01, 0.5, 3, 5, 5, 10, 10, 15, 15, 30, 60];

    readonly TcpConnection connection;
    readonly CompletionHandler completions;

    int attempts;
    int pauseCount;

    /// <summary>Whether the session is turned on.</summary>
    bool active;

    /// <summary>Whether to connect when the pause ends.</summary>
    bool reconnectPending;
    Routine? connectRoutine;
    Routine? heartbeatRoutine;
    byte[]? heartbeat;

    protected TcpSession(string sessionName, string host, ushort port, PacketStructure? structure = null)
    {
        SessionName = sessionName;
        Server = (host, port);
        Structure = structure ?? BinaryPacketStructure.Instance;
        connection = new(Structure);
        completions = new(Structure, body => Send(body));
        connection.Connected += OnConnected;
        connection.DataReceived += OnDataReceived;
        connection.Closed += OnClosed;
    }

    /// <summary>The states of a session.</summary>
    public enum NetStatus
    {
        DISCONNECTED,

        /// <summary>Waiting for the code that the server requires.</summary>
        AUTH,
        CONNECTING,

        /// <summary>Connected, but not yet accepted by the server.</summary>
        CONNECTED,

        /// <summary>Ready for use.</summary>
        REGISTERED,
    }

    public string SessionName { get; }

    /// <summary>The address of the server. Changes apply to the next connection attempt.</summary>
    public (string Host, ushort Port) Server { get; set; }

    public NetStatus Status { get; private set; }
    public bool Available => Status == NetStatus.REGISTERED;
    public PacketStructure Structure { get; }

    /// <summary>Whether to reconnect after a connection loss.</summary>
    public bool RetryConnect { get; init; }

    /// <summary>
    /// Called to request the code that the server requires. Has to call <see cref="OnAuthComplete"/> with the result.
    /// Null if the server accepts everyone.
    /// </summary>
    public Action? OnRequireExternalAuth { get; set; }

    /// <summary>Creates the message that sends the code to the server.</summary>
    public Func<AuthPacketBody>? OnMakeAuthPacket { get; set; }

    /// <summary>
    /// The type of the reply to <see cref="OnMakeAuthPacket"/>, a subclass of <see cref="AuthResultPacketBody"/>.
    /// </summary>
    public Type? AuthResultPacketType { get; set; }

    /// <summary>The code for the server, or 0 if there is none.</summary>
    public ulong AuthToken { get; private set; }

    /// <summary>
    /// Creates the message that is sent regularly to keep the connection open. Null if the server needs none.
    /// </summary>
    protected virtual PacketBodyBase? CreatePingPacket() => null;

    public void TurnOn()
    {
        if (active)
            return;
        active = true;
        ScheduleConnect();
    }

    public void TurnOff()
    {
        if (!active)
            return;
        active = reconnectPending = false;
        attempts = 0;
        Stop(ref connectRoutine);
        connection.Disconnect();
        // While the session waits for its code, there is no connection that could report its end.
        if (Status != NetStatus.DISCONNECTED)
            OnClosed(null);
        completions.FailAll();
    }

    /// <summary>
    /// Stops heartbeats and reconnection attempts, for example while a song is played. Each call needs a matching
    /// <see cref="Unpause"/>.
    /// </summary>
    public void Pause()
    {
        pauseCount++;
        if (pauseCount > 1)
            return;
        Stop(ref heartbeatRoutine);
        if (connectRoutine == null)
            return;
        Stop(ref connectRoutine);
        attempts = 0;
        reconnectPending = true;
    }

    public void Unpause()
    {
        pauseCount = Math.Max(0, pauseCount - 1);
        if (pauseCount > 0)
            return;
        if (active && !reconnectPending && Available)
        {
            if (connection.CheckConnectionState())
                StartHeartbeat();
            else
                connection.Disconnect();
        }
        if (active && reconnectPending)
            ScheduleConnect();
        reconnectPending = false;
    }

    /// <summary>
    /// Continues with the code for the server. 0 means that there is none; then it is requested again later.
    /// </summary>
    public void OnAuthComplete(ulong authToken)
    {
        if (!active)
            return;
        AuthToken = authToken;
        if (authToken == 0)
            completions.FailAll();
        ScheduleConnect();
    }

    /// <summary>Called when the server has accepted the player.</summary>
    protected virtual void OnRegistered() { }

    protected virtual void OnDisconnected() { }

    /// <summary>Called for each message of the server.</summary>
    protected abstract void OnServerMessage(int protocolId, byte[] frame);

    void ScheduleConnect()
    {
        if (pauseCount > 0)
        {
            reconnectPending = true;
            return;
        }
        Stop(ref connectRoutine);
        connectRoutine = Routine.Start(ConnectAfter(retryTimeTable[attempts]));
    }

    IEnumerator<object?> ConnectAfter(double seconds)
    {
        yield return Wait.RealSeconds(seconds);
        connectRoutine = null;
        attempts = Math.Min(attempts + 1, retryTimeTable.Length - 1);
        if (OnRequireExternalAuth != null && AuthToken == 0)
        {
            Status = NetStatus.AUTH;
            OnRequireExternalAuth();
        }
        else if (connection.Connect(Server.Host, Server.Port))
            Status = NetStatus.CONNECTING;
    }

    void OnConnected()
    {
        if (OnRequireExternalAuth == null)
        {
            Register();
            return;
        }
        Status = NetStatus.CONNECTED;
        completions.SendRequest(
            OnMakeAuthPacket!(),
            isReady: true,
            AuthResultPacketType!,
            reply =>
            {
                if (reply is AuthResultPacketBody { Result: AuthResultPacketBody.AuthResult.SUCCESS })
                    Register();
                else
                    connection.Disconnect(
                        new UnauthorizedAccessException("The server has rejected the player's code.")
                    );
            },
            failed: null
        );
    }

    void Register()
    {
        // Reset the delays only now, so that a server that rejects the code is not contacted again and again.
        Status = NetStatus.REGISTERED;
        attempts = 0;
        Debug.Log($"{SessionName}: Welcome");
        completions.SendPending();
        if (pauseCount == 0)
            StartHeartbeat();
        OnRegistered();
    }

    /// <summary>
    /// Handles a frame. If that fails, for example because the frame is invalid, ends the connection.
    /// </summary>
    void OnDataReceived(byte[] frame)
    {
        try
        {
            OnServerMessage(Structure.GetId(frame), frame);
        }
        catch (Exception error)
        {
            connection.Disconnect(error);
        }
    }

    void OnClosed(Exception? error)
    {
        if (error != null)
            Debug.LogWarning($"{SessionName}: OnError {error.Message}");
        else
            Debug.Log($"{SessionName}: OnDisconnected");
        Stop(ref heartbeatRoutine);
        Status = NetStatus.DISCONNECTED;
        AuthToken = 0;
        completions.FailAll();
        OnDisconnected();
        if (active && RetryConnect)
            ScheduleConnect();
        else
            active = false;
    }

    void StartHeartbeat()
    {
        if (heartbeat == null && CreatePingPacket() is { } ping)
            heartbeat = Structure.Write(ping);
        if (heartbeat == null)
            return;
        Stop(ref heartbeatRoutine);
        heartbeatRoutine = Routine.Start(SendHeartbeats());
    }

    IEnumerator<object?> SendHeartbeats()
    {
        while (true)
        {
            yield return Wait.RealSeconds(HeartbeatSeconds);
            connection.Send(heartbeat!);
        }
    }

    static void Stop(ref Routine? routine)
    {
        routine?.Stop();
        routine = null;
    }
}
