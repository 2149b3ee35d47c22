using System.Globalization;

namespace Orrik.Foundation;

/// <summary>What the server reports at login: its type, its addresses and the values of A/B tests.</summary>
public sealed class ServiceInfo
{
    public static ServiceInfo Instance { get; } = new();

    public GameDefine.ServerType TargetServerType { get; set; }
    public string? EventUrl { get; set; }
    public string? PrivacySummaryUrl { get; set; }
    public string? PoliciesUrl { get; set; }

    /// <summary>Whether a newer version of the game is available.</summary>
    public bool VersionUp { get; set; }
    public string ChatServerIp { get; set; } = "127.0.0.1";
    public int ChatServerPort { get; set; } = 38275;

    /// <summary>Whether players can redeem coupons.</summary>
    public bool Coupon { get; set; }

    public Dictionary<string, string> ABTestInfoDic { get; } = [];
    public Dictionary<string, string> ABTestUserDataDic { get; } = [];

    public string GetABTestInfoValue(string typeName, string defaultValue) =>
        ABTestInfoDic.GetValueOrDefault(typeName, defaultValue);

    public int GetABTestInfoValue(string typeName, int defaultValue)
    {
        if (!ABTestInfoDic.TryGetValue(typeName, out string? text))
            return defaultValue;
        if (!int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value))
            throw new FormatException($"The A/B value {typeName} should be a whole number but is '{text}'.");
        return value;
    }

    public string? GetABTestUserDataValue(string typeName) => ABTestUserDataDic.GetValueOrDefault(typeName);

    /// <summary>
    /// Replaces all entries of one of the A/B dictionaries. If a key occurs twice, its last value counts.
    /// </summary>
    public static void ReplaceEntries(Dictionary<string, string> table, IEnumerable<(string Key, string Value)> entries)
    {
        table.Clear();
        foreach (var (key, value) in entries)
            table[key] = value;
    }
}
