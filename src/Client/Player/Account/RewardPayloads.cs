using System.Text.Json.Serialization;

namespace Velmora;

/// <summary>The stars that the player received with a reward.</summary>
public sealed class RewardCharacter
{
    [JsonPropertyName("inven_id")]
    public List<int>? InvenIds { get; set; }
}

/// <summary>The staff member that the player received with a reward.</summary>
public sealed class RewardStaff
{
    [JsonPropertyName("inven_id")]
    public int InvenId { get; set; }
}
