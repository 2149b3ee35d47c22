using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// The rows that change a setting, or open another popup or a web page.
partial class SettingPopup
{
    static int MaxPositionSteps => ServiceInfo.Instance.GetABTestInfoValue("UI_POSITION_STEP_COUNT", 5);

    /// <summary>Creates a switch for a value in the popup's copy of the settings.</summary>
    /// <param name="name">Name of the event in the log.</param>
    /// <param name="changed">Called after the player has changed the value.</param>
    VL2Checkbox CreateToggle(
        string name,
        Func<SettingData, bool> read,
        Action<SettingData, bool> write,
        Action? changed = null
    )
    {
        var toggle = Switch();
        toggle.Changed.Add(() =>
        {
            edited = true;
            Debug.Log($"SettingPopup - {name} : {read(temporarySetting)} -> {toggle.CheckValue}");
            write(temporarySetting, toggle.CheckValue);
            VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);
            changed?.Invoke();
        });
        return toggle;
    }

    void ApplyResolution() => WidgetScreen.Inst.SetLowResolution(temporarySetting.LowResolution);

    /// <summary>Sends the consent to news, which is the same by day and at night.</summary>
    void SendAlltimeConsent() =>
        SDKManager.GetInstance().SetAdvertisePolicy(temporarySetting.DaytimePush, temporarySetting.DaytimePush);

    void SendConsent() =>
        SDKManager.GetInstance().SetAdvertisePolicy(temporarySetting.DaytimePush, temporarySetting.NighttimePush);

    void OnDaytimePushChanged()
    {
        SendConsent();
        ShowNighttimePush();
    }

    /// <summary>
    /// Moves the UI one step inwards from the screen edges, or back to them after the last step. This takes effect
    /// immediately.
    /// </summary>
    void OnClickUIPositionButton()
    {
        edited = true;
        temporarySetting.UIPositionValue =
            temporarySetting.UIPositionValue >= MaxPositionSteps ? 0 : temporarySetting.UIPositionValue + 1;
        uiPositionLabel.Text = $"{temporarySetting.UIPositionValue}";
        GameSettingManager.Instance.ImportSetting(temporarySetting);
        iPhoneXAnchorInsetUpdater.UpdateAnchor(WidgetScreen.Inst.RootTrans);
        // The UI keeps this distance from both edges.
        leftEdge.Width = rightEdge.Width = 3 * iPhoneXAnchorInsetUpdater.GetNotchWidth();
        uiGuide.Play(GuideClip);
    }

    void OnClickSound() => NestedTrack.Show(SoundSettingPopup.Create());

    void OnClickQuickSyncButton() =>
        NestedTrack.Show(
            CalibrationPopup.Create(
                temporarySetting,
                _ =>
                {
                    edited = true;
                    ShowCalibration();
                }
            )
        );

    void OnClickLanguageButton() => NestedTrack.Show(SelectLanguagePopup.Create(OnSetLanguage));

    void OnSetLanguage(LanguageDefine.Languages language)
    {
        Debug.Log($"Language is set to {language}");
        temporarySetting.Language = language;
        Save();
        Data.UserMailMapper.ClearAllTextNoticeDetail();
        VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: false);
    }

    void OnClickCashStatus() => WebRequest2.UI.OpenPopup("GameAssetCashPopup");

    /// <summary>Opens the help page of the whole game, which the tables contain for scene ID 0.</summary>
    void OnClickHelp()
    {
        string address = Data.HelpMapper.GetHelpLinkUrl(0);
        if (address != "")
            NestedTrack.Show(NewWebViewPopup.Create(address));
        Debug.Log("Help Open : ");
    }

    static void OpenPublisherPage(string path) => NewWebViewPopup.Create(VL2Settings.PublisherUrl + path).Open();

    /// <summary>
    /// Opens an e-mail to the support that already contains the details of the device and the account.
    /// </summary>
    void OnClickCustomerSupportJpButton()
    {
        string isGuestKey = SDKManager.GetInstance().IsGuest ? "CUSTOMER_MAIL_ISGUEST_YES" : "CUSTOMER_MAIL_ISGUEST_NO";
        string body = "CUSTOMER_MAIL_BODY_JP"
            .UiLocalize()
            .Replace("{nickname}", Data.UserStatusMapper.Asset.NickName)
            .Replace("{isguest}", isGuestKey.UiLocalize())
            .Replace("{usn}", "")
            .Replace("{version}", VL2Settings.BundleVersion)
            .Replace("{deviceinfo}", Truncate(Platform.Device.Model))
            .Replace("{osinfo}", Truncate(Platform.Device.System))
            .Replace("{storeinfo}", "Unknown");
        string address = "CUSTOMER_MAIL_ADDRESS_JP".UiLocalize();
        string subject = Uri.EscapeDataString("CUSTOMER_MAIL_SUBJECT_JP".UiLocalize());
        Platform.Device.OpenUrl(
            $"mailto:{address}?subject={subject}&body={Uri.EscapeDataString(body)}",
            allowMail: true
        );

        static string Truncate(string text) => text[..Math.Min(text.Length, 64)];
    }
}
