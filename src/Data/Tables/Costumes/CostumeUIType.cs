using System.ComponentModel;

namespace Velmora.Data;

/// <summary>What a name and a picture belong to.</summary>
[TypeConverter(typeof(CostumeUITypeConverter)), TableTexts(CostumeUIType.Max, Case = LetterCase.Upper)]
public enum CostumeUIType
{
    [Text("THEME")] Theme,
    [Text("COSTUME")] Costume,
    Max,
}

public sealed class CostumeUITypeConverter : TableTextConverter<CostumeUIType>;
