using Orrik.Foundation;
using Velmora.Data;
using static Velmora.VLDefine;

namespace Velmora;

/// <summary>HP, and what skills switch on and off.</summary>
partial class VLProgram
{
    int m_HP;
    int m_HPMax;
    int m_ProducerHP;

    // In percent. Nobody gives them yet.
    float m_StaffBonus_HPRecovery;
    float m_StaffBonus_HPDecrease;

    // How many skills of a kind are at work.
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

    /// <summary>How many steps of combo one hit gives.</summary>
    public int m_ComboMultiple { get; set; } = 1;

    public bool CheckCombo() => ComboReferenceCount > 0;

    public void EnableCombo() => ComboReferenceCount++;

    public void DisableCombo() => ComboReferenceCount = Math.Max(0, ComboReferenceCount - 1);

    /// <summary>Whether breaks cost no HP.</summary>
    public bool CheckShieldBreak() => ShieldReferenceCount > 0;

    public void EnableShield() => ShieldReferenceCount++;

    public void DisableShield() => ShieldReferenceCount = Math.Max(0, ShieldReferenceCount - 1);

    /// <summary>Whether breaks count as good.</summary>
    public bool CheckGoodShieldBreak() => GoodShieldReferenceCount > 0;

    public void EnableGoodShield() => GoodShieldReferenceCount++;

    public void DisableGoodShield() => GoodShieldReferenceCount = Math.Max(0, GoodShieldReferenceCount - 1);

    public void SetJudgementBoost(bool isBoost, SkillInvokeEffectType type)
    {
        int step = isBoost ? 1 : -1;
        if (type != SkillInvokeEffectType.AwesomeToAwesomePlus)
            m_JudgementChange1Count += step;
        if (type != SkillInvokeEffectType.GoodToAwesome)
            m_JudgementChange2Count += step;
        Debug.Log($"Judgement boosts: {m_JudgementChange1Count} from good, {m_JudgementChange2Count} from perfect");
    }

    /// <summary>How many raise both good and perfect.</summary>
    public int GetJudgementBoostCount() => Math.Min(m_JudgementChange1Count, m_JudgementChange2Count);

    public void ResetJudgementBoost() => m_JudgementChange1Count = m_JudgementChange2Count = 0;

    /// <summary>Raises the note's judgement while a skill does so; answers whether it did.</summary>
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

    // Counted by skills.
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
