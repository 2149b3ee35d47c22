using Orrik.Host;

namespace Velmora;

/// <summary>
/// The gauge of the leader's skill. Hits charge it. When it is full, the skill is active until the gauge is empty
/// again.
/// </summary>
public sealed class LeaderSkillBooster
{
    /// <summary>
    /// The state of the gauge. In Normal, it charges. In the four Activating states, the skill is active; each of them
    /// specifies what empties the gauge. Disable means that the deck has no leader skill.
    /// </summary>
    public enum eBoosterMode
    {
        Normal,
        Charged,
        BoosterActivatingByTime,
        BoosterActivatingByNoteCount,
        BoosterActivatingByPrompt,
        BoosterActivatingByPassive,
        Disable,
    }

    /// <summary>
    /// <see cref="m_BoostTimeFactor"/> of a skill without a duration: the gauge is empty after a hundredth of a second.
    /// </summary>
    const float PromptTimeFactor = 100;

    /// <summary>
    /// The gauge counts as empty at this value. Because of rounding errors, it may not reach 0 exactly.
    /// </summary>
    const float EmptyThreshold = 0.001f;

    eBoosterMode m_BoosterActivatingState;
    float m_BoostValue; // Current charge.

    /// <summary>Charging speed in percent.</summary>
    int m_PerformanceMulti_BoostValue;

    /// <summary>Fraction of the full gauge that empties per second while the skill is active.</summary>
    public float m_BoostTimeFactor { get; private set; }

    /// <summary>
    /// Number of judgements after which the gauge is empty, for a skill that lasts a number of notes.
    /// </summary>
    public int m_BoostNoteCountFactor { get; private set; }

    public eBoosterMode m_BoosterState { get; private set; }
    public float m_BoostValueMax { get; private set; }

    // The first two are called when the gauge is full, but only if both are set; the third one when it is empty again.
    public Action? m_OnLSBCharged { get; set; }
    public Action? m_OnLSBCharged_Program { get; set; }
    public Action? m_OnLSBRelease { get; set; }

    bool IsRunning => m_BoosterState == m_BoosterActivatingState;

    public void Open() => m_BoosterState = m_BoosterActivatingState = eBoosterMode.Disable;

    /// <summary>Empties the gauge and resets its charging speed.</summary>
    public void Reset()
    {
        m_BoostValue = 0;
        m_BoostValueMax = 100;
        m_PerformanceMulti_BoostValue = 100;
    }

    /// <summary>Enables the gauge.</summary>
    /// <param name="mode">The state in which the skill is active.</param>
    public void SetLeaderSkillBoosterActivtingMode(eBoosterMode mode)
    {
        m_BoosterState = eBoosterMode.Normal;
        m_BoosterActivatingState = mode;
    }

    /// <summary>Sets the duration of the skill.</summary>
    /// <param name="boostTime">The duration in seconds; 0 for a skill without a duration.</param>
    public void EnableLeaderSkillBooster(float boostTime) =>
        m_BoostTimeFactor = boostTime >= 1 ? 1 / boostTime : PromptTimeFactor;

    public void EnableLeaderSkillBoosterNoteCount(int noteCount) => m_BoostNoteCountFactor = noteCount;

    public bool IsLeaderSkillEnabled() => m_BoosterState != eBoosterMode.Disable;

    public void AddBoostSpeed(int value) => m_PerformanceMulti_BoostValue += value;

    /// <summary>Makes the gauge empty more slowly.</summary>
    /// <param name="boostTime">By how much the loss per second decreases, in percent of the full gauge.</param>
    public void AddBoostTime(int boostTime)
    {
        if (boostTime > 0)
            m_BoostTimeFactor -= boostTime / 100f;
    }

    /// <summary>Charges the gauge. Has no effect while the gauge is full or the skill is active.</summary>
    public void AddBoostValue(float value)
    {
        if (m_BoosterState != eBoosterMode.Normal)
            return;
        m_BoostValue += m_PerformanceMulti_BoostValue * value * 0.01f;
        if (m_BoostValue < m_BoostValueMax)
            return;
        m_BoosterState = eBoosterMode.Charged;
        m_BoostValue = m_BoostValueMax;
        if (m_OnLSBCharged == null || m_OnLSBCharged_Program == null)
            return;
        m_OnLSBCharged();
        m_OnLSBCharged_Program();
    }

    public void AddBoostValuePercent(float percent) => AddBoostValue(m_BoostValueMax * percent * 0.01f);

    /// <summary>Activates the skill if the gauge is full.</summary>
    public void Boost()
    {
        if (m_BoosterState != eBoosterMode.Charged)
            return;
        m_BoosterState = m_BoosterActivatingState;
        VL2AudioPlayer.Play(eSoundList.SFX_Game_Leader);
    }

    /// <summary>
    /// Called in every frame. Activates the skill, and empties the gauge of a skill that lasts some seconds or has no
    /// duration.
    /// </summary>
    public void UpdateBoosterState()
    {
        Boost();
        if (m_BoosterState == eBoosterMode.BoosterActivatingByTime)
            Discharge((float)Clock.DeltaTime * m_BoostTimeFactor * m_BoostValueMax);
        else if (m_BoosterState == eBoosterMode.BoosterActivatingByPrompt)
            Discharge(m_BoostValueMax * 0.5f); // Empties the gauge in two frames.
    }

    /// <summary>Called for every judgement. Empties the gauge of a skill that lasts a number of notes.</summary>
    public void UpdateBoosterStateOnJudgement()
    {
        if (m_BoosterState == eBoosterMode.BoosterActivatingByNoteCount)
            Discharge(m_BoostValueMax / m_BoostNoteCountFactor);
    }

    // The display has two gauges. While the skill is active, the charge gauge stays full and the boost gauge empties.
    public float GetChargeGaugeValue() => IsRunning ? m_BoostValueMax : m_BoostValue;

    public float GetBoostGaugeValue() => IsRunning ? m_BoostValue : 0;

    public float GetGaugeValueMax() => m_BoostValueMax;

    void Discharge(float value)
    {
        m_BoostValue -= value;
        if (m_BoostValue > EmptyThreshold)
            return;
        m_BoosterState = eBoosterMode.Normal;
        m_OnLSBRelease?.Invoke();
    }
}
