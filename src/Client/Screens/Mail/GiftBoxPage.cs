namespace Velmora;

/// <summary>The mails with gifts, which are taken one by one or all at once.</summary>
public sealed partial class GiftBoxPage : MailPopupPage
{
    const int PageSize = 100;

    List<MailData> dataList = [];

    /// <summary>How many mails stand in the list: the next page begins behind them.</summary>
    int currentCount;

    public override void OnOpen(MailPopup parent, MailPopupInitData initData)
    {
        base.OnOpen(parent, initData);
        initData.MailMapper.RemoveTicker();
        RequestMailList(0, ApplyGiftBox);
    }

    /// <summary>A mail was taken.</summary>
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
            reply =>
                ResponseGetMailPageList(
                    reply,
                    0,
                    () =>
                    {
                        ApplyAndScrollToTop();
                        if (ScenarioPlayer.Inst is { IncludedRewardDataList.Count: 0 })
                            ContinueStory(); // a quest that is played again brings nothing
                        else
                            WebRequest2.UI.ShowMessage(
                                currentCount == 0 ? "MAIL_RECEIVE_ALL" : "MAIL_RECEIVE_MOST",
                                ContinueStory
                            );
                    }
                )
        );

    static void ContinueStory() => ScenarioPlayer.Inst?.SendScenarioMessage("CONTENTS_COMPLETE");

    /// <summary>In a story the mails are the story's own, and nobody is asked.</summary>
    void RequestMailList(int startIndex, Action callback)
    {
        if (ScenarioPlayer.IsValid)
            SetMails(initData.MailMapper.GetMailDataList([]), hasMore: false, callback);
        else
            new WebRequest2()
                .getMailPageList(startIndex, PageSize)
                .LoadingRequest(reply => ResponseGetMailPageList(reply, startIndex, callback));
    }

    /// <summary>A reply without a list changes nothing.</summary>
    void ResponseGetMailPageList(string reply, int startIndex, Action callback)
    {
        if (!IsAlive)
            return;
        if (ScenarioPlayer.IsValid)
            SetMails([], hasMore: false, callback);
        else if (
            WebResponseProcessor.FindResult<GetMailListResponse>(WebProtocol.getMailPageList, reply) is
            { UserMailItemList: { } mails } newMails
        )
        {
            var previousMails = startIndex == 0 ? [] : dataList.Where(static mail => !mail.isMoreCell);
            SetMails(
                [.. previousMails, .. initData.MailMapper.GetMailDataList(mails)],
                newMails.RequestCount == newMails.MailListCount,
                callback
            );
        }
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

    /// <summary>The list stays where it is.</summary>
    void ApplyGiftBox()
    {
        RewardAllButton.SetEnabled(currentCount > 0);
        emptyMarker.Object.Active = currentCount == 0;
        list.Update(dataList);
    }
}
