/*
 * Asks which of two accounts to keep, in two pages that ShowPage switches between. Open fills the
 * cards and stores the callback; a click on a card passes through ToggleSelection to Select, which
 * also prepares the card on the confirmation page. Confirm reports the decision and closes the
 * popup, and OnClose reports 0 and 0 if no decision was made.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Lets the player keep one of two accounts: the guest account or that of another service.</summary>
public sealed class UserDataSelectPopup : Popup
{
    /// <summary>
    /// The headings are fixed by position, so the guest account must come first in the list given
    /// to Open and the other one second.
    /// </summary>
    readonly AccountCard[] cards =
    [
        new() { Heading = "ACCOUNT_GUEST".UiLocalize() },
        new() { Heading = "ACCOUNT_SERVICE".UiLocalize() },
    ];
    readonly AccountCard confirmCard = new() { IsSelected = true };
    readonly VL2ButtonDirection selectButton = Button(
        "ACCOUNT_KEEP".UiLocalize(),
        ButtonStyles.Primary,
        Theme.Popups.ButtonWidth
    );

    Column selectPage = null!;
    Column confirmPage = null!;
    UserInfo[] userInfoList = [];
    UserInfo? selectedUserInfo;
    Action<int, int>? result;

    /// <summary>The open popup, or null.</summary>
    public static UserDataSelectPopup? Inst
    {
        // A destroyed popup counts as null here, so nothing has to reset the property on closing.
        get => field is { IsAlive: true } ? field : null;
        private set;
    }

    public sealed record UserInfo(
        string MemberId,
        int GUID,
        int Level,
        string Nickname,
        int StarCount,
        int Gold,
        int StarPoint
    );

    /// <param name="callback">
    /// Called with the IDs of the account to keep and of the other one, or with 0 and 0 if the player closes the popup
    /// without a decision.
    /// </param>
    public static void Open(IEnumerable<UserInfo> accounts, Action<int, int> callback)
    {
        var popup = CreatePopup<UserDataSelectPopup>();
        popup.result = callback;
        // Accounts beyond the two cards are dropped. With fewer accounts, Zip leaves the remaining
        // cards unfilled.
        popup.userInfoList = [.. accounts.Take(popup.cards.Length)];
        foreach (var (card, info) in popup.cards.Zip(popup.userInfoList))
            Fill(card, info);
        // Starts without a selection, which disables the button that leads to the confirmation
        // page.
        popup.Select(null);
        Inst = popup;
        popup.Open();
    }

    protected override void Build()
    {
        selectPage = Column(
            TextGap,
            Title("ACCOUNT_SELECT_TITLE".UiLocalize()),
            Row(Theme.Gap, [.. cards.Select((card, index) => card.OnClick(() => ToggleSelection(index)))]),
            selectButton.OnClick(() => ShowPage(isSelecting: false))
        );
        confirmPage = Column(
            TextGap,
            Title("ACCOUNT_CONFIRM_TITLE".UiLocalize()),
            confirmCard,
            Row(
                Theme.Popups.ButtonGap,
                Button("ACCOUNT_BACK".UiLocalize(), width: Theme.Popups.ButtonWidth)
                    .OnClick(() => ShowPage(isSelecting: true)),
                Button("ACCOUNT_CONFIRM".UiLocalize(), ButtonStyles.Primary, Theme.Popups.ButtonWidth).OnClick(Confirm)
            )
        );
        var card = PopupCard("people", selectPage, confirmPage);
        CloseButton(card).OnClick(Close);
        SetContent(card);
        ShowPage(isSelecting: true);
    }

    protected override void OnOpen() => VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);

    protected override void OnClose() => result?.Invoke(0, 0);

    static void Fill(AccountCard card, UserInfo info) =>
        card.Show(
            info.Nickname,
            info.Level,
            ("star", Theme.Pink, info.StarCount),
            ("G", Theme.Gold, info.Gold),
            ("gem", Theme.Gem, info.StarPoint)
        );

    /// <summary>Selects an account. If it is already selected, none is selected afterwards.</summary>
    void ToggleSelection(int index)
    {
        // A card without an account gives null, so clicking it clears the selection.
        var info = userInfoList.ElementAtOrDefault(index);
        Select(info == selectedUserInfo ? null : info);
    }

    void Select(UserInfo? info)
    {
        selectedUserInfo = info;
        selectButton.SetEnabled(info != null);
        // UserInfo is a record, so this compares the contents and not the references.
        foreach (var (card, cardInfo) in cards.Zip(userInfoList))
            card.IsSelected = cardInfo == info;
        if (info == null)
            return;
        Fill(confirmCard, info);
        // Copies the heading from the card at the same index, so that the confirmation page names
        // the same kind of account.
        confirmCard.Heading = cards[Array.IndexOf(userInfoList, info)].Heading;
    }

    void ShowPage(bool isSelecting)
    {
        selectPage.SetActive(isSelecting);
        confirmPage.SetActive(!isSelecting);
    }

    void Confirm()
    {
        var callback = result;
        // Cleared before Close, because OnClose would otherwise call the callback a second time
        // with 0 and 0.
        result = null;
        var otherInfo = userInfoList.FirstOrDefault(info => info != selectedUserInfo);
        // A selection exists here because the confirmation page is only reached through a button
        // that is disabled without one. If accounts 11 and 22 are listed and 22 is selected, the
        // callback gets 22 and 11; if 11 is the only account, it gets 11 and 0.
        callback?.Invoke(selectedUserInfo!.GUID, otherInfo?.GUID ?? 0);
        Close();
    }
}
