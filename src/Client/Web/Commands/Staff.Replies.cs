using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora;

/// <summary>The staff of the player.</summary>
public sealed class GetStaffInvenListResponse
{
    [JsonPropertyName("staffInvenList")]
    public List<UserStaff>? StaffInvenList { get; set; }
}

/// <summary>What the account learned from a training.</summary>
[SnakeCase]
public sealed class staffTrainingResultResponse : StatusResponse
{
    public bool LevelUp { get; set; }
    public int Level { get; set; }
    public int IncExp { get; set; }
}
