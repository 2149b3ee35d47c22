using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>Whether the bounds of a tier are places or percentages of all players.</summary>
[TypeConverter(typeof(RankTierCountTypeConverter)), TableTexts(unknownValue: RankTierCountType.MAX, Case = LetterCase.Upper)]
public enum RankTierCountType
{
    [Text("NUMBER")] NUMBER,
    [Text("PERCENTAGE")] PERCENTAGE,
    MAX,
}
// csharpier-ignore-end

public sealed class RankTierCountTypeConverter : TableTextConverter<RankTierCountType>;
