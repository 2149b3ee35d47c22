using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The kinds of adventure stages. Rivals and legends are bosses.</summary>
[TypeConverter(typeof(StageTypeConverter)), TableTexts(unknownValue: AdventureStageType.MaxStageType, Case = LetterCase.Lower)]
public enum AdventureStageType
{
    [Text("s")] Normal,
    [Text("r")] Rival,
    [Text("l")] Legend,
    MaxStageType,
}
// csharpier-ignore-end

public sealed class StageTypeConverter : TableTextConverter<AdventureStageType>;
