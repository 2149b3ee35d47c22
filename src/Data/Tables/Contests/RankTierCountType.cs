using System.ComponentModel;

namespace Velmora.Data;

/// <summary>How the bounds of a tier are counted.</summary>
[TypeConverter(typeof(RankTierCountTypeConverter)), TableTexts(RankTierCountType.MAX, Case = LetterCase.Upper)]
public enum RankTierCountType
{
    [Text("NUMBER")] NUMBER,
    [Text("PERCENTAGE")] PERCENTAGE,
    MAX,
}

public sealed class RankTierCountTypeConverter : TableTextConverter<RankTierCountType>;
