using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The notices that are shown in the lobby.</summary>
public sealed class GetTextNoticeListResponse
{
    [JsonPropertyName("text_notice_list")] public List<TextNoticePreview> NoticeList { get; set; } = [];
}

/// <summary>A notice without its text.</summary>
[SnakeCase]
public sealed class TextNoticePreview
{
    [JsonPropertyName("text_notice_id")] public int NoticeId { get; set; }
    public int Sequence { get; set; }
    [ServerDate] public DateTime StartDate { get; set; }
    [ServerDate] public DateTime EndDate { get; set; }
    [JsonPropertyName("upd_date"), ServerDate] public DateTime UpdateDate { get; set; }
    public string Title { get; set; } = "";
}

/// <summary>The text of a notice.</summary>
[SnakeCase]
public sealed class GetTextNoticeDetailResponse
{
    [JsonPropertyName("text_notice_id")] public int NoticeId { get; set; }
    public string Content { get; set; } = "";
}

/// <summary>The banners that are shown in the lobby.</summary>
public sealed class GetScrollEventListResponse
{
    [JsonPropertyName("scrollEventList")] public List<ScrollEvent> ScrollEventList { get; set; } = [];
}

/// <summary>A banner, and the page or screen that it opens.</summary>
[SnakeCase]
public sealed class ScrollEvent
{
    public int EventId { get; set; }
    public string Title { get; set; } = "";
    public ScrollEventType Type { get; set; }
    public string Banner { get; set; } = "";
    public string Content { get; set; } = "";
    public string EventType { get; set; } = "";
    public string Link { get; set; } = "";
    [ServerDate] public DateTime StartDate { get; set; }
    [ServerDate] public DateTime EndDate { get; set; }
}
// csharpier-ignore-end
