using Orrik.Foundation;

namespace Velmora;

/// <summary>The settings of this device. Screens take a copy, change it, bring it back and save.</summary>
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

    /// <summary>A copy to edit; <see cref="ImportSetting"/> makes it count, <see cref="Save"/> makes it last.</summary>
    public SettingData ExportSetting()
    {
        var copy = new SettingData();
        copy.CopyFrom(settingData);
        return copy;
    }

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
    /// All that this device keeps is deleted: what open popups would still save is gone too, until the game has started
    /// again.
    /// </summary>
    public void DiscardChanges() => isSavingDisabled = true;

    public void Load()
    {
        isSavingDisabled = false;
        settingData.LoadFromPrefs();
        soundSettingData.LoadFromPrefs();
    }
}
