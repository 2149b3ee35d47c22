using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora;

// csharpier-ignore-start

/// <summary>The keys to the account, or how it is blocked.</summary>
[SnakeCase]
public sealed class AuthLoginResponse
{
    [JsonPropertyName("API_TOKEN")] public string? ApiToken { get; set; }
    [JsonPropertyName("SECRET_KEY")] public string? SecretKey { get; set; }
    [JsonPropertyName("SECRET_VER")] public string? SecretVer { get; set; }
    public int Guid { get; set; }
    public string? RegNation { get; set; }
    [JsonPropertyName("isNewYN"), YesNo] public bool IsNew { get; set; }
    [JsonPropertyName("local_public_key")] public string? DHPublicKey { get; set; }
    [JsonPropertyName("type")] public string? BlockType { get; set; }
    [JsonPropertyName("end_date")] public string? BlockEndDate { get; set; }
}

/// <summary>The code that brings the account to another device.</summary>
[SnakeCase]
public sealed class GetTransferCodeResponse : StatusResponse
{
    public string? TransferCode { get; set; }
}

/// <summary>The code that brings the account to another edition.</summary>
[SnakeCase]
public sealed class GetMigrationCodeResponse : StatusResponse
{
    public string? MigrationCode { get; set; }
}

/// <summary>Whether such a code was good: "success", "fail" or "invalid".</summary>
[SnakeCase]
public sealed class MigrationUserRewardeResponse : StatusResponse
{
    [JsonPropertyName("flg")] public string? result { get; set; }
    public List<Reward>? RewardList { get; set; }
}
// csharpier-ignore-end

/// <summary>The account that a transfer code names, if it names one.</summary>
[SnakeCase]
public sealed record GetGameAssetByTransferCodeResponse : GameAsset
{
    public bool Status { get; init; }
}
