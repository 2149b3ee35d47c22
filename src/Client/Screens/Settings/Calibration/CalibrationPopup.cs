using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Finds out how late the player hears the music: she taps along, sets it by hand, or sets it back.
/// Whatever closes it before that is done changes nothing.
/// </summary>
public sealed partial class CalibrationPopup : Popup
{
    readonly List<SceneObject> initialActiveObjs = [];
    SettingData settingData = null!;
    Action<int>? onCloseCallback;
    AudioPortType targetPort; // a value is only good for the way by which the sound left when it was made
    int? result;

    /// <param name="settingData">Takes the new value; whoever opens the popup saves it.</param>
    /// <param name="onCloseCallback">Hears the value that then holds, in milliseconds.</param>
    public static CalibrationPopup Create(SettingData settingData, Action<int>? onCloseCallback = null)
    {
        var popup = CreatePopup<CalibrationPopup>();
        (popup.settingData, popup.onCloseCallback) = (settingData, onCloseCallback);
        return popup;
    }

    /// <summary>Leaves nothing else to be seen, until <see cref="RestoreAllOthers"/>.</summary>
    public void HideAllOthers()
    {
        if (initialActiveObjs.Count > 0)
            throw new InvalidOperationException("Invalid call stack");
        initialActiveObjs.AddRange(
            WidgetScreen.Inst.CameraTrans.Children.Where(child => child.Active && child != Object)
        );
        foreach (var other in initialActiveObjs)
            other.Active = false;
    }

    public void RestoreAllOthers()
    {
        foreach (var other in initialActiveObjs.Where(static other => other.IsAlive))
            other.Active = true;
        initialActiveObjs.Clear();
    }

    protected override void OnOpen()
    {
        OnClosing = OnStopped;
        VariableFrameController.Current?.OverrideFrameRate(true);
        VL2AudioPlayer.PauseBGM(VL2MusicChannelType.OutgameBgm1);
        VL2AudioPlayer.PauseBGM(VL2MusicChannelType.PreviewBgm);
        ShowForTesters(
            $"[DEV] Device Type: {VL2AudioPlayer.GetAudioPortType()}\nReported Device Latency (Estimated): {VL2AudioPlayer.GetDeviceLatency()}"
        );
    }

    protected override void OnClose()
    {
        tapPage.SetActive(false);
        VariableFrameController.Current?.OverrideFrameRate(false);
        VL2AudioPlayer.ResumeBGM(VL2MusicChannelType.OutgameBgm1);
        VL2AudioPlayer.ResumeBGM(VL2MusicChannelType.PreviewBgm);
        if (result is { } milliseconds)
            settingData.SetAudioCalibration(targetPort, milliseconds);
        onCloseCallback?.Invoke(settingData.AudioCalibration);
    }

    void StartCalibration() => ShowPage(tapPage);

    void OnAdvancedCalibrationButtonClick()
    {
        manualPage.SetValue(settingData.AudioCalibration);
        ShowPage(manualPage);
    }

    void OnResetButtonClick()
    {
        targetPort = VL2AudioPlayer.GetAudioPortType();
        Finish(0, CalibrationResultPopup.Reset);
    }

    void ShowPage(Widget page)
    {
        targetPort = VL2AudioPlayer.GetAudioPortType();
        openingPage.SetActive(false);
        page.SetActive(true);
    }

    /// <summary>A page is through.</summary>
    /// <param name="milliseconds">None when something came between.</param>
    void EndCalibration(int? milliseconds)
    {
        tapPage.SetActive(false);
        manualPage.SetActive(false);
        if (milliseconds is { } value)
            Finish(value, CalibrationResultPopup.Measured);
        else
            Close();
    }

    void Finish(int milliseconds, int resultTemplate)
    {
        result = milliseconds;
        OnClosing = null;
        openingPage.SetActive(true); // the card is seen once more, on its way out
        NestedTrack.Show(CalibrationResultPopup.Create(resultTemplate, Close));
    }

    static bool OnStopped(Popup popup, CloseReasons reason)
    {
        Toast.Instance.ShowMiddleToast("OPTION_CALIBRATION_STOP".UiLocalize());
        return false;
    }

    void ShowForTesters(string text) =>
        testersLabel.Text = VL2Settings.ServerType == GameDefine.ServerType.DEV ? text : "";
}
