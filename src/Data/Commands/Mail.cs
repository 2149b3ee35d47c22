using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>A page of the mailbox.</summary>
public sealed class GetMailListResponse
{
    [JsonPropertyName("startNo")] public int StartNo { get; set; }
    [JsonPropertyName("requestCount")] public int RequestCount { get; set; }
    [JsonPropertyName("mailListCount")] public int MailListCount { get; set; }
    [JsonPropertyName("mailList")] public List<UserMailItem> UserMailItemList { get; set; } = [];
}

/// <summary>The number of mails in the mailbox.</summary>
[SnakeCase]
public sealed class GetMailCountResponse
{
    public int Count { get; set; }
}

/// <summary>The rewards that were received from mails.</summary>
[SnakeCase]
public sealed class GetRewardListResponse
{
    [JsonPropertyName("reward_list")] public List<Reward> UserRewardList { get; set; } = [];
    public bool OverStamina { get; set; }
    [JsonPropertyName("over_pvp_stamina")] public bool OverPspStamina { get; set; }
    [JsonPropertyName("character_value"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public RewardCharacter? RewardCharacter { get; set; }
}
// csharpier-ignore-end

/// <summary>The rewards of a casting that was sent by mail.</summary>
[SnakeCase]
public sealed class GetGachaMailResponse : StatusResponse
{
    public List<Reward> RewardList { get; set; } = [];
}
