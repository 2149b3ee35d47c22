using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands for the notices and banners in the lobby.</summary>
static class NoticeCommands
{
    [Command("service.getTextNoticeList")]
    static GetTextNoticeListResponse GetTextNoticeList(Player player) =>
        new()
        {
            NoticeList =
            [
                .. player
                    .Server.GameData.Notices.Where(notice => notice.IsValidAt(player.Now))
                    .Select(static notice => new TextNoticePreview
                    {
                        NoticeId = notice.Id,
                        Sequence = notice.Sequence,
                        StartDate = notice.Start.ParseDateTime(),
                        EndDate = notice.End.ParseDateTime(),
                        UpdateDate = notice.Changed.TryParseDateTime() ?? default,
                        Title = notice.Title,
                    }),
            ],
        };

    [Command("service.getTextNoticeDetail")]
    static GetTextNoticeDetailResponse GetTextNoticeDetail(Player player, int noticeId) =>
        player.Server.GameData.Notices.FirstOrDefault(row => row.Id == noticeId) is { } notice
            ? new() { NoticeId = noticeId, Content = notice.Text.UnescapeNewLines() }
            : throw CommandException.InvalidRequest($"The notice {noticeId} doesn't exist.");

    [Command("event.getScrollEventList")]
    static GetScrollEventListResponse GetScrollEventList(Player player) =>
        new()
        {
            ScrollEventList =
            [
                .. player
                    .Server.GameData.Banners.Where(banner => banner.IsValidAt(player.Now))
                    .Select(banner => new ScrollEvent
                    {
                        EventId = banner.Id,
                        Title = banner.Title,
                        Type = banner.Type,
                        Banner = player.Server.GetUrl($"/images/banner/{banner.Picture}.jpg"),
                        Content = banner.Content,
                        Link = banner.Link,
                        StartDate = banner.Start.ParseDateTime(),
                        EndDate = banner.End.ParseDateTime(),
                    }),
            ],
        };
}
