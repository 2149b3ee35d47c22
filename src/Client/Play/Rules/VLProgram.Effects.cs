using Orrik.Foundation;
using Velmora.Data;
using static Velmora.VLDefine;

namespace Velmora;

// HP, and the effects that skills enable and disable.
partial class VLProgram
{
    int m_HP;
    int m_HPMax;
    int m_ProducerHP;

    // Bonuses of staff members in percent. Currently, no staff member gives any.
    float m_StaffBonus_HPRecovery;
    float m_StaffBonus_HPDecrease;

    // Number of active skills with each effect.
    int ComboReferenceCount;
    int ShieldReferenceCount;
    int GoodShieldReferenceCount;
    int m_JudgementChange1Count;
    int m_JudgementChange2Count;

    public int GetHP() => m_HP;

    public int GetHPMax() => m_HPMax;

    public void SetProducerHP(int hp) => m_ProducerHP = hp;

    public void AddHP(int amount) => m_HP = Math.Min(m_HPMax, Math.Max(0, m_HP + amount));

    public void AddMaxHP(int amount) => m_HPMax += amount;

    public void AddHPPercent(float percent) => AddHP((int)(m_HPMax * percent * 0.01f));

    public void RechargeHP()
    {
        m_HP = m_HPMax;
        foreach (var feature in features)
            feature.OnRechargeHP();
    }

    public void ClearStaffBonus() => m_StaffBonus_HPRecovery = m_StaffBonus_HPDecrease = 0;

    /// <summary>Factor by which skills multiply the combo steps of each hit.</summary>
    public int m_ComboMultiple { get; set; } = 1;

    /// <summary>Returns whether a skill currently multiplies the combo.</summary>
    public bool CheckCombo() => ComboReferenceCount > 0;

    public void EnableCombo() => ComboReferenceCount++;

    public void DisableCombo() => ComboReferenceCount = Math.Max(0, ComboReferenceCount - 1);

    /// <summary>Returns whether a skill currently prevents the loss of HP.</summary>
    public bool CheckShieldBreak() => ShieldReferenceCount > 0;

    public void EnableShield() => ShieldReferenceCount++;

    public void DisableShield() => ShieldReferenceCount = Math.Max(0, ShieldReferenceCount - 1);

    /// <summary>Returns whether a skill currently turns breaks into "good" judgements.</summary>
    public bool CheckGoodShieldBreak() => GoodShieldReferenceCount > 0;

    public void EnableGoodShield() => GoodShieldReferenceCount++;

    public void DisableGoodShield() => GoodShieldReferenceCount = Math.Max(0, GoodShieldReferenceCount - 1);

    /// <summary>Updates how many skills improve judgements. Called when such a skill begins and when it ends.</summary>
    public void SetJudgementBoost(bool isBoost, SkillInvokeEffectType type)
    {
        int step = isBoost ? 1 : -1;
        if (type != SkillInvokeEffectType.AwesomeToAwesomePlus)
            m_JudgementChange1Count += step;
        if (type != SkillInvokeEffectType.GoodToAwesome)
            m_JudgementChange2Count += step;
        Debug.Log($"Judgement boosts: {m_JudgementChange1Count} from good, {m_JudgementChange2Count} from perfect");
    }

    /// <summary>
    /// Returns the smaller of two numbers: the active skills that improve "good" judgements, and those that improve
    /// "perfect" ones.
    /// </summary>
    public int GetJudgementBoostCount() => Math.Min(m_JudgementChange1Count, m_JudgementChange2Count);

    public void ResetJudgementBoost() => m_JudgementChange1Count = m_JudgementChange2Count = 0;

    /// <summary>
    /// Improves the judgement of a note if a skill does so. Returns whether the judgement has changed.
    /// </summary>
    public bool CheckJudgementBoost(VLScoreEvent noteEvent)
    {
        int judgement = noteEvent.Judgement;
        if (m_JudgementChange1Count > 0 && judgement == ENUM_JUDGEMENT_GOOD)
            judgement = ENUM_JUDGEMENT_AWESOME;
        if (m_JudgementChange2Count > 0 && judgement == ENUM_JUDGEMENT_AWESOME)
            judgement = ENUM_JUDGEMENT_AWESOMEPERFECT;
        if (judgement == noteEvent.Judgement)
            return false;
        noteEvent.Judgement = judgement;
        return true;
    }

    public int GetGoldStrike() => skillSystemFeature.GetGoldStrike();

    public int GetLeaderSkillCount() => skillSystemFeature.GetLeaderSkillCount();

    void ResetSkillEffects()
    {
        ComboReferenceCount = ShieldReferenceCount = GoodShieldReferenceCount = 0;
        m_ComboMultiple = 1;
    }

    void ResetHP()
    {
        m_HPMax = characterSystemFeature.Calc_HP_ByEquippedCharacters() + m_ProducerHP;
        RechargeHP();
    }

    void ChangeHP(int judgement)
    {
        if (judgement == ENUM_JUDGEMENT_NONE || judgement == ENUM_JUDGEMENT_SKIP)
            return;
        float factor =
            judgement == ENUM_JUDGEMENT_BREAK
                ? 1 - m_StaffBonus_HPDecrease * 0.01f
                : 1 + m_StaffBonus_HPRecovery * 0.01f;
        float change = factor * GetJudgement(judgement).HpGauge;
        if (change < 0 && CheckShieldBreak())
            return;
        AddHP((int)change);
    }
}
