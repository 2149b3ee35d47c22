using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Lets the player enter a coupon, a friend's code or a transfer code.</summary>
public sealed class CouponInputPopup : CodeInputPopup
{
    /// <summary>
    /// Keys of the lines above the input field, one row for each type of code. The first one is also the key of
    /// the title.
    /// </summary>
    static readonly string[][] descriptionKeys =
    [
        ["COUPON_CODE_INPUT", "COUPON_NOTICE_1", "COUPON_NOTICE_2"],
        ["COUPON_FRIEND_DESC1", "COUPON_FRIEND_DESC2"],
        ["TRANSFER_INPUT_CODE"],
    ];

    public enum COUPON_TYPE
    {
        CT_SETTING,
        CT_FRIEND,
        CT_TRANSFER,
        MAX,
    }

    /// <summary>Called with the entered code when the player presses OK.</summary>
    public Action<string>? OnCloseCallback { get; set; }

    public static CouponInputPopup Create(COUPON_TYPE type, Action<string> onCloseCallback)
    {
        var popup = CreatePopup<CouponInputPopup>();
        popup.OnCloseCallback = onCloseCallback;
        popup.ShowType(type);
        return popup;
    }

    public void ShowType(COUPON_TYPE type)
    {
        var keys = descriptionKeys[(int)type];
        SetDescription(StringAccessor.Popup.GetTitle(keys[0]), keys.Select(static key => key.UiLocalize()));
    }

    protected override string Icon => "ticket";

    protected override void OnClickOKButton() => OnCloseCallback?.Invoke(Code);
}

/// <summary>Shows the player's own transfer code and lets them enter the code of another account.</summary>
public sealed class TransferCodePopup : CodeInputPopup
{
    /// <summary>Called with the entered code when the player presses OK.</summary>
    public Action<string>? OnCloseCallback { get; set; }

    public static TransferCodePopup Create(Action<string> onCloseCallback)
    {
        var popup = CreatePopup<TransferCodePopup>();
        popup.OnCloseCallback = onCloseCallback;
        return popup;
    }

    protected override void Build()
    {
        SetDescription("TRANSFER_TITLE".UiLocalize(), "TRANSFER_OWN_CODE".UiLocalize());
        Lines.With(
            CreateOwnCodeRow(ClientAuthInfo.Instance.TransferCode),
            CreateLine("TRANSFER_INPUT_CODE".UiLocalize())
        );
        base.Build();
    }

    protected override void OnClickOKButton() => OnCloseCallback?.Invoke(Code);
}

/// <summary>
/// Lets the player enter the code of an account in an earlier edition of the game, and shows the rewards for it.
/// </summary>
public sealed class MigrationCodeInputPopup : CodeInputPopup
{
    const string UnknownCodeKey = "HX_MIGRATION_CODE_DOES_NOT_EXIST";

    public static MigrationCodeInputPopup Create() => CreatePopup<MigrationCodeInputPopup>();

    protected override void Build()
    {
        SetDescription("OPTION_ITEM_MIGRATIONINPUTPOPUP".UiLocalize(), "MIGRATION_INPUT_TEXT".UiLocalize());
        base.Build();
    }

    protected override void OnClickOKButton()
    {
        if (Code == "")
            NestedTrack.Show(NewCommonPopup.CreateOneEx(UnknownCodeKey));
        else
            new WebRequest2()
                .migrationUserReward(Code)
                .LoadingRequest(reply =>
                {
                    var response = WebResponseProcessor.FindResult<MigrationUserRewardeResponse>(
                        WebProtocol.migrationUserReward,
                        reply
                    );
                    if (response != null)
                        ShowResult(response);
                });
    }

    void ShowResult(MigrationUserRewardeResponse response)
    {
        string messageKey = response.result switch
        {
            "success" => "HX_MIGRATION_CODE_CONFIRMED",
            "fail" => "HX_MIGRATION_CODE_ALREADY_USED",
            _ => UnknownCodeKey,
        };
        WebRequest2.UI.ShowMessage(messageKey, () => ShowRewards(response));
    }

    /// <summary>Shows the rewards one after another. This popup closes after the last one.</summary>
    void ShowRewards(MigrationUserRewardeResponse response)
    {
        if (!IsAlive || response is not { result: "success", RewardList: { Count: > 0 } rewards })
            return;
        NewCommonRewardPopup? lastPopup = null;
        foreach (var reward in rewards)
        {
            lastPopup = NewCommonRewardPopup.Create(reward, NewCommonRewardPopup.PopupTextType.ToInbox);
            NestedTrack.Show(lastPopup);
        }
        lastPopup!.AfterClosed = (_, _) => Close();
    }
}
