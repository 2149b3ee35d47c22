using Orrik.Host;

namespace Velmora;

/// <summary>Brings the game up, and takes it down.</summary>
public sealed partial class Startup : Component
{
    /// <summary>The one that runs, if any.</summary>
    public static Startup? Instance { get; private set; }

    /// <summary>Features reserve and cancel their notifications by these.</summary>
    public event Action? ReserveLocalPushEvent;
    public event Action? CancelLocalPushEvent;

    /// <summary>At the end of this frame all screens go, and the game starts from the beginning.</summary>
    public static void Restart() => GameHost.Current?.Restart();

    /// <summary>The program sleeps, or wakes.</summary>
    public void SetPause(bool pause) => throw new NotImplementedException();

    /// <summary>Takes everything down in order; a second time it does nothing.</summary>
    public void Terminate() => throw new NotImplementedException();

    public void SetAllLocalPushNotification() => ReserveLocalPushEvent?.Invoke();
    public void CancelAllLocalPushNotification() => CancelLocalPushEvent?.Invoke();
}
