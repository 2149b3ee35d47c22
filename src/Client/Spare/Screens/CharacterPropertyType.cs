using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Specifies which kind of notes a part of a layout represents.</summary>
public sealed class CharacterPropertyType : Component
{
    public PropertyType Type { get; set; } = PropertyType.MaxPropertyType;
}
