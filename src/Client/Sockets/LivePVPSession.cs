namespace Velmora;

/// <summary>
/// A connection on which players meet. Its code lets in once, so it doesn't come back after a loss: whoever still wants
/// in asks anew.
/// </summary>
public abstract class LivePVPSession(string sessionName, string host, ushort port, Type direction)
    : PacketHandledSession(sessionName, host, port, direction),
        ILivePVPSession
{
    public Action? OnRegisteredCallback { get; set; }
    public Action? OnDisconnectedCallback { get; set; }

    public abstract void TurnOn(Action rejected);

    /// <summary>For good: whoever does it needn't be told that the connection is gone.</summary>
    public void Leave()
    {
        OnDisconnectedCallback = null;
        TurnOff();
    }

    protected override void OnRegistered() => OnRegisteredCallback?.Invoke();

    protected override void OnDisconnected() => OnDisconnectedCallback?.Invoke();
}
