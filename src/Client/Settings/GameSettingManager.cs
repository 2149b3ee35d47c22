using Orrik.Foundation;

namespace Velmora;

/// <summary>The settings stored on this device. To change them, a screen edits a copy, imports it and saves.</summary>
public sealed class GameSettingManager : Singleton<GameSettingManager>
{
    readonly SettingData settingData = new();
    readonly SoundSettingData soundSettingData = new();
    bool isSavingDisabled;

    public int Calibration => settingData.Calibration;
    public int AudioCalibration => settingData.AudioCalibration;
    public bool Vibrate => settingData.Vibrate;
    public bool FinaleAlarm => settingData.FinaleAlarm;
    public bool InactiveGearLineVisibility => settingData.InactiveGearLineVisibility;
    public bool LowResolutionMode => settingData.LowResolution;
    public bool DaytimePush => settingData.DaytimePush;
    public bool NighttimePush => settingData.NighttimePush;
    public int ButtonSoundIndex => settingData.ButtonSoundIndex;
    public LanguageDefine.Languages Language => settingData.Language;
    public int UIPositionValue => settingData.UIPositionValue;

    public float LobbyBGMVolume => soundSettingData.LobbyBGMVolume;
    public float LobbySFXVolume => soundSettingData.LobbySFXVolume;
    public float SongVolume => soundSettingData.SongVolume;
    public float KeyVolume => soundSettingData.KeyVolume;
    public float PreviewVolume => soundSettingData.PreviewVolume;
    public bool LobbyBGM => soundSettingData.LobbyBGM;
    public bool LobbySFX => soundSettingData.LobbySFX;
    public bool Song => soundSettingData.Song;
    public bool Key => soundSettingData.Key;
    public bool Preview => soundSettingData.Preview;

    public GameSettingManager() => Load();

    /// <summary>
    /// Returns a copy to edit. <see cref="ImportSetting"/> applies it, and <see cref="Save"/> stores it on the device.
    /// </summary>
    public SettingData ExportSetting()
    {
        var copy = new SettingData();
        copy.CopyFrom(settingData);
        return copy;
    }

    /// <summary>Returns a copy of the sound settings to edit. <see cref="ImportSoundSetting"/> applies it.</summary>
    public SoundSettingData ExportSoundSetting()
    {
        var copy = new SoundSettingData();
        copy.CopyFrom(soundSettingData);
        return copy;
    }

    public void ImportSetting(SettingData settings) => settingData.CopyFrom(settings);

    public void ImportSoundSetting(SoundSettingData settings) => soundSettingData.CopyFrom(settings);

    public void Save()
    {
        if (isSavingDisabled)
            return;
        settingData.SaveToPrefs();
        soundSettingData.SaveToPrefs();
    }

    /// <summary>
    /// Ignores <see cref="Save"/> until the settings are loaded again. Called when all data on this device are deleted,
    /// so that popups that are still open can't store their settings.
    /// </summary>
    public void DiscardChanges() => isSavingDisabled = true;

    public void Load()
    {
        isSavingDisabled = false;
        settingData.LoadFromPrefs();
        soundSettingData.LoadFromPrefs();
    }
}
