using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The addresses of the game's services, and which features are enabled.</summary>
[SnakeCase]
public sealed class GetServiceInfoResponse
{
    public GameDefine.ServerType ServiceType { get; set; }
    public string ApiUrl { get; set; } = "";
    public string FileServerUrl { get; set; } = "";
    public string FileManageVer { get; set; } = "";
    public string EventUrl { get; set; } = "";
    public string ChatServerIp { get; set; } = "";
    public int ChatServerPort { get; set; }
    public string PrivacyUrl { get; set; } = "";
    public string PolicyUrl { get; set; } = "";
    public string CustomerServiceUrl { get; set; } = "";
    public string StoreGuideUrl { get; set; } = "";
    public string CoolingOffUrl { get; set; } = "";
    public bool VersionUp { get; set; }
    public bool CouponYN { get; set; }

    /// <summary>
    /// Time of the copy with which the server goes on after the accounts were damaged. Unset if they were intact.
    /// </summary>
    [ServerDate(IsOptional = true)] public DateTime RestoredFrom { get; set; }
    [JsonPropertyName("mqtt_host")] public string MqHost { get; set; } = "";
    [JsonPropertyName("mqtt_port")] public int MqPort { get; set; }
    [JsonPropertyName("mqtt_enable")] public bool MqEnable { get; set; }
    [JsonPropertyName("mqtt_username")] public string MqUserName { get; set; } = "";
    [JsonPropertyName("mqtt_password")] public string MqPassword { get; set; } = "";
}

/// <summary>Whether the servers are down for maintenance now or soon.</summary>
[SnakeCase]
public sealed class GetInspectionStatusResponse
{
    public bool Status { get; set; }
    [ServerDate(IsOptional = true)] public DateTime StartDate { get; set; }
    [ServerDate(IsOptional = true)] public DateTime EndDate { get; set; }
    public string UiStringId { get; set; } = "";
    [JsonPropertyName("description2")] public string Description { get; set; } = "";
    public string Url_etc { get; set; } = "";
}

/// <summary>The variant that the player sees in each A/B test.</summary>
public sealed class GetAbTestListResponse
{
    [JsonPropertyName("ab_test_list")] public List<ABTestInfo> ABTestInfoList { get; set; } = [];
}

/// <summary>An A/B test, and the variant that the player sees.</summary>
[SnakeCase]
public sealed class ABTestInfo
{
    public string Type { get; set; } = "";
    public string Value { get; set; } = "";
}

/// <summary>Values that the game has stored for the player on the server.</summary>
public sealed class GetAbTestUserDataListResponse
{
    [JsonPropertyName("ab_test_list")] public List<GetAbTestUserData> GetAbTestUserDataList { get; set; } = [];
}

/// <summary>A value that the game has stored for the player on the server.</summary>
public sealed class GetAbTestUserData
{
    [JsonPropertyName("ab_key")] public string Key { get; set; } = "";
    [JsonPropertyName("ab_data")] public string Data { get; set; } = "";
}
// csharpier-ignore-end
