/*
 * Holds the device's settings in two plain objects, one for general behaviour and one for sound.
 * The property initialisers give the values that hold until something else is assigned.
 * GameSettingManager owns one of each and shows their values to the rest of the game without
 * setters.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>How a player wants the game to behave on this device.</summary>
public sealed partial class SettingData
{
    public int Calibration { get; set; }
    /// <summary>
    /// AudioCalibration passes this one on to its readers.
    /// </summary>
    public int AudioCalibration_Default { get; set; }
    public int AudioCalibration_Bluetooth { get; set; }
    public int AudioCalibration_Streaming { get; set; }
    public bool Vibrate { get; set; } = true;
    public bool FinaleAlarm { get; set; }
    public bool InactiveGearLineVisibility { get; set; } = true;
    public bool LowResolution { get; set; }
    public bool DaytimePush { get; set; } = true;
    public bool NighttimePush { get; set; } = true;
    public int ButtonSoundIndex { get; set; }
    /// <summary>
    /// Stays NotSet until a language has been assigned, so readers must expect it.
    /// </summary>
    public LanguageDefine.Languages Language { get; set; } = LanguageDefine.Languages.NotSet;
    public int UIPositionValue { get; set; }

    /// <summary>The one for the present way out of the sound.</summary>
    public int AudioCalibration => AudioCalibration_Default;

    public void LoadFromPrefs() => throw new NotImplementedException();
    public void SaveToPrefs() => throw new NotImplementedException();
    public void CopyFrom(SettingData other) => throw new NotImplementedException();
}

/// <summary>What a player wants to hear, and how loud.</summary>
public sealed partial class SoundSettingData
{
    /// <summary>
    /// Volumes are fractions, with 1 as the full level.
    /// </summary>
    public float LobbyBGMVolume { get; set; } = 1;
    public float LobbySFXVolume { get; set; } = 1;
    public float SongVolume { get; set; } = 1;
    /// <summary>
    /// LoadFromPrefs repeats this 0.5 as its fallback, as it does the other start values. Change
    /// both together, or a device with nothing stored gets a different volume once it loads.
    /// </summary>
    public float KeyVolume { get; set; } = 0.5f;
    public float PreviewVolume { get; set; } = 1;
    /// <summary>
    /// Each switch is kept apart from its volume, so turning a sound off doesn't lose how loud it
    /// was.
    /// </summary>
    public bool LobbyBGM { get; set; } = true;
    public bool LobbySFX { get; set; } = true;
    public bool Song { get; set; } = true;
    public bool Key { get; set; } = true;
    public bool Preview { get; set; } = true;

    /// <summary>
    /// Overwrites every property of this object, so changes that weren't stored are lost. A key
    /// that the store lacks yields the second argument. Volumes are taken as they are, without a
    /// limit to the range from 0 to 1.
    /// </summary>
    public void LoadFromPrefs()
    {
        var stored = Machine.Preferences;
        LobbyBGMVolume = stored.GetFloat("SETTING_LOBBY_BGM_VOL", 1);
        LobbySFXVolume = stored.GetFloat("SETTING_LOBBY_SFX_VOL", 1);
        SongVolume = stored.GetFloat("SETTING_SONG_VOL", 1);
        KeyVolume = stored.GetFloat("SETTING_KEY_VOL", 0.5f);
        PreviewVolume = stored.GetFloat("SETTING_PREVIEW_VOL", 1);
        // The switches are kept as numbers, and only 1 means on: a missing key falls back to 1 and
        // gives true, while 0 or 2 gives false.
        LobbyBGM = stored.GetInt("SETTING_LOBBY_BGM", 1) == 1;
        LobbySFX = stored.GetInt("SETTING_LOBBY_SFX", 1) == 1;
        Song = stored.GetInt("SETTING_SONG", 1) == 1;
        Key = stored.GetInt("SETTING_KEY", 1) == 1;
        Preview = stored.GetInt("SETTING_PREVIEW", 1) == 1;
    }
    public void SaveToPrefs() => throw new NotImplementedException();
    public void CopyFrom(SoundSettingData other) => throw new NotImplementedException();
}
