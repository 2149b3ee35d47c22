using Orrik.Host;

namespace Velmora;

/// <summary>
/// Keeps touches from reaching any widget until all locks are disposed of. A lock with an owner is also released when
/// the owner is disabled or destroyed.
/// </summary>
/// <example><code>using var locked = InputLock.Acquire(this);</code></example>
public sealed class InputLock : IDisposable
{
    static readonly List<InputLock> activeLocks = [];
    static bool isOverridden;

    readonly Component? owner;

    InputLock(Component? owner) => this.owner = owner;

    /// <summary>Whether input is locked now.</summary>
    public static bool LockInputState => activeLocks.Count > 0 && !isOverridden;

    /// <summary>Locks input until the result is disposed of.</summary>
    /// <param name="owner">Releases the lock when it is disabled or destroyed.</param>
    public static InputLock Acquire(Component? owner = null)
    {
        var inputLock = new InputLock(owner);
        if (owner is { IsAlive: false })
            return inputLock; // A destroyed owner could never release the lock.
        activeLocks.Add(inputLock);
        owner?.Own(inputLock);
        UpdateTouches();
        return inputLock;
    }

    /// <summary>Allows touches despite existing locks, until the override is switched off again.</summary>
    public static void OverrideLockInputState(bool on)
    {
        isOverridden = on;
        UpdateTouches();
    }

    /// <summary>Releases all locks and switches the override off.</summary>
    public static void ClearLockInput()
    {
        activeLocks.Clear();
        OverrideLockInputState(false);
    }

    public void Dispose()
    {
        if (!activeLocks.Remove(this))
            return;
        owner?.Disown(this);
        UpdateTouches();
    }

    static void UpdateTouches() => Touches.ReachWidgets = !LockInputState;
}
