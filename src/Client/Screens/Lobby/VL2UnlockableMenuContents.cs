using Orrik.Host;

namespace Velmora;

/// <summary>A menu entry that opens once its conditions are met.</summary>
public partial class VL2UnlockableMenuContents : Component
{
    public MenuState State { get; protected set; }

    public virtual void Initialize() { }
}

/// <summary>One that can be chosen.</summary>
public partial class VL2UnlockableMenuToggle : VL2UnlockableMenuContents
{
    /// <summary>Told after it has taken a new state.</summary>
    public Action? OnChange { get; set; }
}
