using System.ComponentModel;

namespace Velmora.Data;

/// <summary>The plays that have tips of their own.</summary>
[TypeConverter(typeof(LoadingTipTypeConverter)), TableTexts(LoadingTipType.Max, Case = LetterCase.Upper)]
public enum LoadingTipType
{
    [Text("SOLO")] Solo,
    [Text("GHOSTPVP")] GhostPvp,
    Max,
}

public sealed class LoadingTipTypeConverter : TableTextConverter<LoadingTipType>;
