namespace Velmora;

/// <summary>
/// Base class of the sessions for live duels. Their codes are only valid once, so they do not reconnect after a
/// connection loss.
/// </summary>
public abstract class LivePVPSession(string sessionName, string host, ushort port, Type messageContainer)
    : PacketHandledSession(sessionName, host, port, messageContainer),
        ILivePVPSession
{
    public Action? OnRegisteredCallback { get; set; }
    public Action? OnDisconnectedCallback { get; set; }

    /// <summary>Connects to the server.</summary>
    /// <param name="rejected">Called if the server does not permit the connection.</param>
    public abstract void TurnOn(Action rejected);

    /// <summary>Disconnects without calling <see cref="OnDisconnectedCallback"/>.</summary>
    public void Leave()
    {
        OnDisconnectedCallback = null;
        TurnOff();
    }

    protected override void OnRegistered() => OnRegisteredCallback?.Invoke();

    protected override void OnDisconnected() => OnDisconnectedCallback?.Invoke();
}
