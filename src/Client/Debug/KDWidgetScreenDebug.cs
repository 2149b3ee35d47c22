namespace Velmora;

/// <summary>Shows how early or late each hit was, while the player calibrates the timing.</summary>
public sealed class KDWidgetScreenDebug : DebugLabel
{
    const int MaxLineLength = 20;

    string m_TextString = "";

    /// <summary>Number of characters in the current line, without separators.</summary>
    int m_Rows;

    /// <summary>Deviation of the last hit, in milliseconds.</summary>
    public int m_SyncTime { get; set; }

    /// <summary>Current calibration, in milliseconds.</summary>
    public int m_NowCalibration { get; set; }

    protected override double RedrawSeconds => 0.2;
    protected override string Text =>
        $"SyncTime = {m_SyncTime}ms\nNowCalibrationMS : {m_NowCalibration}\n{m_TextString}\n";

    public void Reset()
    {
        m_TextString = new string('-', 30) + "\n";
        m_Rows = m_SyncTime = m_NowCalibration = 0;
    }

    public void AddString(string text)
    {
        m_TextString += text + "/";
        m_Rows += text.Length;
        if (m_Rows <= MaxLineLength)
            return;
        m_TextString += "\n";
        m_Rows = 0;
    }

    protected override void Created() => Reset();
}
