using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The player's teachers.</summary>
public sealed class GetStaffInvenListResponse
{
    [JsonPropertyName("staffInvenList")]
    public List<UserStaff> StaffInvenList { get; set; } = [];
}

/// <summary>The experience that the account has gained from the lessons of a star.</summary>
[SnakeCase]
public sealed class staffTrainingResultResponse : StatusResponse
{
    public bool LevelUp { get; set; }
    public int Level { get; set; }
    public int IncExp { get; set; }
}
