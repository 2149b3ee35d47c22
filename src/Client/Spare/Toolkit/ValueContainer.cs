using Orrik.Host;

namespace Velmora;

/// <summary>Assigns a number to a control, for handlers that serve several controls.</summary>
public class ValueContainer : Component
{
    public int Value { get; set; }
}
