using Orrik.Foundation;

namespace Velmora;

/// <summary>Whether the notice that comes once on each device has been shown.</summary>
public sealed class FirstTimeExecuteState : PersistentState
{
    public bool IsFirstTimeExecute { get; set; }
}
