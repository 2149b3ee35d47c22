/*
 * The player's settings are checked against an in-memory preference store: their defaults, how bad
 * stored values are corrected, and when a change becomes visible or lasting. Each test writes to
 * the store or imports a copy, then reads through the Settings property.
 * GameSettingManager.Restart stands for a new start of the game, after which values have to come
 * from the store.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public class SettingTests
{
    /// <summary>
    /// xUnit makes a new instance for each test, so each one begins with an empty store. The store
    /// is replaced before the restart, so that settings of an earlier test can't come back.
    /// </summary>
    public SettingTests()
    {
        Machine.Preferences = new MemoryPreferences();
        GameSettingManager.Restart();
    }

    /// <summary>
    /// Looked up at each use and not kept in a field, so that a test which calls Restart midway
    /// reads the instance that is valid then.
    /// </summary>
    static GameSettingManager Settings => GameSettingManager.Instance;

    [Fact]
    public void An_empty_store_gives_the_defaults()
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
        // The switches are separate from the volumes above, so a sound can be turned off without
        // losing its level.
        Assert.True(Settings is { LobbyBGM: true, LobbySFX: true, Song: true, Key: true, Preview: true });
        Assert.Equal((0, LanguageDefine.Languages.NotSet), (Settings.Calibration, Settings.Language));
    }

    [Fact]
    public void What_is_out_of_range_is_held_inside()
    {
        // Neither 0 nor 1, and it reads as off, although the default is on.
        Machine.Preferences.SetInt("SETTING_VIBRATE_ON", 2);
        Machine.Preferences.SetFloat("SETTING_SONG_VOL", 7);
        Machine.Preferences.SetFloat("SETTING_KEY_VOL", -1);
        // NaN compares false with both ends of a range, so a clamp made of comparisons would let
        // it through. It has to become 0.
        Machine.Preferences.SetFloat("SETTING_PREVIEW_VOL", float.NaN);
        Machine.Preferences.SetString("SETTING_LANGUAGE", "Klingon");
        Assert.Equal(
            (false, 1, 0, 0, LanguageDefine.Languages.NotSet),
            (Settings.Vibrate, Settings.SongVolume, Settings.KeyVolume, Settings.PreviewVolume, Settings.Language)
        );

        Settings.Save();
        // The fallback 5 tells a stored 0 from a missing key, so this proves that Save wrote the
        // corrected value over the 2.
        Assert.Equal(0, Machine.Preferences.GetInt("SETTING_VIBRATE_ON", 5));
        Assert.Equal("NotSet", Machine.Preferences.GetString("SETTING_LANGUAGE"));
    }

    [Fact]
    public void A_copy_counts_when_it_is_imported_and_lasts_when_it_is_saved()
    {
        var copy = Settings.ExportSetting();
        (copy.Calibration, copy.Language) = (-12, LanguageDefine.Languages.cn);
        // The export is detached: changing the copy leaves the live settings alone until it is
        // imported.
        Assert.Equal(0, Settings.Calibration);

        Settings.ImportSetting(copy);
        Assert.Equal(-12, Settings.Calibration);
        // Importing changes the values in memory, but the key doesn't exist in the store before
        // Save.
        Assert.False(Machine.Preferences.Has("SETTING_CALIBRATION"));

        Settings.Save();
        // Without the restart, the values could still come from memory and would prove nothing
        // about Save.
        GameSettingManager.Restart();
        Assert.Equal((-12, LanguageDefine.Languages.cn), (Settings.Calibration, Settings.Language));
    }
}
