using Orrik.Host;

namespace Velmora;

/// <summary>
/// While anybody holds one, no touch reaches a widget. Whoever takes a lock gives it back; it also falls with its
/// owner.
/// </summary>
/// <example><code>using var locked = InputLock.Take(this);</code></example>
public sealed class InputLock : IDisposable
{
    static readonly List<InputLock> activeLocks = [];
    static bool isOverridden;

    readonly Component? owner;

    InputLock(Component? owner) => this.owner = owner;

    /// <summary>Whether input is locked now.</summary>
    public static bool LockInputState => activeLocks.Count > 0 && !isOverridden;

    /// <param name="owner">When it is switched off or goes, the lock falls.</param>
    public static InputLock Acquire(Component? owner = null)
    {
        var inputLock = new InputLock(owner);
        if (owner is { IsAlive: false })
            return inputLock; // nobody would give it back
        activeLocks.Add(inputLock);
        owner?.Own(inputLock);
        UpdateTouches();
        return inputLock;
    }

    /// <summary>Lets touches through whatever the locks say, until it is switched off again.</summary>
    public static void OverrideLockInputState(bool on)
    {
        isOverridden = on;
        UpdateTouches();
    }

    /// <summary>All locks fall.</summary>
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
