using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>
/// The three currencies that recharge over time. Remaining times are the seconds until the next charge.
/// </summary>
[SnakeCase]
public sealed class StaminaInfo
{
    public int Stamina { get; set; }
    public int ChargedStamina { get; set; }
    public int RemainTime { get; set; }
    public int StaminaMax { get; set; }
    public int PvpStamina { get; set; }
    public int ChargedPvpStamina { get; set; }
    public int PvpRemainTime { get; set; }
    public int PvpStaminaMax { get; set; }
    [JsonPropertyName("ap")] public int ActionPoint { get; set; }
    [JsonPropertyName("ap_remain_time")] public int ActionPointRemainTime { get; set; }
    [JsonPropertyName("ap_max")] public int ActionPointMax { get; set; }
}
// csharpier-ignore-end
