using System.Text.Json.Serialization;

namespace Velmora;

/// <summary>The stars that a reward brought.</summary>
public sealed class RewardCharacter
{
    [JsonPropertyName("inven_id")]
    public List<int>? InvenIds { get; set; }
}

/// <summary>The member of the staff that a reward brought.</summary>
public sealed class RewardStaff
{
    [JsonPropertyName("inven_id")]
    public int InvenId { get; set; }
}
