using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The element of a star, a song or a casting. A star is better in songs of her own element.</summary>
[TypeConverter(typeof(ElementTypeConverter)), TableTexts(unknownValue: ElementType.EL_NONE)]
public enum ElementType
{
    [Text("VOCAL")] EL_VOCAL,
    [Text("DANCE")] EL_DANCE,
    [Text("SESSION")] EL_SESSION,
    [Text("SUPPORT")] EL_SUPPORT,
    [Text("NONE")] EL_NONE,
    MAX_ELEMENT_TYPE,
}
// csharpier-ignore-end

public sealed class ElementTypeConverter : TableTextConverter<ElementType>;
