using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Measures the delay of the audio: a clock ticks once a second, and the player taps along five times.
/// </summary>
/// <param name="ended">
/// Called with the measured value in milliseconds, or null if the measurement was interrupted.
/// </param>
/// <param name="showForTesters">Called with details of the measurement for testers.</param>
sealed partial class CalibrationPage(Action<int?> ended, Action<string> showForTesters) : Column
{
    const int kMarkCount = 5;

    // All times are in seconds.
    const double kMaxEarlyToleranceTime = 0.25;
    const double kMaxLateToleranceTime = 0.5;
    const double audioInterval = 1;

    /// <summary>Time from the start of each interval to its tick.</summary>
    const double TickPhase = 0.5;
    const double ResultDelaySeconds = 0.5;

    readonly List<float> diffs = [];
    double phase;
    bool isAppPaused;

    /// <summary>
    /// Time of the last tick in seconds. Like the beats of a song, the tick is heard
    /// <see cref="ScoreSound.OutputLatencyMs"/> later.
    /// </summary>
    public double LastAudioTickedTime { get; private set; }

    /// <summary>
    /// Returns the calibration in milliseconds. Never returns 0, because that means that nothing was measured.
    /// </summary>
    /// <param name="differences">Differences between the taps and the ticks, in seconds.</param>
    /// <param name="latency">Delay that the device itself reports, in milliseconds.</param>
    public static int CalcCalibrationValue(IReadOnlyCollection<float> differences, int latency)
    {
        float totalLatency = differences.Count * (latency + ScoreSound.OutputLatencyMs) / 1000f;
        int value = (int)MathF.Round((differences.Sum() - totalLatency) / differences.Count * 1000);
        return value == 0 ? 1 : value;
    }

    protected override void Enabled()
    {
        diffs.Clear();
        phase = 0;
        LastAudioTickedTime = 0;
        isAppPaused = false;
        ShowMarks();
        messageLabel.Text = "OPTION_CALIBRATION_TEXT_2".UiLocalize();
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_Calibration_Shaped_Noise, VL2MusicChannelType.OutgameBgm2);
        VL2AudioPlayer.RegisterNotifyDeviceChangeHandler(OnDeviceChange);
        GameHost.Current!.Paused += OnPause;
        GameHost.Current.Focused += OnFocus;
    }

    protected override void Disabled()
    {
        VL2AudioPlayer.StopBGM(VL2MusicChannelType.OutgameBgm2);
        VL2AudioPlayer.UnregisterNotifyDeviceChangeHandler(OnDeviceChange);
        if (GameHost.Current is not { } host)
            return;
        host.Paused -= OnPause;
        host.Focused -= OnFocus;
    }

    protected override void Frame()
    {
        if (diffs.Count == kMarkCount)
            return;
        if (Keys.IsPressed(Key.Space))
            Tap(Keys.PressedAt(Key.Space));
        double previousPhase = phase;
        phase = (phase + Clock.UnscaledDeltaTime) % audioInterval;
        if (previousPhase < TickPhase && phase >= TickPhase)
            Tick();
    }

    void Tick()
    {
        LastAudioTickedTime =
            Clock.RealTime + Platform.Sound.Progress.LatencySeconds - ScoreSound.OutputLatencyMs / 1000.0;
        VL2AudioPlayer.Play(eSoundList.SFX_Calibration);
        tickAnimation.Play(TickClip);
    }

    /// <summary>Handles a tap. Ignores it if it is too far away from a tick.</summary>
    /// <param name="touchTime">Time at which the finger touched the screen, which was before the current frame.</param>
    void Tap(double touchTime)
    {
        if (diffs.Count == kMarkCount)
            return;
        messageLabel.Text = "OPTION_CALIBRATION_TEXT_3".UiLocalize();
        double diff = touchTime - LastAudioTickedTime;
        if (diff >= audioInterval - kMaxEarlyToleranceTime)
            diff -= audioInterval; // A little early for the next tick.
        if (diff is < -kMaxEarlyToleranceTime or > kMaxLateToleranceTime)
        {
            Debug.Log(diff < 0 ? "Touch Ignored: Too early" : "Touch Ignored: Too late");
            return;
        }
        Debug.Log($"Touch Diff: {ToMilliseconds((float)diff)} ms");
        diffs.Add((float)diff);
        ShowMarks();
        tapAnimation.Play(TapClip);
        var timing =
            "[DEV] Touch timing: "
            + string.Concat(diffs.Select(static difference => $"{ToMilliseconds(difference)}  "));
        if (diffs.Count == kMarkCount)
            Run(Finish(timing));
        else
            showForTesters(timing);
    }

    IEnumerator<object?> Finish(string timing)
    {
        int value = CalcCalibrationValue(diffs, AUDEL.Instance.GetEstimatedDeviceLatency());
        Debug.Log($"Avg Diff: {value} ms");
        showForTesters($"{timing} / Avg timing: {value}");
        yield return Wait.RealSeconds(ResultDelaySeconds);
        ended(value);
    }

    static int ToMilliseconds(float seconds) => (int)MathF.Round(seconds * 1000);

    void OnDeviceChange(AudioPortType port, int latency)
    {
        showForTesters($"[DEV] Device Type: {port}\nReported Device Latency (Estimated): {latency}");
        ended(null);
    }

    void OnFocus(bool hasFocus) => OnPause(!hasFocus);

    /// <summary>Interrupts the measurement when the player returns to the game after a pause.</summary>
    void OnPause(bool isPaused)
    {
        bool isBack = isAppPaused && !isPaused;
        isAppPaused = isPaused;
        if (isBack)
            ended(null);
    }
}
