/*
 * Loads the lobby's text notices and scroll events; each reply goes to the handler named like its
 * command, which stores notices in Player.MailManager and scroll events in Player.EventManager.
 */
using Velmora.Data;

namespace Velmora;

public sealed record GetTextNoticeDetailRequest([SortOrder(1)] int NoticeId) : PerUserRequest;

// Commands for the notices and banners of the lobby.
partial class WebRequest2
{
    public WebRequest2 getTextNoticeList() => Add(WebProtocol.getTextNoticeList);

    public WebRequest2 getTextNoticeDetail(int noticeId) =>
        Add(WebProtocol.getTextNoticeDetail, new GetTextNoticeDetailRequest(noticeId));

    public WebRequest2 getScrollEventList() => Add(WebProtocol.getScrollEventList);
}

partial class WebResponseProcessor
{
    static void getTextNoticeList(GetTextNoticeListResponse reply) => Player.MailManager.SetTextNoticeList(reply);

    static void getTextNoticeDetail(GetTextNoticeDetailResponse reply) => Player.MailManager.SetTextNoticeDetail(reply);

    /// <summary>
    /// Assigns the reply's list instead of merging it into the earlier one.
    /// </summary>
    static void getScrollEventList(GetScrollEventListResponse reply) =>
        Player.EventManager.ScrollEventList = reply.ScrollEventList;
}
