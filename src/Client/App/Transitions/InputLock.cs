using Orrik.Host;

namespace Velmora;

/// <summary>
/// While anybody holds one, no touch reaches a widget. Whoever takes a lock gives it back; it also falls with its
/// owner.
/// </summary>
/// <example><code>using var locked = InputLock.Take(this);</code></example>
public sealed class InputLock : IDisposable
{
    static readonly List<InputLock> held = [];
    static bool overridden;

    readonly Component? owner;

    InputLock(Component? owner) => this.owner = owner;

    /// <summary>Whether input is locked now.</summary>
    public static bool LockInputState => held.Count > 0 && !overridden;

    /// <param name="owner">When it is switched off or goes, the lock falls.</param>
    public static InputLock Take(Component? owner = null)
    {
        var taken = new InputLock(owner);
        if (owner is { Alive: false })
            return taken; // nobody would give it back
        held.Add(taken);
        owner?.Own(taken);
        Apply();
        return taken;
    }

    /// <summary>Lets touches through whatever the locks say, until it is switched off again.</summary>
    public static void OverrideLockInputState(bool on)
    {
        overridden = on;
        Apply();
    }

    /// <summary>All locks fall.</summary>
    public static void ClearLockInput()
    {
        held.Clear();
        OverrideLockInputState(false);
    }

    public void Dispose()
    {
        if (!held.Remove(this))
            return;
        owner?.Disown(this);
        Apply();
    }

    static void Apply() => Touches.ReachWidgets = !LockInputState;
}
