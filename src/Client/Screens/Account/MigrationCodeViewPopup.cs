using System.Text.RegularExpressions;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Shows the code that brings the account to another edition, and sends it by mail.</summary>
[LoadingBlockDefinition(typeof(MigrationCodeViewPopupLoadingBlock))]
public sealed class MigrationCodeViewPopup : DataPopup
{
    const int LongestAddress = 64;

    /// <summary>Names with dots between, before a domain or four numbers.</summary>
    static readonly Regex address = new(
        @"^(([\w-]+\.)+[\w-]+|([a-zA-Z]|[\w-]{2,}))@((([01]?[0-9]{1,2}|25[0-5]|2[0-4][0-9])\.){3}([01]?[0-9]{1,2}|25[0-5]|2[0-4][0-9])|([a-zA-Z]+[\w-]+\.)+[a-zA-Z]{2,4})\z",
        RegexOptions.NonBacktracking
    );

    readonly InputField emailAddress = Input(InnerWidth, "MIGRATION_CODE_ADDRESS".UiLocalize(), LongestAddress).Large();
    Column addressInputPanel = null!;

    public static MigrationCodeViewPopup Create() => CreatePopup<MigrationCodeViewPopup>(null);

    public static bool IsValidEmail(string? email) => email != null && address.IsMatch(email);

    /// <summary>The back key takes the field away before the popup.</summary>
    public override bool OnBack()
    {
        if (NestedTrack.Current != null || !addressInputPanel.Object.Active)
            return base.OnBack();
        HideAddressInputPanel();
        return true;
    }

    protected override void Build()
    {
        addressInputPanel = Column(
            TextDown,
            emailAddress,
            Button("MIGRATION_CODE_SEND".UiLocalize(), Look.Go, Theme.Popups.ButtonWidth)
                .Then(OnClickEmailAddressConfirm)
        );
        var card = PopupCard(
            "key",
            Title("OPTION_ITEM_MIGRATIONCODEVIEW".UiLocalize()),
            Message("MIGRATION_CODE_MORE_INFO".UiLocalize(), InnerWidth),
            CodeInputPopup.OwnCode(ClientAuthInfo.Instance.MigrationCode),
            Button("MIGRATION_CODE_BY_MAIL".UiLocalize(), icon: "mail").Then(() => addressInputPanel.SetActive(true)),
            addressInputPanel
        );
        card.Gap = TextDown;
        CloseButton(card).Then(Close);
        HideAddressInputPanel();
        Dress(card);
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
        string email = emailAddress.Text.Trim();
        if (!IsValidEmail(email))
        {
            Tell("MIGRATION_CODE_EMAIL_VALIDATION_FAIL", email);
            return;
        }
        var user = ((MigrationCodeViewPopupInitData)InitData!).UserStatusMapper;
        string body = "MIGRATION_CODE_SEND_MAIL_BODY".UiLocalize(
            ClientAuthInfo.Instance.MigrationCode,
            user.Asset.NickName,
            user.Level,
            ""
        );
        new WebRequest2()
            .sendEmail(email, "MIGRATION_CODE_SEND_MAIL_SUBJECT".UiLocalize(), body)
            .Ask(
                this,
                isSent =>
                {
                    HideAddressInputPanel();
                    Tell(isSent ? "MIGRATION_CODE_SEND_EMAIL_SUCCESS" : "MIGRATION_CODE_SEND_EMAIL_FAIL", email);
                }
            );
    }

    static void Tell(string key, string email)
    {
        var words = StringAccessor.Popup.GetPopupString(key);
        WebRequest2.Front.ShowMessage(words.Title, words.Text.Fill(email));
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
