using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>A mail with its reward.</summary>
[SnakeCase]
public sealed class UserMailItem
{
    public int MailId { get; set; }
    public int SenderGuid { get; set; }

    [JsonPropertyName("nickname"), PlainText]
    public string NickName { get; set; } = "";
    public string MailType { get; set; } = "";
    public string Title { get; set; } = "";
    public RewardType RewardType { get; set; }
    public int RewardId { get; set; }
    public int RewardValue { get; set; }
    public string OpenDate { get; set; } = "";
    public string ExpireDate { get; set; } = "";
    public string Status { get; set; } = "";

    /// <summary>Seconds until the mail expires.</summary>
    public int RemainTime { get; set; }
}
