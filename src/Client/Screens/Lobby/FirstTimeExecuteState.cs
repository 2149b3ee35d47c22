using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Remembers on this device whether the lobby has shown its calibration notice, which appears only once.
/// </summary>
public sealed class FirstTimeExecuteState : PersistentState
{
    /// <summary>Whether the notice has been shown.</summary>
    public bool IsFirstTimeExecute { get; set; }
}
