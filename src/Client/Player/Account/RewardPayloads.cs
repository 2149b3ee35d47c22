using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>The stars that a reward brought.</summary>
public sealed class RewardCharacter
{
    [JsonPropertyName("inven_id")] public List<int>? InvenIds { get; set; }
}

/// <summary>The member of the staff that a reward brought, as she was drawn.</summary>
[SnakeCase]
public sealed class RewardStaff
{
    public int InvenId { get; set; }
    public ClassType Class { get; set; }
    public StatType MainStatType { get; set; }
    [JsonPropertyName("main_stat")] public int MainStatValue { get; set; }
    [JsonPropertyName("sub_stat_id_1")] public int SubStatId1 { get; set; }
    [JsonPropertyName("sub_stat_id_2")] public int SubStatId2 { get; set; }
    [JsonPropertyName("sub_stat_id_3")] public int SubStatId3 { get; set; }
}
