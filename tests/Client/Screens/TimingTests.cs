using Orrik.Host;

namespace Velmora.Tests;

/// <summary>The compensation of the audio delay: measured with taps, set by hand, and reset.</summary>
public sealed class TimingTests(PopupGame game) : IClassFixture<PopupGame>
{
    /// <param name="taps">Seconds between each tick and the tap of the player.</param>
    /// <param name="expectedDelay">
    /// The measured value in milliseconds, or null if more taps are necessary. It doesn't include the 33 ms after which
    /// any sound is heard.
    /// </param>
    [Theory]
    [InlineData(new[] { 0.12, 0.12, 0.12, 0.12, 0.12 }, 87)]
    [InlineData(new[] { 0.033, 0.033, 0.033, 0.033, 0.033 }, 1)]
    [InlineData(new[] { -0.2, -0.2, -0.2, -0.2, -0.2 }, -233)]
    // The second tap is too late to count.
    [InlineData(new[] { 0.12, 0.6, 0.12, 0.12, 0.12 }, null)]
    [InlineData(new[] { 0.12, 0.6, 0.12, 0.12, 0.12, 0.12 }, 87)]
    public void Five_taps_measure_the_delay(double[] taps, int? expectedDelay)
    {
        var settings = new SettingData { AudioCalibration_Bluetooth = 5 };
        int? appliedDelay = null;
        var popup = game.Show(CalibrationPopup.Create(settings, value => appliedDelay = value));
        game.Press("Tap along");
        foreach (double tap in taps)
            TapAt(popup.Object.FindInChildren<CalibrationPage>()!, tap);
        game.Advance(1);
        Assert.Equal(expectedDelay != null, PopupGame.PopupSummary == "2 Right on time!");
        if (expectedDelay != null)
            game.Press("OK");
        else
            popup.Close();
        game.Advance();
        Assert.Equal(
            (expectedDelay ?? 0, expectedDelay ?? 0, 5),
            (appliedDelay, settings.AudioCalibration_Default, settings.AudioCalibration_Bluetooth)
        );
    }

    /// <summary>As in a song, the time of a tick includes the delay of the sound device's buffer.</summary>
    [Fact]
    public void The_delay_is_measured_from_the_time_when_a_tick_is_heard()
    {
        var popup = game.Show(CalibrationPopup.Create(new SettingData()));
        game.Press("Tap along");
        var previousDevice = Platform.Sound;
        var delayedDevice = new SteppedSoundDevice();
        delayedDevice.Request(2 * ISoundDevice.Rate);
        double expectedTime = Clock.FrameStartTime + 2;
        Platform.Sound = delayedDevice;
        game.Advance(1.5);
        Platform.Sound = previousDevice;
        Assert.Equal(
            expectedTime - ScoreSound.OutputLatencyMs / 1000.0,
            popup.Object.FindInChildren<CalibrationPage>()!.LastAudioTickedTime,
            0.02
        );
    }

    /// <summary>An interrupted measurement doesn't change the settings.</summary>
    [Theory]
    [InlineData("headphones")]
    [InlineData("sleep")]
    [InlineData("back")]
    public void An_interrupted_measurement_is_discarded(string interruption)
    {
        var settings = new SettingData { AudioCalibration_Default = 24 };
        int? appliedDelay = null;
        game.Show(CalibrationPopup.Create(settings, value => appliedDelay = value));
        game.Press("Tap along");
        if (interruption == "headphones")
        {
            AUDEL.Instance.OnAudioPortChange(AUDELAudioPortType.BluetoothA2DP);
            AUDEL.Instance.OnAudioPortChange(AUDELAudioPortType.Headphones);
        }
        if (interruption == "sleep")
            game.Sleep();
        if (interruption == "back")
            game.PressBack();
        game.Advance();
        Assert.Equal((24, 24), (appliedDelay, settings.AudioCalibration_Default));
        Assert.Empty(BootedGame.Popups);
    }

    [Theory]
    [InlineData(15, 0, 15)]
    [InlineData(15, 1, 30)]
    [InlineData(-15, -1, -30)]
    [InlineData(14, 1, 20)]
    [InlineData(0, 21, 200)]
    public void The_buttons_change_the_delay_in_steps_of_ten_milliseconds(int before, int steps, int after)
    {
        var settings = new SettingData { AudioCalibration_Default = before };
        var popup = game.Show(CalibrationPopup.Create(settings));
        game.Press("By hand");
        var button = popup
            .Object.FindAllInChildren<VL2ButtonDirection>()
            .First(button => button.IconName == (steps < 0 ? "minus" : "plus"));
        for (int i = 0; i < Math.Abs(steps); i++)
            button.OnClickTrigger();
        game.Press("Use it");
        // The result closes by itself.
        game.Advance(4);
        Assert.Equal(after, settings.AudioCalibration_Default);
        Assert.Empty(BootedGame.Popups);
    }

    /// <summary>
    /// Taps at a time after a tick or, if it is negative, before the next one. The tap can be between two frames.
    /// </summary>
    void TapAt(CalibrationPage page, double seconds)
    {
        double tick = page.LastAudioTickedTime;
        for (int i = 0; i < 40 && page.LastAudioTickedTime == tick; i++)
            game.Advance(0.05);
        double moment = page.LastAudioTickedTime + (seconds < 0 ? 1 + seconds : seconds);
        while (Clock.FrameStartTime + 0.05 < moment)
            game.Advance(0.05);
        Keys.Press(Key.Space, moment);
        Keys.Release(Key.Space);
        game.Advance(0.1);
    }
}
