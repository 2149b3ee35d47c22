/*
 * Displays the player's migration code with a button that copies it, and an address panel that
 * stays hidden until the player asks for an e-mail. The loading block supplies the user data that
 * goes into the text of the mail. A valid address leads to a web request, and its reply hides the
 * panel again and reports success or failure.
 */
using System.Text.RegularExpressions;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows the code that transfers the account to another edition of the game, and sends it by e-mail on request.
/// </summary>
[LoadingBlockDefinition(typeof(MigrationCodeViewPopupLoadingBlock))]
public sealed class MigrationCodeViewPopup : DataPopup
{
    const int MaxAddressLength = 64;

    /// <summary>Matches e-mail addresses whose host is a domain or an IPv4 address.</summary>
    static readonly Regex addressPattern = new(
        @"^(([\w-]+\.)+[\w-]+|([a-zA-Z]|[\w-]{2,}))@((([01]?[0-9]{1,2}|25[0-5]|2[0-4][0-9])\.){3}([01]?[0-9]{1,2}|25[0-5]|2[0-4][0-9])|([a-zA-Z]+[\w-]+\.)+[a-zA-Z]{2,4})\z",
        RegexOptions.NonBacktracking
    );

    readonly InputField emailAddress = Input(ContentWidth, "MIGRATION_CODE_ADDRESS".UiLocalize(), MaxAddressLength)
        .Large();
    Column addressInputPanel = null!;

    /// <summary>
    /// The parameter is null because MakePopupInitData takes the user from userDataManager and
    /// ignores it.
    /// </summary>
    public static MigrationCodeViewPopup Create() => CreatePopup<MigrationCodeViewPopup>(null);

    /// <summary>
    /// The whole text must match, so callers trim it first. Before the @, a single letter is
    /// enough, but a single digit is not. Each part of a domain name except the last starts with a
    /// letter and has at least two characters, and the last part has two to four letters.
    /// </summary>
    public static bool IsValidEmail(string? email) => email != null && addressPattern.IsMatch(email);

    /// <summary>Hides the input field for the address if it is visible. Otherwise, closes the popup.</summary>
    public override bool OnBack()
    {
        // An open nested popup takes precedence: the base method then handles the press, even if
        // the address panel is visible.
        if (NestedTrack.Current != null || !addressInputPanel.Object.Active)
            return base.OnBack();
        HideAddressInputPanel();
        return true;
    }

    protected override void Build()
    {
        addressInputPanel = Column(
            TextGap,
            emailAddress,
            Button("MIGRATION_CODE_SEND".UiLocalize(), ButtonStyles.Primary, Theme.Popups.ButtonWidth)
                .OnClick(OnClickEmailAddressConfirm)
        );
        var card = PopupCard(
            "key",
            Title("OPTION_ITEM_MIGRATIONCODEVIEW".UiLocalize()),
            Message("MIGRATION_CODE_MORE_INFO".UiLocalize(), ContentWidth),
            CodeInputPopup.CreateOwnCodeRow(ClientAuthInfo.Instance.MigrationCode),
            Button("MIGRATION_CODE_BY_MAIL".UiLocalize(), icon: "mail")
                .OnClick(() => addressInputPanel.SetActive(true)),
            addressInputPanel
        );
        card.Gap = TextGap;
        CloseButton(card).OnClick(Close);
        // The panel is part of the card from the start, so it has to be hidden before the popup
        // appears. OnBack relies on this state to decide what a press does.
        HideAddressInputPanel();
        SetContent(card);
    }

    protected override void OnOpen() { }

    protected override void OnClose() { }

    void HideAddressInputPanel()
    {
        addressInputPanel.SetActive(false);
        emailAddress.Text = "";
    }

    void OnClickEmailAddressConfirm()
    {
        // This copy is used for the check, the request and the messages. It keeps the address
        // after HideAddressInputPanel has emptied the input field.
        string email = emailAddress.Text.Trim();
        if (!IsValidEmail(email))
        {
            ShowMessage("MIGRATION_CODE_EMAIL_VALIDATION_FAIL", email);
            return;
        }
        var user = ((MigrationCodeViewPopupInitData)InitData!).UserStatusMapper;
        string body = "MIGRATION_CODE_SEND_MAIL_BODY".UiLocalize(
            ClientAuthInfo.Instance.MigrationCode,
            user.Asset.NickName,
            user.Level,
            "" // An optional note at the end of the text.
        );
        new WebRequest2()
            .sendEmail(email, "MIGRATION_CODE_SEND_MAIL_SUBJECT".UiLocalize(), body)
            .SendWithReply(
                this,
                isSent =>
                {
                    // Runs for both outcomes, so after a failure the player has to open the panel
                    // and enter the address again.
                    HideAddressInputPanel();
                    ShowMessage(isSent ? "MIGRATION_CODE_SEND_EMAIL_SUCCESS" : "MIGRATION_CODE_SEND_EMAIL_FAIL", email);
                }
            );
    }

    static void ShowMessage(string key, string email)
    {
        // The text from the string table has a placeholder, which Fill replaces with the address.
        var texts = StringAccessor.Popup.GetPopupString(key);
        WebRequest2.UI.ShowMessage(texts.Title, texts.Text.Fill(email));
    }
}

public sealed class MigrationCodeViewPopupInitData : PopupInitData
{
    public required IUserStatusMapper UserStatusMapper { get; init; }
}

public sealed class MigrationCodeViewPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new MigrationCodeViewPopupInitData { UserStatusMapper = userDataManager.User };
}
