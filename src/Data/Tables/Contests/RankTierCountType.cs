using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start

/// <summary>How the bounds of a tier are counted.</summary>
[TypeConverter(typeof(RankTierCountTypeConverter)), TableTexts(RankTierCountType.MAX, Case = LetterCase.Upper)]
public enum RankTierCountType
{
    [Text("NUMBER")] NUMBER,
    [Text("PERCENTAGE")] PERCENTAGE,
    MAX,
}
// csharpier-ignore-end

public sealed class RankTierCountTypeConverter : TableTextConverter<RankTierCountType>;
