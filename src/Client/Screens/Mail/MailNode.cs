using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>A mail in its list, or the row below that fetches more.</summary>
public sealed partial class MailNode : UIReuseScrollViewCell
{
    readonly MailTake mailTake;

    public MailData? Data { get; private set; }
    public override int Index => Data?.Index ?? -1;

    public override void UpdateData(IReuseCellData? data)
    {
        Data = data as MailData;
        if (Data != null)
            OnPropertyChanged(Data);
    }

    public void OnPropertyChanged(MailData mail)
    {
        MailContents.Object.Active = !mail.isMoreCell;
        MoreContents.Object.Active = mail.isMoreCell;
        if (mail.isMoreCell)
            return;
        (MailContents.Title, MailContents.Subtitle) = (mail.Title, mail.Describe());
        RemainTime.Text = string.IsNullOrEmpty(mail.UserMailItem.ExpireDate)
            ? "UNLIMITED".UiLocalize()
            : TimeSpan.FromSeconds(mail.UserMailItem.RemainTime).TimeSpanToDHMString();
        receiveButton.SetEnabled(MailTake.CanTake(mail) && !ScenarioPlayer.IsOpen); // the mails of a story are taken all at once
        RewardSlot.Object.Active = true;
        RewardSlot.OnPropertyChanged(
            MailContents.Subtitle != "" ? mail : VL2Util.MakeRewardData(RewardType.RT_ITEM, 0, mail.RewardValue)
        ); // a warning sign
    }

    void OnClickEvent()
    {
        if (Data is { isMoreCell: false } mail)
            mailTake.TakeMailItem(mail);
    }
}
