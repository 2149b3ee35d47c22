namespace Velmora;

/// <summary>Finds out how late the player hears the music.</summary>
public sealed partial class CalibrationPopup : Popup
{
    SettingData settingData = null!;
    Action<int>? onCloseCallback;

    /// <param name="settingData">Takes the new value; whoever opens the popup saves it.</param>
    /// <param name="onCloseCallback">Hears the value that then holds, in milliseconds.</param>
    public static CalibrationPopup Create(SettingData settingData, Action<int>? onCloseCallback = null)
    {
        var popup = CreatePopup<CalibrationPopup>();
        (popup.settingData, popup.onCloseCallback) = (settingData, onCloseCallback);
        return popup;
    }

    protected override void Build() => DressWithName();
    protected override void OnOpen() { }
    protected override void OnClose() => onCloseCallback?.Invoke(settingData.AudioCalibration);
}
