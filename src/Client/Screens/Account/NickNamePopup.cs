using Orrik.Foundation;
using Velmora.Data;
using static Velmora.NewCommonPopup.POPUP_RESULT;

namespace Velmora;

/// <summary>Lets the player choose a name. The first name is free, every change costs a ticket.</summary>
[LoadingBlockDefinition(typeof(NickNamePopupLoadingBlock))]
public sealed partial class NickNamePopup : DataPopup
{
    const int MinNameLength = 2;
    const int MaxNameLength = 16;
    const int TicketItemId = 9;
    const int ShopItemTab = 5;

    NickNamePopupInitData Data => (NickNamePopupInitData)InitData!;
    NickNamePopupParam Param => Data.Param;
    bool IsFirstName => Param.BeforeNickName == "";
    int TicketCount => Data.UserMgr.ItemManager.GetItem(TicketItemId).Count + (Param.HasTicket ? 1 : 0);

    public static NickNamePopup Create(NickNamePopupParam param) => CreatePopup<NickNamePopup>(param);

    public bool CheckNicknameLength() => nameInput.Text.Length is >= MinNameLength and <= MaxNameLength;

    protected override void Created()
    {
        base.Created();
        nameInput.Input.Filter = static (_, _, letter) => VL2Util.IsCharPermittedForNick(letter) ? letter : '\0';
        nameInput.Input.Changed += UpdateValidity;
        nameInput.Input.Submitted += OnSubmitInputNickName;
        randomButton.Clicked.Add(OnClickRandomNickName);
        okButton.Clicked.Add(OnClickOKButton);
        closeButton.Clicked.Add(Close);
    }

    protected override void OnOpen()
    {
        // In the prologue, there is no way to continue without a name.
        CloseableByBackButton = Param.ShowCloseButton;
        closeButton.SetActive(Param.ShowCloseButton);
        titleLabel.Text = (IsFirstName ? "NICKNAME_TITLE" : "NICKNAME_TITLE_AGAIN").UiLocalize();
        nameInput.Text = Param.BeforeNickName;
        UpdateValidity();
        ShowTickets();
        nameInput.Input.Focus();
        Run(LoadRandomNames());
    }

    protected override void OnClose() { }

    IEnumerator<object?> LoadRandomNames()
    {
        using var locked = InputLock.Acquire(this);
        yield return Run(Data.NicknameRecommendMapper.CR_LoadNicknameRecommendString(null));
    }

    /// <summary>Marks a name of the wrong length. This only happens when the player has finished typing.</summary>
    void OnSubmitInputNickName()
    {
        nameInput.Input.Unfocus();
        bool isInvalid = !CheckNicknameLength();
        nameInput.IsInvalid = isInvalid;
        if (isInvalid)
            infoLabel.Color = Theme.TextColors.Red;
    }

    /// <summary>Enables the OK button if the name has a valid length, and then also removes the error mark.</summary>
    void UpdateValidity()
    {
        bool isValid = CheckNicknameLength();
        okButton.SetEnabled(isValid);
        if (!isValid)
            return;
        nameInput.IsInvalid = false;
        infoLabel.Color = Theme.SecondaryTextColor;
    }

    void ShowTickets()
    {
        ticketLabel.SetActive(!IsFirstName);
        ticketLabel.Text = "HX_PRODUCER_NAME_NICKCHANGETICKET_AMOUNT".UiLocalize(TicketCount);
    }

    /// <summary>
    /// Enters a random name. Three digits at its end make it unlikely that another player has the name.
    /// </summary>
    void OnClickRandomNickName() =>
        nameInput.Text = $"{Data.NicknameRecommendMapper.GetRandomNickname()}{DateTime.UtcNow.Ticks % 1000:000}";

    void OnClickOKButton()
    {
        string name = nameInput.Text;
        if (!CheckNicknameLength())
            return;
        if (!name.All(VL2Util.IsCharPermittedForNick))
            NestedTrack.Show(NewCommonPopup.CreateOneEx("WRONG_NICKNAME"));
        else if (name == Param.BeforeNickName)
            NestedTrack.Show(NewCommonPopup.CreateOneEx("SAME_NICKNAME_BEFORE"));
        else if (IsFirstName || TicketCount > 0)
            ConfirmName(name);
        else
            NestedTrack.Show(
                NewCommonPopup.CreateTwoEx(
                    "HX_ITEM_CHANGE_PD_NICKNAME",
                    answer =>
                    {
                        if (answer == RESULT_TWO_OK)
                            OnClickPurchaseNickChangeTicket();
                    }
                )
            );
    }

    void ConfirmName(string name)
    {
        var texts = StringAccessor.Popup.GetPopupString("NICKNAME_CHANGE_CONFIRM");
        NestedTrack.Show(
            NewCommonPopup.CreateTwoEx(
                texts.Title,
                texts.Text.Fill(name),
                texts.PositiveButtonText,
                texts.NegativeButtonText,
                enableCloseButton: false,
                answer =>
                {
                    if (answer == RESULT_TWO_OK)
                        SendName(name);
                }
            )
        );
    }

    void SendName(string name)
    {
        AppsflyerInstance.CompleteRegistration();
        new WebRequest2()
            .setUserNickname(name, Param.SelectRegionId)
            .getItemInvenList()
            .SendWithReply(
                this,
                isAccepted =>
                {
                    if (isAccepted)
                        ShowResult(name);
                },
                rejectedPopupKey: "WRONG_NICKNAME"
            );
    }

    void OnClickPurchaseNickChangeTicket() => WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_SHOP, param: ShopItemTab);

    void ShowResult(string name)
    {
        Param.OnSetNickNameComplete?.Invoke(name);
        if (IsFirstName)
        {
            SDKManager.GetInstance().SetGameInfo(Data.UserMgr);
            SDKManager.GetInstance().UpdateRegData();
            Close();
            return;
        }
        ShowTickets();
        var texts = StringAccessor.Popup.GetPopupString("NICKNAME_CHANGE_COMPLETE");
        WebRequest2.UI.ShowMessage(texts.Title, texts.Text.Fill(name), texts.PositiveButtonText, Close);
    }
}

public sealed class NickNamePopupParam : PopupParam
{
    /// <summary>The current name, or an empty string if the player has none yet.</summary>
    public string BeforeNickName { get; init; } = "";

    /// <summary>Called with the new name after the server has accepted it.</summary>
    public Action<string>? OnSetNickNameComplete { get; init; }

    /// <summary>ID of the region to which the player belongs, or 0 to leave it unchanged.</summary>
    public int SelectRegionId { get; init; }

    public bool ShowCloseButton { get; init; }

    /// <summary>
    /// Whether the player has a ticket for a new name in a mail, in addition to those among their items.
    /// </summary>
    public bool HasTicket { get; init; }
}

public sealed class NickNamePopupInitData : PopupInitData
{
    public required NickNamePopupParam Param { get; init; }
    public required VL2UserManager UserMgr { get; init; }

    /// <summary>Provides random names.</summary>
    public required INicknameRecommendMapper NicknameRecommendMapper { get; init; }
}

public sealed class NickNamePopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new NickNamePopupInitData
        {
            Param = (NickNamePopupParam)param!,
            UserMgr = userDataManager,
            NicknameRecommendMapper = tableDataManager.StringManager,
        };
}
