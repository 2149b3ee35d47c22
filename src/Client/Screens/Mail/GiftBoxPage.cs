using Velmora.Data;

namespace Velmora;

/// <summary>Lists the mails that contain rewards. They can be received one by one or all at once.</summary>
public sealed partial class GiftBoxPage : MailPopupPage
{
    const int PageSize = 100;

    List<MailData> dataList = [];

    /// <summary>Number of mails in the list. The next page to load starts at this index.</summary>
    int currentCount;

    public override void OnOpen(MailPopup parent, MailPopupInitData initData)
    {
        base.OnOpen(parent, initData);
        initData.MailMapper.RemoveTicker();
        RequestMailList(0, ApplyGiftBox);
    }

    /// <summary>Removes a mail from the list after its contents were received.</summary>
    public void RemoveMailItem(int mailId)
    {
        if (!IsAlive)
            return;
        currentCount -= dataList.RemoveAll(mail => mail.MailId == mailId);
        ApplyGiftBox();
    }

    public void OnClickMore() => RequestMailList(currentCount, ApplyGiftBox);

    public void OnClickRefresh() => RequestMailList(0, ApplyAndScrollToTop);

    public void OnClickMailRewardAll() =>
        initData.MailMapper.RequestGetMailRewardAll(
            currentCount,
            reply => ResponseGetMailPageList(reply, 0, OnReceivedAll)
        );

    /// <summary>Shows the mails that are left, and tells the player whether there are any.</summary>
    void OnReceivedAll()
    {
        ApplyAndScrollToTop();
        if (ScenarioPlayer.Inst is { IncludedRewardDataList.Count: 0 })
            ContinueStory(); // A repeated quest has no rewards, so there is nothing to report.
        else
            WebRequest2.UI.ShowMessage(currentCount == 0 ? "MAIL_RECEIVE_ALL" : "MAIL_RECEIVE_MOST", ContinueStory);
    }

    static void ContinueStory() => ScenarioPlayer.Inst?.SendScenarioMessage("CONTENTS_COMPLETE");

    /// <summary>
    /// Loads a page of mails. During a story, the mails are the story's own and are available without a request.
    /// </summary>
    void RequestMailList(int startIndex, Action callback)
    {
        if (ScenarioPlayer.IsValid)
            SetMails(initData.MailMapper.GetMailDataList([]), hasMore: false, callback);
        else
            new WebRequest2()
                .getMailPageList(startIndex, PageSize)
                .LoadingRequest(reply => ResponseGetMailPageList(reply, startIndex, callback));
    }

    /// <summary>Adds the mails of a reply to the list. A reply without mails changes nothing.</summary>
    void ResponseGetMailPageList(string reply, int startIndex, Action callback)
    {
        if (!IsAlive)
            return;
        if (ScenarioPlayer.IsValid)
        {
            // A story can only receive all mails at once, so none is left.
            SetMails([], hasMore: false, callback);
            return;
        }
        var page = WebResponseProcessor.FindResult<GetMailListResponse>(WebProtocol.getMailPageList, reply);
        if (page?.UserMailItemList is not { } newMails)
            return;
        var previousMails = startIndex == 0 ? [] : dataList.Where(static mail => !mail.isMoreCell);
        bool isPageFull = page.MailListCount == page.RequestCount;
        SetMails([.. previousMails, .. initData.MailMapper.GetMailDataList(newMails)], hasMore: isPageFull, callback);
    }

    void SetMails(IReadOnlyList<MailData> mails, bool hasMore, Action callback)
    {
        currentCount = mails.Count;
        dataList = hasMore ? [.. mails, new MailData()] : [.. mails];
        callback();
    }

    void ApplyAndScrollToTop()
    {
        ApplyGiftBox();
        list.ScrollView.ResetPosition();
    }

    /// <summary>Updates the list without changing its scroll position.</summary>
    void ApplyGiftBox()
    {
        RewardAllButton.SetEnabled(currentCount > 0);
        emptyMarker.Object.Active = currentCount == 0;
        list.Update(dataList);
    }
}
