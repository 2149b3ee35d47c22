using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Lets the player calibrate the delay of the audio: by tapping along, by hand, or by resetting it. If the popup closes
/// before that is finished, nothing changes.
/// </summary>
public sealed partial class CalibrationPopup : Popup
{
    readonly List<SceneObject> initialActiveObjs = [];
    SettingData settingData = null!;
    Action<int>? onCloseCallback;

    /// <summary>The audio output for which the calibration was started. The result only applies to this one.</summary>
    AudioPortType targetPort;

    /// <summary>The new calibration in milliseconds, or null if it is not finished.</summary>
    int? result;

    /// <param name="settingData">The settings that receive the new value. The popup doesn't save them.</param>
    /// <param name="onCloseCallback">
    /// Called when the popup closes, with the calibration of the current audio output in milliseconds.
    /// </param>
    public static CalibrationPopup Create(SettingData settingData, Action<int>? onCloseCallback = null)
    {
        var popup = CreatePopup<CalibrationPopup>();
        popup.settingData = settingData;
        popup.onCloseCallback = onCloseCallback;
        return popup;
    }

    /// <summary>Hides everything else on the screen until <see cref="RestoreAllOthers"/> is called.</summary>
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

    /// <summary>Called when a page has ended.</summary>
    /// <param name="milliseconds">The new value, or null if the measurement was interrupted.</param>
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
        openingPage.SetActive(true); // Visible again while the popup closes.
        NestedTrack.Show(CalibrationResultPopup.Create(resultTemplate, Close));
    }

    static bool OnStopped(Popup popup, CloseReasons reason)
    {
        Toast.Instance.ShowMiddleToast("OPTION_CALIBRATION_STOP".UiLocalize());
        return false; // The popup closes nevertheless.
    }

    void ShowForTesters(string text) =>
        testersLabel.Text = VL2Settings.ServerType == GameDefine.ServerType.DEV ? text : "";
}
