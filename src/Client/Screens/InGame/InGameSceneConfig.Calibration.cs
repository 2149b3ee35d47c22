using Orrik.Foundation;

namespace Velmora;

// A play that measures how early or late the player taps.
partial class InGameSceneConfig
{
    /// <summary>Signs in the chart of such a play.</summary>
    const int AutoCalibrationStart = 101;
    const int AutoCalibrationEnd = 102;
    const int SequenceEnd = 103;

    readonly TapDelaySamples m_Calibrations = new();

    /// <summary>Shows the offset with which it begins.</summary>
    public void ShowCalibration() => m_CalibrationUI.SetCalibrationValue(m_Config.CALIBRATION);

    /// <summary>It begins when the player is ready.</summary>
    public void ShowCalibrationStart(Action onStart) => m_CalibrationUI.OpenStartSequence(onStart);

    /// <param name="syncTime">By how many milliseconds a tap was late.</param>
    public void SetSyncData(long syncTime)
    {
        m_CalibrationUI.SetSyncMeter((int)syncTime);
        m_Calibrations.Add((int)syncTime);
        (m_CalibrationDebugData.m_SyncTime, m_CalibrationDebugData.m_NowCalibration) = (
            (int)syncTime,
            m_Config.CALIBRATION
        );
        m_CalibrationDebugData.AddString(syncTime.ToString());
    }

    public void ExecuteCalibration(int index)
    {
        switch (index)
        {
            case AutoCalibrationStart:
                Execute_AutoCalibration();
                m_CalibrationUI.CalibrationMessageStart();
                m_Renderer.MoveCalliMarkerToHideSpace();
                break;
            case AutoCalibrationEnd:
                m_CalibrationUI.CalibrationMessageEnd();
                break;
            case SequenceEnd:
                Execute_AutoCalibration();
                m_CalibrationUI.ShowResult(m_Config.CALIBRATION);
                LD.m_ScorePlayer.Stop();
                break;
        }
    }

    void Execute_AutoCalibration()
    {
        if (m_Calibrations.TakeCorrection() is not { } correction)
        {
            m_CalibrationDebugData.AddString("\n- Calibration Failed - Not enough data\n");
            return;
        }
        Debug.Log($"m_CalibrationAvg : {correction}");
        Scene.SetCalibrationValue(m_Config.CALIBRATION + correction);
        ShowCalibration();
        m_CalibrationDebugData.AddString($"CalibrationAvg : {correction}\nResultCalibration : {m_Config.CALIBRATION}");
    }

    /// <summary>Measures once more, from nothing.</summary>
    void OnCalibrationRetry(int value)
    {
        Scene.SetCalibrationValue(0);
        Scene.PlayAgain();
    }

    void OnCalibrationExit(int value)
    {
        Scene.SetCalibrationValue(value);
        Scene.SaveCalibrationValue();
        Scene.GotoMainScene();
    }
}
