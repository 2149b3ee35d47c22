using Orrik.Host;

namespace Velmora;

/// <summary>While anybody holds one, no touch reaches a widget. Whoever takes a lock gives it back; it also falls with its owner.</summary>
/// <example><code>using var locked = InputLock.Take(this);</code></example>
public sealed class InputLock : IDisposable
{
    InputLock() { }

    /// <summary>Whether input is locked now.</summary>
    public static bool LockInputState => throw new NotImplementedException();

    /// <param name="owner">When it is switched off or goes, the lock falls.</param>
    public static InputLock Take(Component? owner = null) => throw new NotImplementedException();

    /// <summary>Lets touches through whatever the locks say, until it is switched off again.</summary>
    public static void OverrideLockInputState(bool on) => throw new NotImplementedException();

    /// <summary>All locks fall.</summary>
    public static void ClearLockInput() => throw new NotImplementedException();

    public void Dispose() => throw new NotImplementedException();
}
