using System.Globalization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Manages the number of mails, and the notices with their texts. The mails themselves are loaded by the screen that
/// shows them.
/// </summary>
public sealed class VLUMailManager(IUserMenuContentsMapper userMenuContentsMapper) : IUserMailMapper
{
    const int PageSize = 100;

    VL2DataManager tables = null!;
    VL2UserManager user = null!;
    MailCountHolder seenMails = null!;
    TextNoticeDetailHolder noticeDetails = null!;
    List<TextNoticePreview>? notices;
    int mailCount;

    public void Initialize(VL2DataManager tables, VL2UserManager user)
    {
        this.tables = tables;
        this.user = user;
        seenMails = GameStateManager.Instance.GetState<MailCountHolder>();
        noticeDetails = GameStateManager.Instance.GetState<TextNoticeDetailHolder>();
        TickerManager
            .Instance.FindNode("MAIL_GIFT_PAGE")
            .SetTerminalEvaluator((string _) => IsOpen && seenMails.BeforeMailCount < mailCount);
        TickerManager
            .Instance.FindNode("TEXT_NOTICE_PAGE")
            .SetTerminalEvaluator(
                (ITickerTerminal terminal) =>
                    IsOpen && terminal is NoticeTerminal { Notice: var notice } && ShouldRequestDetail(notice)
            );
    }

    /// <summary>
    /// Sets the number of mails. If it has decreased, the number of seen mails is reduced as well, so that the badge
    /// appears for the next new mail.
    /// </summary>
    public void SetEstimatedMailCount(int count)
    {
        mailCount = count;
        if (count < seenMails.BeforeMailCount)
            SaveSeenCount(count);
        EvaluateMailTicker();
    }

    /// <summary>Counts one mail less after the player has collected it.</summary>
    public void RemoveMail() => SetEstimatedMailCount(Math.Max(0, mailCount - 1));

    public void RemoveTicker()
    {
        SaveSeenCount(mailCount);
        EvaluateMailTicker();
    }

    public IReadOnlyList<MailData> GetMailDataList(IEnumerable<UserMailItem> mails) => [.. mails.Select(GetMailData)];

    public void RequestGetMailRewardAll(int currentCount, Action<string>? reply = null, Action? failed = null) =>
        new WebRequest2()
            .getMailRewardAllInPage(0, currentCount)
            .getMailPageList(0, PageSize)
            .getHoldings()
            .getMailCount()
            .LoadingRequest(
                text =>
                {
                    RemoveTicker();
                    reply?.Invoke(text);
                },
                failed
            );

    public void SetTextNoticeList(GetTextNoticeListResponse reply)
    {
        notices = reply.NoticeList;
        noticeDetails.RemoveExcept([.. notices.Select(static notice => notice.NoticeId)]);
        EvaluateNoticeTicker();
    }

    /// <summary>
    /// Stores the text of a notice. If the notice is not in the current list, its text counts as outdated later.
    /// </summary>
    public void SetTextNoticeDetail(GetTextNoticeDetailResponse reply)
    {
        var listedNotice = notices?.Find(notice => notice.NoticeId == reply.NoticeId);
        noticeDetails.Set(reply.NoticeId, reply.Content, listedNotice?.UpdateDate.Ticks ?? 0);
        EvaluateNoticeTicker();
    }

    public void RequestTextNoticeDetail(int noticeId, Action<string>? reply = null, Action? failed = null) =>
        new WebRequest2().getTextNoticeDetail(noticeId).LoadingRequest(reply, failed);

    public bool HasTextNoticeDetail(int noticeId) => noticeDetails.DetailDic.ContainsKey(noticeId);

    public string GetTextNoticeDetail(int noticeId) =>
        noticeDetails.DetailDic.TryGetValue(noticeId, out string? text) ? text : "";

    public void ClearAllTextNoticeDetail()
    {
        noticeDetails.RemoveExcept([]);
        EvaluateNoticeTicker();
    }

    public IReadOnlyList<TextNoticePreviewData>? GetTextNoticePreviewDataList() =>
        notices?.Select(notice => new TextNoticePreviewData(notice, () => ShouldRequestDetail(notice))).ToList();

    bool IsOpen => userMenuContentsMapper.GetMenuContentsState("MAILBOX") == MenuState.ST_UNLOCK;

    bool ShouldRequestDetail(TextNoticePreview notice) =>
        noticeDetails.ShouldRequestDetail(notice.NoticeId, notice.UpdateDate.Ticks);

    void SaveSeenCount(int count)
    {
        seenMails.BeforeMailCount = count;
        seenMails.Save();
    }

    MailData GetMailData(UserMailItem mail)
    {
        MailData data = new() { UserMailItem = mail, Title = tables.StringManager.SwitchCustomMailTitle(mail.Title) };
        data.SetRewardItem(new(mail.RewardType, mail.RewardId, mail.RewardValue), tables, user);
        return data;
    }

    static void EvaluateMailTicker()
    {
        var tree = TickerManager.Instance;
        tree.FindNode("MAIL_GIFT_PAGE").EvaluateOnce();
        tree.FindNode("MAIL_POPUP").UpdateNodeTicker();
    }

    void EvaluateNoticeTicker()
    {
        var tree = TickerManager.Instance;
        tree.FindNode("TEXT_NOTICE_PAGE").Evaluate((notices ?? []).Select(static notice => new NoticeTerminal(notice)));
        tree.FindNode("MAIL_POPUP").UpdateNodeTicker();
    }

    sealed record NoticeTerminal(TextNoticePreview Notice) : ITickerTerminal
    {
        public string TickerKey => Notice.NoticeId.ToString(CultureInfo.InvariantCulture);
    }
}
