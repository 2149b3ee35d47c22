using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>A row in the list of mails: a mail, or the button below them that loads more.</summary>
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
        MailContents.Title = mail.Title;
        MailContents.Subtitle = mail.Describe();
        RemainTime.Text = string.IsNullOrEmpty(mail.UserMailItem.ExpireDate)
            ? "UNLIMITED".UiLocalize()
            : TimeSpan.FromSeconds(mail.UserMailItem.RemainTime).TimeSpanToDHMString();
        // The mails of a story can only be received all at once.
        receiveButton.SetEnabled(mailTake.CanTake(mail) && !ScenarioPlayer.IsOpen);
        RewardSlot.Object.Active = true;
        if (MailContents.Subtitle != "")
            RewardSlot.OnPropertyChanged(mail);
        else // Unknown contents appear as a warning sign, like an item that doesn't exist.
            RewardSlot.OnPropertyChanged(VL2Util.MakeRewardData(RewardType.RT_ITEM, 0, mail.RewardValue));
    }

    void OnClickEvent()
    {
        if (Data is { isMoreCell: false } mail)
            mailTake.TakeMailItem(mail);
    }
}
