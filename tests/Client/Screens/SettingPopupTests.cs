using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Tests the popups for the settings, and what they save.</summary>
public sealed class SettingPopupTests(PopupGame game) : IClassFixture<PopupGame>
{
    /// <summary>Opening and closing the settings without a change writes nothing.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(2, true)]
    public void Settings_are_saved_only_if_the_player_has_used_a_switch(int clicks, bool isSaved)
    {
        const string key = "SETTING_VIBRATE_ON";
        Platform.Preferences.Delete(key);
        var popup = game.Show(SettingPopup.Create());
        bool initialValue = GameSettingManager.Instance.Vibrate;
        for (int i = 0; i < clicks; i++)
            FindSwitch(popup, "Vibration").OnClick();
        Assert.Equal((false, initialValue), (Platform.Preferences.Has(key), GameSettingManager.Instance.Vibrate));
        popup.Close();
        game.Advance();
        Assert.Equal(
            (isSaved, clicks == 1 ? !initialValue : initialValue),
            (Platform.Preferences.Has(key), GameSettingManager.Instance.Vibrate)
        );
    }

    [Theory]
    [InlineData(true, "Sound Timing Coupon Migration code")]
    [InlineData(false, "Sound Timing Migration code")]
    public void Only_available_rows_are_shown(bool hasCoupons, string expectedTitles)
    {
        ServiceInfo.Instance.Coupon = hasCoupons;
        var popup = game.Show(SettingPopup.Create());
        Assert.Equal(
            expectedTitles,
            string.Join(
                ' ',
                popup
                    .Object.FindAllInChildren<ListRow>()
                    .Where(static row => row.Object.FindInChildren<VL2Checkbox>() == null)
                    .Select(static row => row.Title)
            )
        );
    }

    /// <summary>A popup that was open during a restart must not restore the deleted settings.</summary>
    [Fact]
    public void Deleted_settings_are_not_restored_by_an_open_popup()
    {
        var settings = GameSettingManager.Instance;
        settings.DiscardChanges();
        Platform.Preferences.Delete("SETTING_VIBRATE_ON");
        var popup = game.Show(SettingPopup.Create());
        FindSwitch(popup, "Vibration").OnClick();
        popup.Close();
        game.Advance();
        Assert.False(Platform.Preferences.Has("SETTING_VIBRATE_ON"));
        settings.Load();
    }

    /// <summary>The player's own setting for hit sounds applies again with wired headphones.</summary>
    [Fact]
    public void Wireless_headphones_switch_off_the_hit_sounds()
    {
        var popup = game.Show(SoundSettingPopup.Create());
        var hitSoundSwitch = popup.Object.FindAllInChildren<VL2Checkbox>()[3];
        AUDEL.Instance.OnAudioPortChange(AUDELAudioPortType.BluetoothA2DP);
        game.Advance();
        Assert.False(hitSoundSwitch.CheckValue);
        hitSoundSwitch.OnClick();
        game.Advance();
        Assert.Equal((false, "2 Too late for hit sounds"), (hitSoundSwitch.CheckValue, PopupGame.PopupSummary));
        game.Press("OK");
        AUDEL.Instance.OnAudioPortChange(AUDELAudioPortType.Headphones);
        game.Advance();
        Assert.True(hitSoundSwitch.CheckValue);
    }

    [Fact]
    public void Volumes_are_saved_until_they_are_reset()
    {
        var popup = game.Show(SoundSettingPopup.Create());
        popup.Object.FindAllInChildren<Slider>()[0].Value = 0.3f;
        var previewSwitch = popup.Object.FindAllInChildren<VL2Checkbox>()[4];
        previewSwitch.OnClick();
        popup.Close();
        game.Advance();
        Assert.Equal(
            (0.3f, false),
            (Platform.Preferences.GetFloat("SETTING_LOBBY_BGM_VOL"), GameSettingManager.Instance.Preview)
        );
        popup = game.Show(SoundSettingPopup.Create());
        Assert.Equal(0.3f, popup.Object.FindAllInChildren<Slider>()[0].Value);
        game.Press("Reset");
        popup.Close();
        game.Advance();
        Assert.Equal(
            (1, 0.5f, true),
            (
                GameSettingManager.Instance.LobbyBGMVolume,
                GameSettingManager.Instance.KeyVolume,
                GameSettingManager.Instance.Preview
            )
        );
    }

    static VL2Checkbox FindSwitch(SettingPopup popup, string title) =>
        popup
            .Object.FindAllInChildren<ListRow>()
            .First(row => row.Title == title)
            .Object.FindInChildren<VL2Checkbox>()!;
}
