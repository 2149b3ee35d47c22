using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A notice in the chat, and the period in which it is shown, in Unix seconds.</summary>
/// <param name="Type">C for maintenance, N for news, E for an event. Notices of other types are not shown.</param>
public sealed record ChatNotice(int Id, char Type, uint StartTime, uint EndTime, string Content, string Url = "");

/// <summary>Shows the current notices above the chat: maintenance first, then news, then events.</summary>
public sealed class ChatNoticeTextArea : Column
{
    const double UpdateSeconds = 10;
    const float SidePadding = 24;
    const float IconSize = 28;
    const float IconGap = 14;
    const float TextSize = 23;

    static readonly SKColor background = Theme.Rgb(0xfff6dc);

    /// <summary>The types of notices, in the order in which they are shown.</summary>
    static readonly (char Type, string Icon, SKColor Color)[] categories =
    [
        ('C', "warn", Theme.Rgb(0xdf3c21)),
        ('N', "news", Theme.Rgb(0xff9a2e)),
        ('E', "gift", Theme.Pink),
    ];

    readonly List<ChatNotice> notices = [];
    List<ChatNotice> visibleNotices = [];
    readonly float lineWidth;
    double secondsSinceUpdate;

    public ChatNoticeTextArea(float width)
    {
        lineWidth = width - 2 * SidePadding - IconSize - IconGap;
        Gap = 4;
        this.AlignStart().Padded(SidePadding, 12).WithBackground(new(0, 0, background, Theme.Cards.Radius));
        Width = width;
        for (int i = 1; i <= 2; i++)
            AddNotice(new(i, 'N', StartTime: 0, EndTime: uint.MaxValue, $"CHAT_NOTICE_CONTEXT_{i}".UiLocalize()));
        Arrange();
    }

    /// <summary>Adds a notice, or replaces the one with the same ID.</summary>
    public void AddNotice(ChatNotice notice)
    {
        if (FindCategory(notice) < 0)
            return;
        notices.RemoveAll(other => other.Id == notice.Id);
        notices.Add(notice);
        notices.Sort(static (a, b) => (FindCategory(a), a.Id).CompareTo((FindCategory(b), b.Id)));
        ApplyList();
    }

    public void RemoveNotice(int id)
    {
        notices.RemoveAll(notice => notice.Id == id);
        ApplyList();
    }

    /// <summary>Shows and hides notices when their time has come, but not during a song.</summary>
    protected override void Frame()
    {
        secondsSinceUpdate += Clock.DeltaTime;
        if (secondsSinceUpdate < UpdateSeconds)
            return;
        secondsSinceUpdate -= UpdateSeconds;
        if (SceneManager.CurrentSceneId != GameDefine.ENUM_SCENE_INGAME)
            ApplyList();
    }

    void ApplyList()
    {
        long now = ServerTimeHelper.GetUnixTime();
        var currentNotices = notices.FindAll(notice => notice.StartTime <= now && now <= notice.EndTime);
        if (currentNotices.SequenceEqual(visibleNotices))
            return;
        visibleNotices = currentNotices;
        foreach (var cell in Cells.ToArray())
            cell.Destroy();
        foreach (var notice in visibleNotices)
            this.With(CreateLine(notice));
    }

    Row CreateLine(ChatNotice notice)
    {
        var (_, icon, color) = categories[FindCategory(notice)];
        var text = new Label
        {
            Size = TextSize,
            Color = Theme.TextColor,
            Markup = true,
            MaxWidth = lineWidth,
        };
        if (notice.Url == "")
            text.Text = notice.Content;
        else
        {
            text.Text = string.Create(CultureInfo.InvariantCulture, $"[url={notice.Id}][u]{notice.Content}[/u][/url]");
            text.Object.Add<Trigger>().Clicked.Add(() => OpenPage(notice.Url));
        }
        return Row(IconGap, new Icon(icon, IconSize, color), text);
    }

    static void OpenPage(string url) => Platform.Device.OpenUrl(url.Contains("://") ? url : $"http://{url}");

    static int FindCategory(ChatNotice notice) => Array.FindIndex(categories, category => category.Type == notice.Type);
}
