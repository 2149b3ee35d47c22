using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public class SettingTests
{
    public SettingTests()
    {
        Platform.Preferences = new MemoryPreferences();
        GameSettingManager.Restart();
    }

    static GameSettingManager Settings => GameSettingManager.Instance;

    [Fact]
    public void Without_stored_settings_the_defaults_apply()
    {
        Assert.Equal(
            (true, false, true, false, true, true),
            (
                Settings.Vibrate,
                Settings.FinaleAlarm,
                Settings.InactiveGearLineVisibility,
                Settings.LowResolutionMode,
                Settings.DaytimePush,
                Settings.NighttimePush
            )
        );
        Assert.Equal(
            (1, 1, 1, 0.5f, 1),
            (
                Settings.LobbyBGMVolume,
                Settings.LobbySFXVolume,
                Settings.SongVolume,
                Settings.KeyVolume,
                Settings.PreviewVolume
            )
        );
        Assert.True(Settings is { LobbyBGM: true, LobbySFX: true, Song: true, Key: true, Preview: true });
        Assert.Equal((0, LanguageDefine.Languages.NotSet), (Settings.Calibration, Settings.Language));
    }

    [Fact]
    public void Invalid_stored_values_are_corrected()
    {
        Platform.Preferences.SetInt("SETTING_VIBRATE_ON", 2);
        Platform.Preferences.SetFloat("SETTING_SONG_VOL", 7);
        Platform.Preferences.SetFloat("SETTING_KEY_VOL", -1);
        Platform.Preferences.SetFloat("SETTING_PREVIEW_VOL", float.NaN);
        Platform.Preferences.SetString("SETTING_LANGUAGE", "Klingon");
        Assert.Equal(
            (false, 1, 0, 0, LanguageDefine.Languages.NotSet),
            (Settings.Vibrate, Settings.SongVolume, Settings.KeyVolume, Settings.PreviewVolume, Settings.Language)
        );

        Settings.Save();
        Assert.Equal(0, Platform.Preferences.GetInt("SETTING_VIBRATE_ON", 5));
        Assert.Equal("NotSet", Platform.Preferences.GetString("SETTING_LANGUAGE"));
    }

    [Fact]
    public void An_edited_copy_applies_when_imported_and_is_stored_when_saved()
    {
        var copy = Settings.ExportSetting();
        copy.Calibration = -12;
        copy.Language = LanguageDefine.Languages.cn;
        Assert.Equal(0, Settings.Calibration);

        Settings.ImportSetting(copy);
        Assert.Equal(-12, Settings.Calibration);
        Assert.False(Platform.Preferences.Has("SETTING_CALIBRATION"));

        Settings.Save();
        GameSettingManager.Restart();
        Assert.Equal((-12, LanguageDefine.Languages.cn), (Settings.Calibration, Settings.Language));
    }
}
