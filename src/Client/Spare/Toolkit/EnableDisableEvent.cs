using Orrik.Host;

namespace Velmora;

/// <summary>Calls its handlers when its object is shown, and others when it is hidden.</summary>
public class EnableDisableEvent : Component
{
    public HandlerList onEnableEvent { get; } = new();
    public HandlerList onDisableEvent { get; } = new();

    protected override void Enabled() => onEnableEvent.Run(this);

    protected override void Disabled() => onDisableEvent.Run(this);
}
