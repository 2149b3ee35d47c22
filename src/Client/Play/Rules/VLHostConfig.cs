/*
 * Implements IVLConfig as a component that forwards most settings to three nested objects: for the
 * chart, for testing and for the device. Created gives the object the name by which other code
 * finds it, sets up logging and takes over the player's calibration. Open, Reset and Close do
 * nothing, so changed settings carry over from one song to the next.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// The settings with which a song is played. Other code finds this component by the name of its object.
/// </summary>
public sealed class VLHostConfig : Component, IVLConfig
{
    public DataForScore m_ScoreInfo { get; } = new();
    public TestDataForHost m_TestInfo { get; } = new();
    public DataForDevice m_DeviceInfo { get; } = new();
    public VLScorePlayer? m_ScorePlayer { get; set; }

    public int BEAT_PER_COMBO => m_ScoreInfo.m_BEAT_PER_COMBO;
    public int CALIBRATION
    {
        get => m_ScoreInfo.m_Calibration;
        set => m_ScoreInfo.m_Calibration = value;
    }
    public int AudioCalibration { get; set; }
    public bool EnableNoteSound
    {
        get => m_ScoreInfo.EnableNoteSound;
        set => m_ScoreInfo.EnableNoteSound = value;
    }
    public long PLUS_SYNCTIMEMS => m_DeviceInfo.SoundSyncMSforDevice;

    public void Open(VLScorePlayer scorePlayer) { }

    public void Reset(VLScorePlayer scorePlayer) { }

    public void Close(VLScorePlayer scorePlayer) { }

    public bool IsInGameTestMode() => m_TestInfo.m_InGameTest;

    public bool IsAutoPlayModeDebug() => m_TestInfo.m_AutoPlayFlag;

    public void SetAutoPlayModeDebug(bool isOn) => m_TestInfo.m_AutoPlayFlag = isOn;

    public void ToggleAutoPlayModeDebug() => SetAutoPlayModeDebug(!IsAutoPlayModeDebug());

    /// <summary>
    /// The replay flag is not part of IVLConfig, so callers need a reference to this class to read
    /// or change it.
    /// </summary>
    public bool IsReplayModeDebug() => m_TestInfo.m_ReplayFlag;

    public void SetRePlayModeDebug(bool isOn) => m_TestInfo.m_ReplayFlag = isOn;

    public void ToggleRePlayModeDebug() => SetRePlayModeDebug(!IsReplayModeDebug());

    public bool IsPTViewerMode() => m_TestInfo.m_PTViewerMode;

    public string GetPTFileNameAndPath() => m_TestInfo.m_PTFileNameAndPath;

    public eInGameMode GetStandAloneInGameMode() => m_TestInfo.m_StandAloneMode;

    public uint GetStartTick() => 0;

    protected override void Created()
    {
        // The name follows the class name, so renaming the class also changes what a lookup by
        // name must ask for.
        Object.Name = nameof(VLHostConfig);
        // These fields are static, so the choice affects logging through KDDebug everywhere, not
        // just for this component.
        KDDebug.m_LogMode = KDDebug.eLogMode.ReleaseNonLog;
        KDDebug.m_Category = KDDebug.eCategory.All;
        // The calibration is copied once. A later change in GameSettingManager does not reach this
        // copy, unless CALIBRATION is set as well.
        m_ScoreInfo.m_Calibration = GameSettingManager.Instance.Calibration;
    }

    /// <summary>Settings for the chart.</summary>
    public sealed class DataForScore
    {
        public float m_NoteSpeed { get; set; } = 1;
        public float m_GearOuterLineTransparency { get; set; } = 0.5f;
        /// <summary>
        /// With the default of 4, a note held for two beats is worth about 8 combo steps.
        /// </summary>
        public int m_BEAT_PER_COMBO { get; set; } = 4;

        /// <inheritdoc cref="IVLConfig.CALIBRATION"/>
        public int m_Calibration { get; set; }
        public bool EnableNoteSound { get; set; } = true;
    }

    /// <summary>Settings for debugging and for the chart viewer.</summary>
    public sealed class TestDataForHost
    {
        public bool m_InGameTest { get; set; }
        public bool m_AutoPlayFlag { get; set; }
        public bool m_ReplayFlag { get; set; }
        /// <summary>
        /// The server type is read once, when this object is constructed, so the default is on for
        /// DEV and off otherwise, and does not follow later changes.
        /// </summary>
        public bool m_ShowTrackDebugData { get; set; } = VL2Settings.ServerType == GameDefine.ServerType.DEV;
        public bool m_IsStandAloneMode { get; set; }
        public eInGameMode m_StandAloneMode { get; set; }
        public string m_PatternFolderName { get; set; } = "";
        public string m_PatternDiffculty { get; set; } = "";
        public bool m_PTViewerMode { get; set; }
        public string m_PTFileNameAndPath { get; set; } = "";
        public int m_StartTick { get; set; }
    }

    /// <summary>Settings that depend on the device.</summary>
    public sealed class DataForDevice
    {
        /// <summary>
        /// In milliseconds. PLUS_SYNCTIMEMS returns this value, widened to long.
        /// </summary>
        public int SoundSyncMSforDevice { get; set; } = 40;
    }
}
