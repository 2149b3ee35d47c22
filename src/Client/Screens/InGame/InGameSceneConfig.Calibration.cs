using Orrik.Foundation;

namespace Velmora;

// Measures the player's timing offset: how early or late they tap.
partial class InGameSceneConfig
{
    // Attributes of the events that control the measurement. They are part of its chart.
    const int AutoCalibrationStart = 101;
    const int AutoCalibrationEnd = 102;
    const int SequenceEnd = 103;

    TapDelaySamples m_Calibrations = new();

    /// <summary>Shows the current timing offset.</summary>
    public void ShowCalibration() => m_CalibrationUI.SetCalibrationValue(m_Config.CALIBRATION);

    /// <summary>Waits until the player starts the measurement.</summary>
    public void ShowCalibrationStart(Action onStart) => m_CalibrationUI.OpenStartSequence(onStart);

    /// <summary>Adds a tap to the measurement.</summary>
    /// <param name="syncTime">How many milliseconds the tap was late.</param>
    public void SetSyncData(long syncTime)
    {
        int delay = (int)syncTime;
        m_CalibrationUI.SetSyncMeter(delay);
        m_Calibrations.Add(delay);
        m_CalibrationDebugData.m_SyncTime = delay;
        m_CalibrationDebugData.m_NowCalibration = m_Config.CALIBRATION;
        m_CalibrationDebugData.AddString(syncTime.ToString());
    }

    /// <summary>Executes a step of the measurement when the song reaches its event in the chart.</summary>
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
        m_CalibrationDebugData.AddString("\n- Auto Calibration -");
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

    /// <summary>Repeats the measurement, starting with an offset of 0.</summary>
    void OnCalibrationRetry(int value)
    {
        m_Calibrations = new();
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
