using Orrik.Host;

namespace Velmora;

/// <summary>Calls handlers each time its object is shown or hidden.</summary>
public class EnableDisableEvent : Component
{
    public HandlerList onEnableEvent { get; } = new();
    public HandlerList onDisableEvent { get; } = new();

    protected override void Enabled() => onEnableEvent.Run(this);

    protected override void Disabled() => onDisableEvent.Run(this);
}
