/*
 * Handles the rows that deal with codes and with the account itself. Most handlers send a
 * WebRequest2 and go on in its reply, where they show the next popup or a message in NestedTrack.
 * A reply can arrive after the settings were closed, so the handlers that use LoadingRequest check
 * IsAlive first. Deleting the account depends on the player's level, and logging out on a
 * confirmation.
 */
using Orrik.Foundation;
using Velmora.Data;
using static Velmora.NewCommonPopup.POPUP_RESULT;

namespace Velmora;

// The rows for codes, for logging out and for deleting the account.
partial class SettingPopup
{
    void OnClickCouponButton() =>
        NestedTrack.Show(CouponInputPopup.Create(CouponInputPopup.COUPON_TYPE.CT_SETTING, OnCouponPopupComplete));

    /// <summary>Redeems a coupon. The input popup stays open until a coupon is accepted.</summary>
    void OnCouponPopupComplete(string coupon)
    {
        // An empty code gets the failure message at once, without a request to the server.
        if (coupon == "")
            NewCommonPopup.CreateOneEx("COUPON_FAIL_1").Open();
        else
            new WebRequest2()
                .useCampaignCoupon(coupon)
                .getMailCount()
                .SendWithReply(
                    this,
                    isAccepted =>
                    {
                        if (!isAccepted)
                            return;
                        // Closes the coupon input, which OnClickCouponButton showed in this track.
                        NestedTrack.CloseCurrentPopup();
                        WebRequest2.UI.ShowMessage("COUPON_SUCCESS");
                    }
                );
    }

    void OnClickMigrationCodeInputPopupButton() => NestedTrack.Show(MigrationCodeInputPopup.Create());

    void OnClickMigrationCodeViewButton() =>
        new WebRequest2()
            .getMigrationCode()
            .LoadingRequest(_ =>
            {
                if (IsAlive)
                    NestedTrack.Show(MigrationCodeViewPopup.Create());
            });

    void OnClickTransferCodeButton() =>
        new WebRequest2()
            .getTransferCode()
            .LoadingRequest(_ =>
            {
                if (IsAlive)
                    NestedTrack.Show(TransferCodePopup.Create(OnTransferCodePopupComplete));
            });

    /// <summary>
    /// Loads the account of a transfer code and shows it. The player has to confirm that it replaces the current
    /// account.
    /// </summary>
    void OnTransferCodePopupComplete(string code) =>
        new WebRequest2()
            .getGameAssetByTransferCode(code)
            .LoadingRequest(reply =>
            {
                if (!IsAlive)
                    return;
                var account = WebResponseProcessor.FindResult<GetGameAssetByTransferCodeResponse>(
                    WebProtocol.getGameAssetByTransferCode,
                    reply
                );
                // Without a matching result in the reply, the input popup stays open and the
                // player can try again.
                if (account == null)
                    return;
                // The input closes for a wrong code as well, so the player has to open it from the
                // row again. Status then decides between the preview of the account and the error
                // message.
                NestedTrack.CloseCurrentPopup();
                if (account.Status)
                    NestedTrack.Show(GameDataPopup.Create(account, code));
                else
                    WebRequest2.UI.ShowMessage("TRANSFER_WRONG_CODE");
            });

    void OnClickDataReset()
    {
        const string levelTooLow = "OPTION_DATA_RESET_LEVELLIMIT";
        // The limit falls back to 0 if the tables don't contain it. With a limit of 10, a player
        // at level 9 sees a message that names the 10, and a player at level 10 gets
        // GameLeavePopup.
        int requiredLevel = Data.ConfigMapper.GetConfigValue("DATA_RESET_USER_LEVEL", 0);
        if (Data.UserStatusMapper.Level >= requiredLevel)
            GameLeavePopup.Show();
        else
            NestedTrack.Show(
                NewCommonPopup.CreateOneEx(
                    StringAccessor.Popup.GetTitle(levelTooLow),
                    levelTooLow.UiLocalize(requiredLevel),
                    "",
                    enableCloseButton: false
                )
            );
    }

    void OnClickLogoutButton() =>
        NestedTrack.Show(
            NewCommonPopup.CreateTwoEx(
                "SETTING_LOGOUT",
                static answer =>
                {
                    if (answer != RESULT_TWO_OK)
                        return;
                    // Has to be set before the restart, which ends this session. Unlike a change
                    // of language, logging out also resets the local data.
                    LoginSNSType.SNSType = LoginSNSType.Type.LST_LOGOUT;
                    VL2Util.RestartGame(resetAllLocalData: true, clearLocalCache: false);
                }
            )
        );
}
