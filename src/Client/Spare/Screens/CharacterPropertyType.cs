using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Tells for which notes a part of a layout stands.</summary>
public sealed class CharacterPropertyType : Component
{
    public PropertyType Type { get; set; } = PropertyType.MaxPropertyType;
}
