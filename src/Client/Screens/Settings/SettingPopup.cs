/*
 * Keeps the working copy of the settings and controls the life of the settings popup. OnOpen fills
 * the switches and labels from the copy, hides the rows that don't apply and starts listening for
 * changes of the audio output. The handlers of the rows change the copy and set the edited flag,
 * and OnClose saves only if that flag is set. Two rows don't wait for that: the UI position is
 * imported at once, and a new language is saved directly before the game restarts.
 */
using Orrik.Foundation;
using Velmora.Data;
using static Velmora.OptionItemType;

namespace Velmora;

/// <summary>
/// Lets the player change the settings. The popup edits a copy of them, and saves it when it closes.
/// </summary>
[LoadingBlockDefinition(typeof(SettingPopupLoadingBlock))]
public sealed partial class SettingPopup : DataPopup
{
    /// <summary>The rows that this edition of the game can show.</summary>
    static readonly OptionItemType[] currentVisibleItems =
    [
        Sound,
        FinaleAlarm,
        Vibrate,
        InactiveGearLineVisiblity,
        CustomerSupport,
        AlltimeAd,
        Coupon,
        Calibration,
        OptionItemType.LowResolution,
        UIPosition,
        MigrationInputPopup,
    ];

    readonly SettingData temporarySetting = GameSettingManager.Instance.ExportSetting();
    /// <summary>
    /// Set by the switches, by the UI position and whenever the calibration popup closes, even if
    /// the calibration was stopped. A handler that changes temporarySetting without saving must set
    /// it, or the change is lost on closing.
    /// </summary>
    bool edited;

    /// <summary>
    /// Usable only after the loading block has supplied InitData.
    /// </summary>
    SettingPopupInitData Data => (SettingPopupInitData)InitData!;

    public static SettingPopup Create() => CreatePopup<SettingPopup>(null);

    protected override void OnOpen()
    {
        FA.LogScreen("Option");
        ShowSettings();
        // A row needs both conditions. Language passes IsAvailable but is not in the list, so it
        // stays hidden; Coupon is in the list but disappears when the service has coupons switched
        // off.
        foreach (var (type, row) in itemDict)
            row.SetActive(currentVisibleItems.Contains(type) && IsAvailable(type));
        VL2AudioPlayer.RegisterNotifyDeviceChangeHandler(OnDeviceChange);
    }

    protected override void OnClose()
    {
        // Must name the same method as in OnOpen. Otherwise a change of device would still call
        // this popup after it has closed.
        VL2AudioPlayer.UnregisterNotifyDeviceChangeHandler(OnDeviceChange);
        if (edited)
            Save();
    }

    void Save()
    {
        // The import has to come first, because Save takes no argument and stores what the manager
        // holds.
        GameSettingManager.Instance.ImportSetting(temporarySetting);
        GameSettingManager.Instance.Save();
    }

    void ShowSettings()
    {
        var settings = temporarySetting;
        Debug.Log(
            $"allTime : {SDKManager.GetInstance().IsVaildPush()}, dayTime : {settings.DaytimePush}, nightTime : {settings.NighttimePush}"
        );
        vibrateToggle.SetCheck(settings.Vibrate);
        finaleAlarmToggle.SetCheck(settings.FinaleAlarm);
        gearLineToggle.SetCheck(settings.InactiveGearLineVisibility);
        lowResolutionToggle.SetCheck(settings.LowResolution);
        alltimePushToggle.SetCheck(settings.DaytimePush);
        daytimePushToggle.SetCheck(settings.DaytimePush);
        ShowNighttimePush();
        // The maximum comes from an A/B test and can be lower than the stored step: a stored 7
        // becomes 5 if the maximum is 5. This alone doesn't set the edited flag, so the lower
        // value is saved only along with another change.
        settings.UIPositionValue = Math.Min(settings.UIPositionValue, MaxPositionSteps);
        uiPositionLabel.Text = $"{settings.UIPositionValue}";
        ShowCalibration();
    }

    /// <summary>Returns whether a row is useful on this device, for this player and with this server.</summary>
    static bool IsAvailable(OptionItemType type) =>
        type switch
        {
            Coupon => ServiceInfo.Instance.Coupon,
            GPGSAchievement => GPGSAchievementBridge.IsSupported(),
            CustomerSupport => SDKManager.GetInstance().IsCenterExist(),
            Help => IsRegisteredIn("kr"),
            >= HelpJp and <= SpecifiedCommercialTransactionsLawJp => IsRegisteredIn("jp"),
            UIPosition => WidgetScreen.IsOverSizeWithOriginalScreenRatio,
            _ => true,
        };

    /// <summary>
    /// Ignores case, so "KR" matches "kr". IsAvailable applies "jp" to a range of OptionItemType,
    /// which also covers CashStatus, so the order of that enum matters.
    /// </summary>
    static bool IsRegisteredIn(string nation) =>
        ClientAuthInfo.Instance.RegNation.Equals(nation, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// The arguments aren't needed, because ShowCalibration reads the value again from the
    /// settings.
    /// </summary>
    void OnDeviceChange(AudioPortType port, int latency) => ShowCalibration();

    /// <summary>Shows the calibration of the current audio output. Each output has its own.</summary>
    void ShowCalibration()
    {
        // Zero counts as not set. Other values always carry a sign, such as "+25 ms" or "-10 ms".
        int value = temporarySetting.AudioCalibration;
        calibrationLabel.Text = value == 0 ? "OPTION_CALIBRATION_NOT_SET".UiLocalize() : $"{value:+0;-0} ms";
    }

    /// <summary>Updates the switch for news at night. It requires that news by day are switched on.</summary>
    void ShowNighttimePush()
    {
        // With news by day off, the switch shows off and is locked, even if NighttimePush is true.
        nighttimePushToggle.SetCheck(temporarySetting is { DaytimePush: true, NighttimePush: true });
        nighttimePushToggle.SetEnabled(temporarySetting.DaytimePush);
    }
}

/// <summary>
/// The data that the rows need besides the settings, such as the level limit, the player's level
/// and the help address. Each mapper is required, so MakePopupInitData doesn't compile if one is
/// left out.
/// </summary>
public sealed class SettingPopupInitData : PopupInitData
{
    public required IConfigMapper ConfigMapper { get; init; }
    public required IUserStatusMapper UserStatusMapper { get; init; }
    public required IUserMailMapper UserMailMapper { get; init; }
    public required IHelpLinkUrlMapper HelpMapper { get; init; }
}

public sealed class SettingPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new SettingPopupInitData
        {
            ConfigMapper = tableDataManager.ConfigManager,
            UserStatusMapper = userDataManager.User,
            UserMailMapper = userDataManager.MailManager,
            HelpMapper = tableDataManager.HelpLinkUrlLoader,
        };
}
