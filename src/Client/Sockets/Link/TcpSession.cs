using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>
/// A lasting connection with one server. It connects when it is turned on, proves who plays where the server asks for
/// that, and comes back after a loss, ever more slowly. All of it runs on the main thread.
/// </summary>
public abstract partial class TcpSession
{
    const double HeartbeatSeconds = 60;

    static readonly double[] retryTimeTable = [0.01, 0.5, 3, 5, 5, 10, 10, 15, 15, 30, 60];

    readonly TcpConnection connection;
    readonly CompletionHandler completions;

    int attempts;
    int pauseCount;
    bool active;
    bool reconnectPending;
    Routine? connectRoutine;
    Routine? heartbeatRoutine;
    byte[]? heartbeat;

    protected TcpSession(string sessionName, string host, ushort port, PacketStructure? structure = null)
    {
        (SessionName, Server, Structure) = (sessionName, (host, port), structure ?? BinaryPacketStructure.Instance);
        connection = new(Structure);
        completions = new(Structure, body => Send(body));
        connection.Connected += OnConnected;
        connection.DataReceived += OnDataReceived;
        connection.Closed += OnClosed;
    }

    /// <summary>
    /// AUTH waits for a code from elsewhere, CONNECTED for the server's welcome. REGISTERED is usable.
    /// </summary>
    public enum NetStatus
    {
        DISCONNECTED,
        AUTH,
        CONNECTING,
        CONNECTED,
        REGISTERED,
    }

    public string SessionName { get; }

    /// <summary>Where it connects, from the next attempt on.</summary>
    public (string Host, ushort Port) Server { get; set; }

    public NetStatus Status { get; private set; }
    public bool Available => Status == NetStatus.REGISTERED;
    public PacketStructure Structure { get; }

    /// <summary>Comes back after a loss.</summary>
    public bool RetryConnect { get; init; }

    /// <summary>
    /// Gets the code that opens this server, and answers with <see cref="OnAuthComplete"/>. Servers without one let
    /// everybody in.
    /// </summary>
    public Action? OnRequireExternalAuth { get; set; }

    /// <summary>Shows the server the code.</summary>
    public Func<AuthPacketBody>? OnMakeAuthPacket { get; set; }

    /// <summary>The server's answer to that, an <see cref="AuthResultPacketBody"/>.</summary>
    public Type? AuthResultPacketType { get; set; }

    /// <summary>The code; 0 when there is none.</summary>
    public ulong AuthToken { get; private set; }

    /// <summary>Keeps the line open while nobody says anything.</summary>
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
        if (Status != NetStatus.DISCONNECTED)
            OnClosed(null); // it waited for its code: nothing was connected that could close
        completions.FailAll();
    }

    /// <summary>
    /// The game sleeps or plays: nothing is sent by itself, and nothing reconnects. Ends after as many
    /// <see cref="Unpause"/>.
    /// </summary>
    public void Pause()
    {
        if (++pauseCount > 1)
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
        if (pauseCount > 0 && --pauseCount > 0)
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

    /// <summary>The code has come, or 0 when there is none to be had: then it is asked for again later.</summary>
    public void OnAuthComplete(ulong authToken)
    {
        if (!active)
            return;
        AuthToken = authToken;
        if (authToken == 0)
            completions.FailAll();
        ScheduleConnect();
    }

    /// <summary>The server has let the player in.</summary>
    protected virtual void OnRegistered() { }

    protected virtual void OnDisconnected() { }

    /// <summary>A message that came by itself.</summary>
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
                    connection.Disconnect(new UnauthorizedAccessException("The server doesn't let the player in."));
            },
            failed: null
        );
    }

    void Register()
    {
        (Status, attempts) = (NetStatus.REGISTERED, 0); // only now: a server that refuses is not asked without end
        Debug.Log($"{SessionName}: Welcome");
        completions.SendPending();
        if (pauseCount == 0)
            StartHeartbeat();
        OnRegistered();
    }

    /// <summary>A frame that can't be read, or fails whoever it is for, ends the connection.</summary>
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
        (Status, AuthToken) = (NetStatus.DISCONNECTED, 0);
        completions.FailAll();
        OnDisconnected();
        if (active && RetryConnect)
            ScheduleConnect();
        else
            active = false;
    }

    void StartHeartbeat()
    {
        heartbeat ??= CreatePingPacket() is { } ping ? Structure.Write(ping) : null;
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
