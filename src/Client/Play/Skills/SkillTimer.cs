using Orrik.Foundation;

namespace Velmora;

/// <summary>Measures the time until the next start of a skill that starts periodically.</summary>
public sealed class SkillTimer(IScorePlayerTime scoreTimer)
{
    bool m_IsActivated;
    float m_StartupSec;
    float m_ElaspedSecond;
    float m_NextStartupInterval;
    int m_SecondN;

    public void SetScoreTimer(IScorePlayerTime time) => scoreTimer = time;

    /// <summary>Sets the times of the skill, and stops the timer.</summary>
    /// <param name="SecondN">Seconds until the skill starts.</param>
    /// <param name="nextStartInterval">Duration of the skill in seconds. The next count starts when it is over.</param>
    public void Reset(int SecondN, float nextStartInterval)
    {
        m_IsActivated = false;
        m_StartupSec = 0;
        m_SecondN = SecondN;
        m_NextStartupInterval = nextStartInterval;
    }

    public void StartTimer()
    {
        m_IsActivated = true;
        m_StartupSec = scoreTimer.Time;
    }

    // The time of the play stops during a pause, too, so the start of the count stays valid.
    public void Pause() => SetActivated(false);

    public void Resume() => SetActivated(true);

    /// <summary>
    /// Returns the progress of the count. At 1, the skill starts, and the next count is scheduled for the end of the
    /// skill. Returns -1 if the timer is not running.
    /// </summary>
    public float GetNTimesExecuted()
    {
        if (m_SecondN == 0 || !m_IsActivated)
            return -1;
        float now = scoreTimer.Time;
        m_ElaspedSecond = now - m_StartupSec;
        float progress = m_ElaspedSecond / m_SecondN;
        if (progress >= 1)
        {
            m_ElaspedSecond = 0;
            m_StartupSec = now + m_NextStartupInterval;
        }
        return progress;
    }

    /// <summary>Returns how much of the skill's duration has passed, from 0 to 1.</summary>
    public float GetNTimesInterval()
    {
        if (m_SecondN == 0 || !m_IsActivated)
            return 0;
        if (m_NextStartupInterval <= 0)
            return 1;
        // During the skill, the start of the next count lies in the future.
        return Math.Clamp((scoreTimer.Time - m_StartupSec) / m_NextStartupInterval + 1, 0, 1);
    }

    void SetActivated(bool on)
    {
        m_IsActivated = on;
        Debug.Log($"The timer of a skill was {(on ? "resumed" : "paused")} at {m_ElaspedSecond} s.");
    }
}
