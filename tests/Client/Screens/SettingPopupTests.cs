using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>What players set, and what is kept of it.</summary>
public sealed class SettingPopupTests(PopupGame game) : IClassFixture<PopupGame>
{
    /// <summary>Nothing is written for somebody who only looks.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(2, true)]
    public void Settings_are_written_when_they_were_touched(int touches, bool isWritten)
    {
        const string key = "SETTING_VIBRATE_ON";
        Machine.Preferences.Delete(key);
        var popup = game.Show(SettingPopup.Create());
        bool before = GameSettingManager.Instance.Vibrate;
        for (int i = 0; i < touches; i++)
            Switch(popup, "Vibration").OnClick();
        Assert.Equal((false, before), (Machine.Preferences.Has(key), GameSettingManager.Instance.Vibrate));
        popup.Close();
        game.Pass();
        Assert.Equal(
            (isWritten, touches == 1 ? !before : before),
            (Machine.Preferences.Has(key), GameSettingManager.Instance.Vibrate)
        );
    }

    [Theory]
    [InlineData(true, "Sound Timing Coupon Migration code")]
    [InlineData(false, "Sound Timing Migration code")]
    public void Only_what_there_is_can_be_opened(bool hasCoupons, string rows)
    {
        ServiceInfo.Instance.Coupon = hasCoupons;
        var popup = game.Show(SettingPopup.Create());
        Assert.Equal(
            rows,
            string.Join(
                ' ',
                popup
                    .Object.AllBelow<ListLine>()
                    .Where(static row => row.Object.Below<VL2Checkbox>() == null)
                    .Select(static row => row.Title)
            )
        );
    }

    /// <summary>A restart that forgets everything isn't undone by a popup that was open.</summary>
    [Fact]
    public void What_is_deleted_stays_deleted()
    {
        var settings = GameSettingManager.Instance;
        settings.Forget();
        Machine.Preferences.Delete("SETTING_VIBRATE_ON");
        var popup = game.Show(SettingPopup.Create());
        Switch(popup, "Vibration").OnClick();
        popup.Close();
        game.Pass();
        Assert.False(Machine.Preferences.Has("SETTING_VIBRATE_ON"));
        settings.Load();
    }

    /// <summary>The player's choice for tapping sounds waits while she hears without a wire.</summary>
    [Fact]
    public void Wireless_headphones_silence_the_taps()
    {
        var popup = game.Show(SoundSettingPopup.Create());
        var taps = popup.Object.AllBelow<VL2Checkbox>()[3];
        AUDEL.Instance.OnAudioPortChange(AUDELAudioPortType.BluetoothA2DP);
        game.Pass();
        Assert.False(taps.CheckValue);
        taps.OnClick();
        game.Pass();
        Assert.Equal((false, "2 Too late for hit sounds"), (taps.CheckValue, PopupGame.Told));
        game.Press("OK");
        AUDEL.Instance.OnAudioPortChange(AUDELAudioPortType.Headphones);
        game.Pass();
        Assert.True(taps.CheckValue);
    }

    [Fact]
    public void Volumes_are_kept_until_they_are_reset()
    {
        var popup = game.Show(SoundSettingPopup.Create());
        popup.Object.AllBelow<Slider>()[0].Value = 0.3f;
        popup.Object.AllBelow<VL2Checkbox>()[4].OnClick();
        popup.Close();
        game.Pass();
        Assert.Equal(
            (0.3f, false),
            (Machine.Preferences.GetFloat("SETTING_LOBBY_BGM_VOL"), GameSettingManager.Instance.Preview)
        );
        popup = game.Show(SoundSettingPopup.Create());
        Assert.Equal(0.3f, popup.Object.AllBelow<Slider>()[0].Value);
        game.Press("Reset");
        popup.Close();
        game.Pass();
        Assert.Equal(
            (1, 0.5f, true),
            (
                GameSettingManager.Instance.LobbyBGMVolume,
                GameSettingManager.Instance.KeyVolume,
                GameSettingManager.Instance.Preview
            )
        );
    }

    static VL2Checkbox Switch(SettingPopup popup, string title) =>
        popup.Object.AllBelow<ListLine>().First(row => row.Title == title).Object.Below<VL2Checkbox>()!;
}
