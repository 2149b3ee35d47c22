namespace Velmora;

/// <summary>
/// Lets the player change the volume of music and sounds, and switch them off. Changes take effect immediately and are
/// saved when the popup closes.
/// </summary>
public sealed partial class SoundSettingPopup : DataPopup
{
    readonly SoundSettingData tempSetting = GameSettingManager.Instance.ExportSoundSetting();
    bool enableKeySound = true;

    public static SoundSettingPopup Create() => CreatePopup<SoundSettingPopup>(null);

    protected override void OnOpen()
    {
        Show();
        VL2AudioPlayer.RegisterNotifyDeviceChangeHandler(SetAudioPortType);
        SetAudioPortType(VL2AudioPlayer.GetAudioPortType(), 0);
    }

    protected override void OnClose()
    {
        VL2AudioPlayer.UnregisterNotifyDeviceChangeHandler(SetAudioPortType);
        GameSettingManager.Instance.ImportSoundSetting(tempSetting);
        GameSettingManager.Instance.Save();
    }

    /// <summary>
    /// Switches the hit sounds off while the audio output is wireless, because they would be heard too late. With any
    /// other output, the player's own setting applies.
    /// </summary>
    void SetAudioPortType(AudioPortType type, int latency)
    {
        enableKeySound = type is not (AudioPortType.Bluetooth or AudioPortType.Streaming);
        bool on = enableKeySound && tempSetting.Key;
        hitSoundRow.ShowSwitch(on);
        VL2AudioPlayer.SetActiveSFX(on, ingame: true);
    }

    void Show()
    {
        foreach (var (row, sound) in sounds)
            row.Show(sound.GetVolume(tempSetting), sound.IsOn(tempSetting));
    }

    void OnChangeVolume(SoundOption sound, float volume)
    {
        sound.SetVolume(tempSetting, volume);
        sound.ApplyVolume(volume);
    }

    void OnToggle(VolumeRow row, SoundOption sound)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        bool on = row.Switch.CheckValue;
        if (row == hitSoundRow && !enableKeySound)
        {
            SetAudioPortType(VL2AudioPlayer.GetAudioPortType(), 0);
            NestedTrack.Show(NewCommonPopup.CreateOneEx("OPTION_WIRELESS_HEADSET_NOTICE"));
            return;
        }
        row.ShowSwitch(on);
        sound.SetOn(tempSetting, on);
        Apply(sound);
    }

    /// <summary>
    /// Restores the default settings. This also switches the hit sounds on, even if the audio output is wireless.
    /// </summary>
    void OnClickReset()
    {
        tempSetting.CopyFrom(new());
        Show();
        foreach (var (_, sound) in sounds)
            Apply(sound);
    }

    /// <summary>Applies the switch before the volume, because music that is off has no volume.</summary>
    void Apply(SoundOption sound)
    {
        sound.ApplyOn(sound.IsOn(tempSetting));
        sound.ApplyVolume(sound.GetVolume(tempSetting));
    }

    /// <summary>How to read, change and apply the settings of a type of sound.</summary>
    sealed record SoundOption(
        Func<SoundSettingData, float> GetVolume,
        Action<SoundSettingData, float> SetVolume,
        Action<float> ApplyVolume,
        Func<SoundSettingData, bool> IsOn,
        Action<SoundSettingData, bool> SetOn,
        Action<bool> ApplyOn
    );
}
