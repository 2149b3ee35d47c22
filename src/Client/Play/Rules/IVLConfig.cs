namespace Velmora;

/// <summary>The settings of a play.</summary>
public interface IVLConfig
{
    void Open(VLScorePlayer scorePlayer);
    void Reset(VLScorePlayer scorePlayer);
    void Close(VLScorePlayer scorePlayer);

    /// <summary>Steps of combo in a beat that is held.</summary>
    int BEAT_PER_COMBO { get; }

    /// <summary>The player's own offset in milliseconds.</summary>
    int CALIBRATION { get; set; }
    int AudioCalibration { get; set; }
    bool EnableNoteSound { get; set; }
    long PLUS_SYNCTIMEMS { get; }

    // For developers.
    bool IsInGameTestMode();
    void SetAutoPlayModeDebug(bool isOn);
    bool IsAutoPlayModeDebug();
    void ToggleAutoPlayModeDebug();
    bool IsPTViewerMode();
    string GetPTFileNameAndPath();
    eInGameMode GetStandAloneInGameMode();
    uint GetStartTick();
}
