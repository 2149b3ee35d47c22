using Orrik.Host;

namespace Velmora;

/// <summary>
/// The leader's gauge: it charges with every hit, and when it is full her skill runs until it is empty again.
/// </summary>
public sealed class LeaderSkillBooster
{
    /// <summary>Charging, full, running in one of four ways, or not there.</summary>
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

    /// <summary>A skill without a time of its own is over in a hundredth of a second.</summary>
    const float PromptTimeFactor = 100;

    /// <summary>Three thirds are not quite the whole.</summary>
    const float EmptyThreshold = 0.001f;

    eBoosterMode m_BoosterActivatingState;
    float m_BoostValue;

    /// <summary>How fast it charges, in percent.</summary>
    int m_PerformanceMulti_BoostValue;

    /// <summary>What part of the gauge runs out in a second.</summary>
    public float m_BoostTimeFactor { get; private set; }

    /// <summary>How many judgements a skill lasts that counts notes.</summary>
    public int m_BoostNoteCountFactor { get; private set; }

    public eBoosterMode m_BoosterState { get; private set; }
    public float m_BoostValueMax { get; private set; }

    // The first two are only called when both are there.
    public Action? m_OnLSBCharged { get; set; }
    public Action? m_OnLSBCharged_Program { get; set; }
    public Action? m_OnLSBRelease { get; set; }

    bool IsRunning => m_BoosterState == m_BoosterActivatingState;

    public void Open() => m_BoosterState = m_BoosterActivatingState = eBoosterMode.Disable;

    /// <summary>Empties the gauge; the skill stays as it is.</summary>
    public void Reset() => (m_BoostValue, m_BoostValueMax, m_PerformanceMulti_BoostValue) = (0, 100, 100);

    public void SetLeaderSkillBoosterActivtingMode(eBoosterMode mode) =>
        (m_BoosterState, m_BoosterActivatingState) = (eBoosterMode.Normal, mode);

    /// <param name="boostTime">In seconds.</param>
    public void EnableLeaderSkillBooster(float boostTime) =>
        m_BoostTimeFactor = boostTime >= 1 ? 1 / boostTime : PromptTimeFactor;

    public void EnableLeaderSkillBoosterNoteCount(int noteCount) => m_BoostNoteCountFactor = noteCount;

    public bool IsLeaderSkillEnabled() => m_BoosterState != eBoosterMode.Disable;

    public void AddBoostSpeed(int value) => m_PerformanceMulti_BoostValue += value;

    public void AddBoostTime(int boostTime)
    {
        if (boostTime > 0)
            m_BoostTimeFactor -= boostTime / 100f;
    }

    /// <summary>Charges the gauge, unless the skill runs.</summary>
    public void AddBoostValue(float value)
    {
        if (m_BoosterState != eBoosterMode.Normal)
            return;
        m_BoostValue += m_PerformanceMulti_BoostValue * value * 0.01f;
        if (m_BoostValue < m_BoostValueMax)
            return;
        (m_BoosterState, m_BoostValue) = (eBoosterMode.Charged, m_BoostValueMax);
        if (m_OnLSBCharged == null || m_OnLSBCharged_Program == null)
            return;
        m_OnLSBCharged();
        m_OnLSBCharged_Program();
    }

    public void AddBoostValuePercent(float percent) => AddBoostValue(m_BoostValueMax * percent * 0.01f);

    public void Boost()
    {
        if (m_BoosterState != eBoosterMode.Charged)
            return;
        m_BoosterState = m_BoosterActivatingState;
        VL2AudioPlayer.Play(eSoundList.SFX_Game_Leader);
    }

    /// <summary>Once a frame.</summary>
    public void UpdateBoosterState()
    {
        Boost();
        if (m_BoosterState == eBoosterMode.BoosterActivatingByTime)
            Discharge((float)Clock.DeltaTime * m_BoostTimeFactor * 100);
        else if (m_BoosterState == eBoosterMode.BoosterActivatingByPrompt)
            Discharge(m_BoostValueMax * 0.5f);
    }

    /// <summary>Once a judgement.</summary>
    public void UpdateBoosterStateOnJudgement()
    {
        if (m_BoosterState == eBoosterMode.BoosterActivatingByNoteCount)
            Discharge(m_BoostValueMax / m_BoostNoteCountFactor);
    }

    // While the skill runs, the charge stays full and the other gauge empties.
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
