using Orrik.Host;

namespace Velmora;

/// <summary>Writes by how much each hit was off, while the player's offset is measured.</summary>
public sealed class KDWidgetScreenDebug : Component
{
    const int LettersOfLine = 20;
    const double RedrawSeconds = 0.2;

    string m_TextString = "";
    int m_Rows;
    double m_1sCheckTime;

    /// <summary>In milliseconds.</summary>
    public int m_SyncTime { get; set; }
    public int m_NowCalibration { get; set; }

    public void Reset()
    {
        m_TextString = new string('-', 30) + "\n";
        m_Rows = m_SyncTime = m_NowCalibration = 0;
    }

    public void AddString(string text)
    {
        m_TextString += text + "/";
        m_Rows += text.Length;
        if (m_Rows <= LettersOfLine) return;
        m_TextString += "\n";
        m_Rows = 0;
    }

    protected override void Created() => Reset();

    protected override void Frame()
    {
        if (Clock.Time <= m_1sCheckTime && m_1sCheckTime > 0) return;
        m_1sCheckTime = Clock.Time + RedrawSeconds;
        if (Object.Get<Label>() is { } label) label.Text = $"SyncTime = {m_SyncTime}ms\nNowCalibrationMS : {m_NowCalibration}\n{m_TextString}\n";
    }
}
