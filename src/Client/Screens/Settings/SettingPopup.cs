using Orrik.Foundation;
using Velmora.Data;
using static Velmora.OptionItemType;

namespace Velmora;

/// <summary>
/// How the player wants the game to behave. It edits a copy of the settings, and keeps it when it closes.
/// </summary>
[LoadingBlockDefinition(typeof(SettingPopupLoadingBlock))]
public sealed partial class SettingPopup : DataPopup
{
    /// <summary>What this edition offers.</summary>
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
    bool edited;

    SettingPopupInitData Data => (SettingPopupInitData)InitData!;

    public static SettingPopup Create() => CreatePopup<SettingPopup>(null);

    protected override void OnOpen()
    {
        FA.LogScreen("Option");
        ShowSettings();
        foreach (var (type, row) in itemDict)
            row.SetActive(currentVisibleItems.Contains(type) && IsAvailable(type));
        VL2AudioPlayer.RegisterNotifyDeviceChangeHandler(OnDeviceChange);
    }

    protected override void OnClose()
    {
        VL2AudioPlayer.UnregisterNotifyDeviceChangeHandler(OnDeviceChange);
        if (edited)
            Save();
    }

    void Save()
    {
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
        settings.UIPositionValue = Math.Min(settings.UIPositionValue, MaxPositionSteps);
        uiPositionLabel.Text = $"{settings.UIPositionValue}";
        ShowCalibration();
    }

    /// <summary>Whether it makes sense for this machine, this player and this server.</summary>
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

    static bool IsRegisteredIn(string nation) =>
        ClientAuthInfo.Instance.RegNation.Equals(nation, StringComparison.OrdinalIgnoreCase);

    void OnDeviceChange(AudioPortType port, int latency) => ShowCalibration();

    /// <summary>Each way out of the machine has its own.</summary>
    void ShowCalibration()
    {
        int value = temporarySetting.AudioCalibration;
        calibrationLabel.Text = value == 0 ? "OPTION_CALIBRATION_NOT_SET".UiLocalize() : $"{value:+0;-0} ms";
    }

    /// <summary>At night only those hear of news who do by day.</summary>
    void ShowNighttimePush()
    {
        nighttimePushToggle.SetCheck(temporarySetting is { DaytimePush: true, NighttimePush: true });
        nighttimePushToggle.SetEnabled(temporarySetting.DaytimePush);
    }
}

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
