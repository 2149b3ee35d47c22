using Orrik.Host;

namespace Velmora;

/// <summary>A number that a layout gives to a control, for a handler that serves several.</summary>
public class ValueContainer : Component
{
    public int Value { get; set; }
}
