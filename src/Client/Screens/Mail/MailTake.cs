using Orrik.Foundation;
using Velmora.Data;
using static Velmora.NewCommonPopup.POPUP_RESULT;

namespace Velmora;

/// <summary>
/// Receives the contents of mails. Depending on the contents, it first checks for free space or asks the player, and
/// then reloads the parts of the player's data that have changed.
/// </summary>
/// <param name="received">Called with the ID of the mail after the server has granted its contents.</param>
/// <param name="popupOpener">Opens a popup on the track of the mailbox.</param>
public sealed class MailTake(Action<int> received, Action<Popup> popupOpener)
{
    static VL2UserManager Player => VL2Util.User;

    /// <summary>
    /// Returns whether the contents can be received here. Friendship points can't, nor can anything that no table
    /// contains.
    /// </summary>
    public bool CanTake(MailData mail) => FindHandler(mail) != null;

    /// <summary>Receives the contents of a mail. Does nothing if <see cref="CanTake"/> returns false.</summary>
    public void TakeMailItem(MailData mail) => FindHandler(mail)?.Invoke(mail);

    /// <summary>Returns the method that receives the contents of a mail, or null if there is none.</summary>
    Action<MailData>? FindHandler(MailData mail) =>
        mail.RewardType switch
        {
            RewardType.RT_ASSET when mail.AssetBase is { Type: AssetType.Stamina } => TakeStamina,
            RewardType.RT_ASSET when mail.AssetBase is { Type: not AssetType.SocialPoint } => Take,
            RewardType.RT_ITEM => FindHandler(mail.ItemBase),
            RewardType.RT_STAFF => TakeStaff,
            RewardType.RT_CHARACTER or RewardType.RT_CHARACTER_DETAIL when mail.CharacterBase != null => TakeStars,
            RewardType.RT_CHARACTER_PIECE when mail.CharacterBase != null => Take,
            RewardType.RT_COSTUME when mail.CostumeBase != null => Take,
            RewardType.RT_SONG when mail.SongBase != null => TakeSong,
            _ => null,
        };

    Action<MailData>? FindHandler(ItemBase? item) =>
        item?.Type switch
        {
            ItemType.IMT_TICKET or ItemType.IMT_TICKET_PIECE or ItemType.IMT_EVENT or ItemType.IMT_AWAKE => Take,
            ItemType.IMT_EXP => UseExpBooster,
            ItemType.IMT_NICKNAME => UseRenameTicket,
            ItemType.IMT_GACHA when item.SubType == ItemSubType.IST_ITEM => OpenItemBox,
            ItemType.IMT_GACHA when item.SubType == ItemSubType.IST_CHARACTER => OpenStarBox,
            _ => null,
        };

    /// <summary>Returns whether the player has space for this many more stars. If not, shows a message.</summary>
    static bool CheckSpaceFor(int stars)
    {
        if (Player.CharacterManager.GetEmptyInvenCount() >= stars)
            return true;
        NewCommonPopup.CreateOneEx("CHARACTER_HAVE_MAX").Open();
        return false;
    }

    /// <summary>
    /// Returns the material to request from a box that offers a choice, or an empty string for any other box. Players
    /// can't choose it, so it is always the material for vocals.
    /// </summary>
    static string GetBoxChoice(ItemBase box) =>
        box.SelectType is SelectType.AwakeType1 or SelectType.AwakeType2 or SelectType.AwakeType3 ? "VOCAL" : "";

    void Take(MailData mail) =>
        new WebRequest2().getMailReward(mail.MailId).getHoldings(mail.RewardType).LoadingRequest(_ => ShowReward(mail));

    void TakeStamina(MailData mail)
    {
        if (new StaminaChecker(Player.User).Check(mail.RewardValue))
            Take(mail);
    }

    void TakeStaff(MailData mail)
    {
        if (new StaffInvenChecker(Player.StaffManager, Player.User).Check(1))
            Take(mail);
    }

    void TakeStars(MailData mail)
    {
        if (CheckSpaceFor(mail.RewardValue))
            Take(mail);
    }

    void OpenItemBox(MailData mail) =>
        OpenBox(mail, GetBoxChoice(mail.ItemBase!), RewardType.RT_ITEM, _ => NotifyReceived(mail));

    void OpenStarBox(MailData mail)
    {
        if (!CheckSpaceFor(mail.ItemBase!.Value))
            return;
        OpenBox(
            mail,
            "",
            RewardType.RT_CHARACTER,
            stars => ShowReward(mail, "MAIL_STAR_BOX".UiLocalize(JoinNames(stars)))
        );
    }

    /// <summary>Opens a box with random contents.</summary>
    /// <param name="opened">Called with the contents, unless the server rejects the request.</param>
    void OpenBox(MailData mail, string choice, RewardType content, Action<IEnumerable<Reward>> opened) =>
        new WebRequest2()
            .receiveGachaMail(mail.MailId, choice)
            .getHoldings(content)
            .SendWithReply<GetGachaMailResponse>(box =>
            {
                if (box != null)
                    opened(box.RewardList);
            });

    static string JoinNames(IEnumerable<Reward> stars) =>
        string.Join(", ", stars.Select(static star => VL2Util.MakeRewardData(star).CharacterBase?.Name));

    /// <summary>Asks the player whether to activate a bonus on experience points, and activates it.</summary>
    void UseExpBooster(MailData mail)
    {
        var texts = StringAccessor.Popup.GetPopupString("USE_EXP_BOOSTER");
        popupOpener(
            NewCommonPopup.CreateTwoEx(
                texts.Title,
                texts.Text.Fill(mail.ItemBase!.Value),
                "",
                "",
                enableCloseButton: false,
                answer =>
                {
                    if (answer == RESULT_TWO_OK)
                        ActivateExpBooster(mail);
                }
            )
        );
    }

    void ActivateExpBooster(MailData mail) =>
        new WebRequest2()
            .getMailReward(mail.MailId)
            .getHoldings(RewardType.RT_ASSET, RewardType.RT_ITEM)
            .LoadingRequest(_ => NotifyReceived(mail));

    /// <summary>
    /// Lets the player choose another name. The mail is the ticket for it and is used up afterwards.
    /// </summary>
    void UseRenameTicket(MailData mail)
    {
        var account = Player.User.Asset;
        popupOpener(
            NickNamePopup.Create(
                new()
                {
                    BeforeNickName = account.NickName,
                    SelectRegionId = account.RegionId,
                    ShowCloseButton = true,
                    HasTicket = true,
                    OnSetNickNameComplete = _ =>
                        new WebRequest2().getMailReward(mail.MailId).LoadingRequest(_ => NotifyReceived(mail)),
                }
            )
        );
    }

    void TakeSong(MailData mail) =>
        new WebRequest2()
            .getMailReward(mail.MailId)
            .getHoldings(RewardType.RT_SONG)
            .LoadingRequest(_ =>
            {
                WebRequest2.UI.OpenPopup("SongUnlockPopup", new SongUnlockPopupParam { SongId = mail.RewardId });
                NewMaker.song.SetIsNew(mail.RewardId, true);
                TickerManager.Instance.FindNode("SOLO_NEW").UpdateNodeTicker();
                NotifyReceived(mail);
            });

    /// <summary>Shows the received contents in a popup.</summary>
    /// <param name="details">Text to add to the text of the popup.</param>
    void ShowReward(MailData mail, string details = "")
    {
        var popup = NewCommonRewardPopup.Create(mail, NewCommonRewardPopup.PopupTextType.ToInventory);
        popup.AppendText(details);
        popupOpener(popup);
        NotifyReceived(mail);
    }

    void NotifyReceived(MailData mail) => received(mail.MailId);
}
