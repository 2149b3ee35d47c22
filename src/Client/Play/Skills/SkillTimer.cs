using Orrik.Foundation;

namespace Velmora;

/// <summary>Counts the seconds of a skill that comes again and again.</summary>
public sealed class SkillTimer(IScorePlayerTime scoreTimer)
{
    IScorePlayerTime scoreTimer = scoreTimer;
    bool m_IsActivated;
    float m_StartupSec;
    float m_ElaspedSecond;
    float m_NextStartupInterval;
    int m_SecondN;

    public void SetScoreTimer(IScorePlayerTime time) => scoreTimer = time;

    /// <param name="SecondN">Seconds until the skill comes.</param>
    /// <param name="nextStartInterval">Seconds that it lasts; only then the next count begins.</param>
    public void Reset(int SecondN, float nextStartInterval) =>
        (m_IsActivated, m_StartupSec, m_SecondN, m_NextStartupInterval) = (false, 0, SecondN, nextStartInterval);

    public void StartTimer() => (m_IsActivated, m_StartupSec) = (true, scoreTimer.Time);

    // The play's own time stands still meanwhile, so nothing is shifted.
    public void Pause() => SetActivated(false);

    public void Resume() => SetActivated(true);

    /// <summary>
    /// How far the count is: at 1 the skill comes, and the count starts over behind it. -1 when nothing is counted.
    /// </summary>
    public float GetNTimesExecuted()
    {
        if (m_SecondN == 0 || !m_IsActivated)
            return -1;
        float now = scoreTimer.Time;
        float progress = (m_ElaspedSecond = now - m_StartupSec) / m_SecondN;
        if (progress >= 1)
            (m_ElaspedSecond, m_StartupSec) = (0, now + m_NextStartupInterval);
        return progress;
    }

    /// <summary>How much of the skill's time has passed, from 0 to 1.</summary>
    public float GetNTimesInterval()
    {
        if (m_SecondN == 0 || !m_IsActivated)
            return 0;
        return m_NextStartupInterval > 0
            ? Math.Clamp((scoreTimer.Time - m_StartupSec) / m_NextStartupInterval + 1, 0, 1)
            : 1;
    }

    void SetActivated(bool on)
    {
        m_IsActivated = on;
        Debug.Log($"The timer of a skill {(on ? "goes on" : "stops")} at {m_ElaspedSecond} s.");
    }
}
