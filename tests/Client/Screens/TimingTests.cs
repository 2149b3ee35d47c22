using Orrik.Host;

namespace Velmora.Tests;

/// <summary>How late the player hears the music: measured, set by hand, and set back.</summary>
public sealed class TimingTests(PopupGame game) : IClassFixture<PopupGame>
{
    /// <param name="taps">Seconds after the ticks at which the player taps.</param>
    /// <param name="kept">None when it isn't over after these taps.</param>
    [Theory]
    [InlineData(new[] { 0.12, 0.12, 0.12, 0.12, 0.12 }, 87)]
    [InlineData(new[] { 0.033, 0.033, 0.033, 0.033, 0.033 }, 1)]
    [InlineData(new[] { -0.2, -0.2, -0.2, -0.2, -0.2 }, -233)]
    [InlineData(new[] { 0.12, 0.6, 0.12, 0.12, 0.12 }, null)] // one comes too late to count
    [InlineData(new[] { 0.12, 0.6, 0.12, 0.12, 0.12, 0.12 }, 87)]
    public void Five_taps_tell_the_timing(double[] taps, int? kept)
    {
        var settings = new SettingData { AudioCalibration_Bluetooth = 5 };
        int? heard = null;
        var popup = game.Show(CalibrationPopup.Create(settings, value => heard = value));
        game.Press("Tap along");
        foreach (double tap in taps)
            TapAt(popup.Object.Below<CalibrationPage>()!, tap);
        game.Pass(1);
        Assert.Equal(kept != null, PopupGame.Told == "2 Right on time!");
        if (kept != null)
            game.Press("OK");
        else
            popup.Close();
        game.Pass();
        Assert.Equal(
            (kept ?? 0, kept ?? 0, 5),
            (heard, settings.AudioCalibration_Default, settings.AudioCalibration_Bluetooth)
        );
    }

    /// <summary>As in a song: what sounds now is heard after all that the device has yet to play.</summary>
    [Fact]
    public void A_tick_counts_from_when_it_is_heard()
    {
        var popup = game.Show(CalibrationPopup.Create(new SettingData()));
        game.Press("Tap along");
        var (usual, late) = (Machine.Sound, new SteppedSoundDevice());
        late.Request(2 * ISoundDevice.Rate);
        double heard = Clock.FrameStart + 2;
        Machine.Sound = late;
        game.Pass(1.5);
        Machine.Sound = usual;
        Assert.Equal(heard - 0.033, popup.Object.Below<CalibrationPage>()!.LastAudioTickedTime, 0.02);
    }

    /// <summary>Whatever comes between leaves all as it was.</summary>
    [Theory]
    [InlineData("headphones")]
    [InlineData("sleep")]
    [InlineData("back")]
    public void An_interrupted_measurement_is_forgotten(string what)
    {
        var settings = new SettingData { AudioCalibration_Default = 24 };
        int? heard = null;
        game.Show(CalibrationPopup.Create(settings, value => heard = value));
        game.Press("Tap along");
        if (what == "headphones")
        {
            AUDEL.Instance.OnAudioPortChange(AUDELAudioPortType.BluetoothA2DP);
            AUDEL.Instance.OnAudioPortChange(AUDELAudioPortType.Headphones);
        }
        if (what == "sleep")
            game.Sleep();
        if (what == "back")
            game.PressBack();
        game.Pass();
        Assert.Equal((24, 24), (heard, settings.AudioCalibration_Default));
        Assert.Empty(BootedGame.Popups);
    }

    [Theory]
    [InlineData(15, 0, 15)]
    [InlineData(15, 1, 30)]
    [InlineData(-15, -1, -30)]
    [InlineData(14, 1, 20)]
    [InlineData(0, 21, 200)]
    public void Steps_are_ten_milliseconds(int before, int steps, int after)
    {
        var settings = new SettingData { AudioCalibration_Default = before };
        var popup = game.Show(CalibrationPopup.Create(settings));
        game.Press("By hand");
        var (down, up) = popup.Object.AllBelow<VL2ButtonDirection>() is var buttons
            ? (
                buttons.First(static one => one.IconName == "minus"),
                buttons.First(static one => one.IconName == "plus")
            )
            : default;
        for (int i = 0; i < Math.Abs(steps); i++)
            (steps < 0 ? down : up).OnClickTrigger();
        game.Press("Use it");
        game.Pass(4); // the result goes by itself
        Assert.Equal(after, settings.AudioCalibration_Default);
        Assert.Empty(BootedGame.Popups);
    }

    /// <summary>Taps after a tick, or before the next one; between two frames, as fingers do.</summary>
    void TapAt(CalibrationPage page, double seconds)
    {
        double tick = page.LastAudioTickedTime;
        for (int i = 0; i < 40 && page.LastAudioTickedTime == tick; i++)
            game.Pass(0.05);
        double moment = page.LastAudioTickedTime + (seconds < 0 ? 1 + seconds : seconds);
        while (Clock.FrameStart + 0.05 < moment)
            game.Pass(0.05);
        Keys.Press(Key.Space, moment);
        Keys.Release(Key.Space);
        game.Pass(0.1);
    }
}
