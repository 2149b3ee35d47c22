using System.Text.Json.Serialization;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>A mail with its reward.</summary>
[SnakeCase]
public sealed class UserMailItem
{
    public int MailId { get; set; }
    public int SenderGuid { get; set; }

    [JsonPropertyName("nickname")]
    public string NickName
    {
        get;
        set => field = Markup.Strip(value ?? "");
    } = "";
    public string? MailType { get; set; }
    public string? Title { get; set; }
    public RewardType RewardType { get; set; }
    public int RewardId { get; set; }
    public int RewardValue { get; set; }
    public string? OpenDate { get; set; }
    public string? ExpireDate { get; set; }
    public string? Status { get; set; }

    /// <summary>Seconds until the mail expires.</summary>
    public int RemainTime { get; set; }
}
