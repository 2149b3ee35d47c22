using Orrik.Foundation;

namespace Velmora;

/// <summary>The settings of this device. Screens take a copy, change it, bring it back and save.</summary>
public sealed partial class GameSettingManager : Singleton<GameSettingManager>
{
    readonly SettingData settingData = new();
    readonly SoundSettingData soundSettingData = new();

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

    public SettingData ExportSetting() => throw new NotImplementedException();
    public void ImportSetting(SettingData record) => throw new NotImplementedException();
    public SoundSettingData ExportSoundSetting() => throw new NotImplementedException();
    public void ImportSoundSetting(SoundSettingData record) => throw new NotImplementedException();
    public void Save() => throw new NotImplementedException();
    public void Load() => throw new NotImplementedException();
}
