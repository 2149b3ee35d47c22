using Orrik.Foundation;
using Velmora.Data;
using static Velmora.NewCommonPopup.POPUP_RESULT;

namespace Velmora;

/// <summary>Lets the player choose her name, the first one or another. Another one costs a ticket.</summary>
[LoadingBlockDefinition(typeof(NickNamePopupLoadingBlock))]
public sealed partial class NickNamePopup : DataPopup
{
    const int ShortestName = 2;
    const int LongestName = 16;
    const int ChangeTicket = 9;
    const int ItemTab = 5;

    NickNamePopupInitData Data => (NickNamePopupInitData)InitData!;
    NickNamePopupParam Wish => Data.Param;
    bool IsFirstName => Wish.BeforeNickName == "";
    int Tickets => Data.UserMgr.ItemManager.GetItem(ChangeTicket).Count + (Wish.HasTicket ? 1 : 0);

    public static NickNamePopup Create(NickNamePopupParam param) => CreatePopup<NickNamePopup>(param);

    public bool CheckNicknameLength() => nameInput.Text.Length is >= ShortestName and <= LongestName;

    protected override void Created()
    {
        base.Created();
        nameInput.Input.Filter = static (_, _, letter) => VL2Util.IsCharPermittedForNick(letter) ? letter : '\0';
        nameInput.Input.Changed += ShowLength;
        nameInput.Input.Submitted += OnSubmitInputNickName;
        randomButton.Clicked.Add(OnClickRandomNickName);
        okButton.Clicked.Add(OnClickOKButton);
        closeButton.Clicked.Add(Close);
    }

    protected override void OnOpen()
    {
        CloseableByBackButton = Wish.ShowCloseButton; // nobody leaves the prologue without a name
        closeButton.SetActive(Wish.ShowCloseButton);
        titleLabel.Text = (IsFirstName ? "NICKNAME_TITLE" : "NICKNAME_TITLE_AGAIN").UiLocalize();
        nameInput.Text = Wish.BeforeNickName;
        ShowLength();
        ShowTickets();
        nameInput.Input.Focus();
        Run(LoadNames());
    }

    protected override void OnClose() { }

    IEnumerator<object?> LoadNames()
    {
        using var locked = InputLock.Take(this);
        yield return Run(Data.NicknameRecommendMapper.CR_LoadNicknameRecommendString(null));
    }

    /// <summary>The hint goes red only once the player is done with a name that won't do.</summary>
    void OnSubmitInputNickName()
    {
        nameInput.Input.Unfocus();
        bool isBad = nameInput.IsBad = !CheckNicknameLength();
        if (isBad)
            infoLabel.Color = Theme.Bad;
    }

    void ShowLength()
    {
        bool isGood = CheckNicknameLength();
        okButton.SetEnabled(isGood);
        if (!isGood)
            return;
        nameInput.IsBad = false;
        infoLabel.Color = Theme.SoftInk;
    }

    void ShowTickets()
    {
        ticketMark.SetActive(!IsFirstName);
        ticketMark.Text = "HX_PRODUCER_NAME_NICKCHANGETICKET_AMOUNT".UiLocalize(Tickets);
    }

    void OnClickRandomNickName() =>
        nameInput.Text = $"{Data.NicknameRecommendMapper.GetRandomNickname()}{DateTime.UtcNow.Ticks % 1000:000}";

    void OnClickOKButton()
    {
        string name = nameInput.Text;
        if (!CheckNicknameLength())
            return;
        if (!name.All(VL2Util.IsCharPermittedForNick))
            NestedTrack.Show(NewCommonPopup.CreateOneEx("WRONG_NICKNAME"));
        else if (name == Wish.BeforeNickName)
            NestedTrack.Show(NewCommonPopup.CreateOneEx("SAME_NICKNAME_BEFORE"));
        else if (IsFirstName || Tickets > 0)
            AskToConfirm(name);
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

    void AskToConfirm(string name)
    {
        var words = StringAccessor.Popup.GetPopupString("NICKNAME_CHANGE_CONFIRM");
        NestedTrack.Show(
            NewCommonPopup.CreateTwoEx(
                words.Title,
                words.Text.Fill(name),
                words.PositiveButtonText,
                words.NegativeButtonText,
                enableCloseButton: false,
                answer =>
                {
                    if (answer != RESULT_TWO_OK)
                        return;
                    AppsflyerInstance.CompleteRegistration();
                    new WebRequest2()
                        .setUserNickname(name, Wish.SelectRegionId)
                        .getItemInvenList()
                        .Ask(
                            this,
                            isTaken =>
                            {
                                if (isTaken)
                                    ShowResult(name);
                            },
                            refusal: "WRONG_NICKNAME"
                        );
                }
            )
        );
    }

    void OnClickPurchaseNickChangeTicket() => WebRequest2.Front.OpenScene(GameDefine.ENUM_SCENE_SHOP, 0, ItemTab);

    void ShowResult(string name)
    {
        Wish.OnSetNickNameComplete?.Invoke(name);
        if (IsFirstName)
        {
            SDKManager.GetInstance().SetGameInfo(Data.UserMgr);
            SDKManager.GetInstance().UpdateRegData();
            Close();
            return;
        }
        ShowTickets();
        var words = StringAccessor.Popup.GetPopupString("NICKNAME_CHANGE_COMPLETE");
        WebRequest2.Front.ShowMessage(words.Title, words.Text.Fill(name), words.PositiveButtonText, Close);
    }
}

public sealed class NickNamePopupParam : PopupParam
{
    /// <summary>Empty for the first name.</summary>
    public string BeforeNickName { get; init; } = "";

    /// <summary>Hears the new name once the server has taken it.</summary>
    public Action<string>? OnSetNickNameComplete { get; init; }

    /// <summary>Where the player lives from now on, 0 to stay.</summary>
    public int SelectRegionId { get; init; }

    public bool ShowCloseButton { get; init; }

    /// <summary>The ticket for another name lies in a mail, not among the player's items.</summary>
    public bool HasTicket { get; init; }
}

public sealed class NickNamePopupInitData : PopupInitData
{
    public required NickNamePopupParam Param { get; init; }
    public required VL2UserManager UserMgr { get; init; }

    /// <summary>Names for those who can't think of one.</summary>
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
