using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The game modes that have loading tips of their own.</summary>
[TypeConverter(typeof(LoadingTipTypeConverter)), TableTexts(unknownValue: LoadingTipType.Max, Case = LetterCase.Upper)]
public enum LoadingTipType
{
    [Text("SOLO")] Solo,
    [Text("GHOSTPVP")] GhostPvp,
    Max,
}
// csharpier-ignore-end

public sealed class LoadingTipTypeConverter : TableTextConverter<LoadingTipType>;
