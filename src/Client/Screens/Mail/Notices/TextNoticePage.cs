using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Shows the list of notices and the text of the selected one.</summary>
public sealed partial class TextNoticePage : MailPopupPage
{
    /// <summary>Null until the list was loaded, which happens each time the mailbox opens.</summary>
    List<TextNoticePreviewData>? noticeList;
    TextNoticePreviewData? currentNoticeData;

    public override void OnOpen(MailPopup parent, MailPopupInitData initData)
    {
        base.OnOpen(parent, initData);
        if (initData.MailMapper.GetTextNoticePreviewDataList() == null)
            new WebRequest2().getTextNoticeList().LoadingRequest(_ => ApplyTextNotice(), ApplyTextNotice);
        else
            ApplyTextNotice();
    }

    /// <summary>Selects the first notice unless one is already selected.</summary>
    public override void OnShow()
    {
        if (currentNoticeData == null && noticeList is [var first, ..])
            Select(first);
    }

    /// <summary>Opens the touched link in the browser. Shows a message if it is not a web page.</summary>
    public void OnClickLabel()
    {
        if (NoticeDetailContent.TouchedLink is not { Length: > 0 } link)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        if (!Platform.Device.OpenUrl(link))
            Toast.Instance.ShowMiddleToast("WEB_PAGE_FAILED".UiLocalize());
    }

    void OnClickSlot(TextNoticePreviewData notice)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        if (notice != currentNoticeData)
            Select(notice);
    }

    void ApplyTextNotice()
    {
        if (!IsAlive)
            return;
        noticeList =
        [
            .. (initData.MailMapper.GetTextNoticePreviewDataList() ?? [])
                .OrderBy(static notice => notice.Preview.Sequence)
                .ThenByDescending(static notice => notice.Preview.NoticeId),
        ];
        bool isEmpty = noticeList.Count == 0;
        notices.Object.Active = !isEmpty;
        emptyMarker.Object.Active = isEmpty;
        list.Show(noticeList);
        if (IsOn)
            OnShow();
    }

    void Select(TextNoticePreviewData notice)
    {
        currentNoticeData?.Selected = false;
        currentNoticeData = notice;
        notice.Selected = true;
        NoticeDetailTitle.Text = notice.Preview.Title;
        int id = notice.Preview.NoticeId;
        bool isNew = notice.ShouldRequestDetail;
        ShowDetail(isNew ? "" : initData.MailMapper.GetTextNoticeDetail(id));
        if (isNew)
            initData.MailMapper.RequestTextNoticeDetail(
                id,
                _ =>
                {
                    if (IsAlive && currentNoticeData == notice)
                        ShowDetail(initData.MailMapper.GetTextNoticeDetail(id));
                }
            );
    }

    /// <summary>
    /// Shows the text of the selected notice. Also updates the list, because the notice may not count as new anymore.
    /// </summary>
    void ShowDetail(string text)
    {
        // Dark gray, except for parts of the text with a color of their own.
        NoticeDetailContent.SetMarkup($"[1B1B1D]{Markup.Close(text)}[-]");
        NoticeDetailScrollView.ResetPosition();
        list.Update();
    }
}
