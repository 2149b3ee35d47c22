/*
 * Holds settings as properties that the base class finds by reflection and loads, saves and copies
 * one by one under their keys. For a number or a bool, the initial value is the fallback when its
 * key is missing. A property without a key, such as AudioCalibration, is computed and takes no
 * part in this. Changes stay in the object until SaveToPrefs is called.
 */
using static Orrik.Foundation.LanguageDefine;

namespace Velmora;

/// <summary>The player's game settings on this device. Calibrations are in milliseconds.</summary>
public sealed class SettingData : StoredSettings<SettingData>
{
    // csharpier-ignore-start
    [SettingKey("SETTING_CALIBRATION")] public int Calibration { get; set; }
    [SettingKey("SETTING_AUDIO_CALIBRATION_DEFAULT")] public int AudioCalibration_Default { get; set; }
    [SettingKey("SETTING_AUDIO_CALIBRATION_BLUETOOTH")] public int AudioCalibration_Bluetooth { get; set; }
    [SettingKey("SETTING_AUDIO_CALIBRATION_STREAMING")] public int AudioCalibration_Streaming { get; set; }
    [SettingKey("SETTING_VIBRATE_ON")] public bool Vibrate { get; set; } = true;

    /// <summary>Whether the device vibrates at the end of a song.</summary>
    [SettingKey("SETTING_NOTIFY_EOL")] public bool FinaleAlarm { get; set; }
    [SettingKey("SETTING_INACTIVE_GEAR_LINE_VISIBILITY")] public bool InactiveGearLineVisibility { get; set; } = true;
    [SettingKey("SETTING_LOW_RESOLUTION")] public bool LowResolution { get; set; }
    [SettingKey("SETTING_DAYTIME_PUSH_AD_APPROVAL")] public bool DaytimePush { get; set; } = true;
    [SettingKey("SETTING_NIGHTTIME_PUSH_AD_APPROVAL")] public bool NighttimePush { get; set; } = true;
    [SettingKey("SETTING_INGAME_BUTTON_SOUND_INDEX")] public int ButtonSoundIndex { get; set; }
    /// <summary>
    /// Stored as the name of the enum value and read back with LanguageFromString. Loading does not
    /// use this initial value as a fallback.
    /// </summary>
    [SettingKey("SETTING_LANGUAGE")] public Languages Language { get; set; } = Languages.NotSet;

    /// <summary>Number of steps by which the UI is moved inwards from the screen edges.</summary>
    [SettingKey("SETTING_UIPOSITION_VALUE")] public int UIPositionValue { get; set; }
    // csharpier-ignore-end

    /// <summary>The calibration for the current audio output: speaker, Bluetooth or streaming.</summary>
    public int AudioCalibration =>
        VL2AudioPlayer.GetAudioPortType() switch
        {
            AudioPortType.Streaming => AudioCalibration_Streaming,
            AudioPortType.Bluetooth => AudioCalibration_Bluetooth,
            _ => AudioCalibration_Default,
        };

    /// <summary>
    /// The port comes from the caller, not from the current output. After a call with Bluetooth and
    /// 120, AudioCalibration returns 120 while Bluetooth is in use.
    /// </summary>
    public void SetAudioCalibration(AudioPortType port, int milliseconds)
    {
        switch (port)
        {
            case AudioPortType.Streaming:
                AudioCalibration_Streaming = milliseconds;
                break;
            case AudioPortType.Bluetooth:
                AudioCalibration_Bluetooth = milliseconds;
                break;
            // Must cover the same ports as the default case of AudioCalibration, or a stored value
            // would not be read back for its port.
            default:
                AudioCalibration_Default = milliseconds;
                break;
        }
    }
}

// csharpier-ignore-start
/// <summary>The player's sound settings on this device. Volumes range from 0 to 1.</summary>
public sealed class SoundSettingData : StoredSettings<SoundSettingData>
{
    /// <summary>
    /// Loading limits each float: a stored 1.5 becomes 1, and -0.2 becomes 0. Setting or copying it
    /// does not.
    /// </summary>
    [SettingKey("SETTING_LOBBY_BGM_VOL")] public float LobbyBGMVolume { get; set; } = 1;
    [SettingKey("SETTING_LOBBY_SFX_VOL")] public float LobbySFXVolume { get; set; } = 1;
    [SettingKey("SETTING_SONG_VOL")] public float SongVolume { get; set; } = 1;
    [SettingKey("SETTING_KEY_VOL")] public float KeyVolume { get; set; } = 0.5f;
    [SettingKey("SETTING_PREVIEW_VOL")] public float PreviewVolume { get; set; } = 1;
    /// <summary>
    /// Separate from the volume, so switching a sound off keeps its level. Only a stored 1 loads as
    /// true.
    /// </summary>
    [SettingKey("SETTING_LOBBY_BGM")] public bool LobbyBGM { get; set; } = true;
    [SettingKey("SETTING_LOBBY_SFX")] public bool LobbySFX { get; set; } = true;
    [SettingKey("SETTING_SONG")] public bool Song { get; set; } = true;
    [SettingKey("SETTING_KEY")] public bool Key { get; set; } = true;
    [SettingKey("SETTING_PREVIEW")] public bool Preview { get; set; } = true;
}
// csharpier-ignore-end
