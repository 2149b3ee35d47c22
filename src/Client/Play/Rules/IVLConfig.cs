namespace Velmora;

/// <summary>The settings with which a song is played.</summary>
public interface IVLConfig
{
    void Open(VLScorePlayer scorePlayer);
    void Reset(VLScorePlayer scorePlayer);
    void Close(VLScorePlayer scorePlayer);

    /// <summary>Number of combo steps that a held note gives per beat.</summary>
    int BEAT_PER_COMBO { get; }

    /// <summary>
    /// The player's calibration in milliseconds. It is added to the current time when notes are judged.
    /// </summary>
    int CALIBRATION { get; set; }

    /// <summary>Not used. <see cref="GameSettingManager.AudioCalibration"/> applies instead.</summary>
    int AudioCalibration { get; set; }
    bool EnableNoteSound { get; set; }

    /// <summary>Sound offset of the device in milliseconds. It is only logged.</summary>
    long PLUS_SYNCTIMEMS { get; }

    // For debugging and for the chart viewer.
    bool IsInGameTestMode();
    void SetAutoPlayModeDebug(bool isOn);
    bool IsAutoPlayModeDebug();
    void ToggleAutoPlayModeDebug();
    bool IsPTViewerMode();
    string GetPTFileNameAndPath();
    eInGameMode GetStandAloneInGameMode();
    uint GetStartTick();
}
