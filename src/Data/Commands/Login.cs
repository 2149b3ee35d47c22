using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The keys of the new session, or the reason why the account is blocked.</summary>
[SnakeCase]
public sealed class AuthLoginResponse
{
    [JsonPropertyName("API_TOKEN")] public string ApiToken { get; set; } = "";
    [JsonPropertyName("SECRET_KEY")] public string SecretKey { get; set; } = "";
    [JsonPropertyName("SECRET_VER")] public string SecretVer { get; set; } = "";
    public int Guid { get; set; }
    public string RegNation { get; set; } = "";
    [JsonPropertyName("isNewYN"), YesNo] public bool IsNew { get; set; }
    [JsonPropertyName("local_public_key"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public string? DHPublicKey { get; set; }
    [JsonPropertyName("type"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public string? BlockType { get; set; }
    [JsonPropertyName("end_date"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public string? BlockEndDate { get; set; }
}

/// <summary>The code with which the player can move the account to another device.</summary>
[SnakeCase]
public sealed class GetTransferCodeResponse : StatusResponse
{
    public string TransferCode { get; set; } = "";
}

/// <summary>The code with which the player can move the account to another edition of the game.</summary>
[SnakeCase]
public sealed class GetMigrationCodeResponse : StatusResponse
{
    public string MigrationCode { get; set; } = "";
}

/// <summary>The rewards for a code that was entered after moving from another edition of the game.</summary>
[SnakeCase]
public sealed class MigrationUserRewardeResponse : StatusResponse
{
    /// <summary>"success", "fail" if the code was already used, or "invalid" if there is no such code.</summary>
    [JsonPropertyName("flg")] public string result { get; set; } = "";
    public List<Reward> RewardList { get; set; } = [];
}
// csharpier-ignore-end

/// <summary>The account that belongs to a transfer code.</summary>
[SnakeCase]
public sealed record GetGameAssetByTransferCodeResponse : GameAsset
{
    /// <summary>Whether there is an account for the code.</summary>
    public bool Status { get; init; }
}
