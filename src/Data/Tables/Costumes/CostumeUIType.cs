using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>Whether a <see cref="CostumeUI"/> belongs to a theme or to a costume.</summary>
[TypeConverter(typeof(CostumeUITypeConverter)), TableTexts(unknownValue: CostumeUIType.Max, Case = LetterCase.Upper)]
public enum CostumeUIType
{
    [Text("THEME")] Theme,
    [Text("COSTUME")] Costume,
    Max,
}
// csharpier-ignore-end

public sealed class CostumeUITypeConverter : TableTextConverter<CostumeUIType>;
