using Orrik.Host;

namespace Velmora;

/// <summary>The window in which stories are told. There is one at most.</summary>
public sealed partial class ScenarioDialog : Component
{
    public static ScenarioDialog? Inst { get => field is { Alive: true } ? field : null; private set; }
    public static bool IsOpen => Inst != null;
    public static bool IsClose => !IsOpen;

    /// <summary>Lines are typed faster, and go by themselves.</summary>
    public static bool IsDoubleSpeed { get; set; }

    /// <summary>The player wants to read no more of this window.</summary>
    public bool IsSkipped { get; private set; }

    public static void Open(Action? onClose) { }
    public static void Close() { }

    public void Skip() => IsSkipped = true;
}
