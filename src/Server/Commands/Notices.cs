using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>Commands for the notices and banners in the lobby.</summary>
static class NoticeCommands
{
    [Command("service.getTextNoticeList")]
    static object GetTextNoticeList(Player player) =>
        new
        {
            text_notice_list = player
                .Server.GameData.Notices.Where(notice => notice.IsValidAt(player.Now))
                .Select(static notice => new
                {
                    text_notice_id = notice.Id,
                    sequence = notice.Sequence,
                    start_date = notice.Start,
                    end_date = notice.End,
                    upd_date = notice.Changed,
                    title = notice.Title,
                }),
        };

    [Command("service.getTextNoticeDetail")]
    static object GetTextNoticeDetail(Player player, int noticeId) =>
        player.Server.GameData.Notices.FirstOrDefault(row => row.Id == noticeId) is { } notice
            ? new { text_notice_id = noticeId, content = notice.Text.UnescapeNewLines() }
            : throw CommandException.InvalidRequest($"The notice {noticeId} doesn't exist.");

    [Command("event.getScrollEventList")]
    static object GetScrollEventList(Player player) =>
        new
        {
            scrollEventList = player
                .Server.GameData.Banners.Where(banner => banner.IsValidAt(player.Now))
                .Select(banner => new
                {
                    event_id = banner.Id,
                    title = banner.Title,
                    type = banner.Type,
                    banner = player.Server.GetUrl($"/images/banner/{banner.Picture}.jpg"),
                    content = banner.Content,
                    event_type = "",
                    link = banner.Link,
                    start_date = banner.Start,
                    end_date = banner.End,
                }),
        };
}
