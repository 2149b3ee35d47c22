/*
 * Turns the start and end of a skill into changes of score, HP, gauge, judgement and shields. The
 * buff system calls ExecuteBuff and DismissBuff, or their leader counterparts, through the
 * delegates set in ConnectBuffSystem. These look up the skill's values, apply them through
 * OnBuffExecute or SetEffect, and only then inform the renderer, which reads the changed state.
 * Lasting effects are added at the start and subtracted at the end, so both calls must come in
 * pairs and with the same values.
 */
using Velmora.Data;
using static Velmora.VLDefine;

namespace Velmora;

// The effects of skills. Most are undone when the skill ends. Changes of the score, the HP, the leader's gauge and the
// time window of "perfect plus" remain.
partial class SkillSystemFeature
{
    /// <summary>
    /// A new kind of note must be added here, or skills of the types PerformanceAll and Judgement
    /// would leave its percentage alone.
    /// </summary>
    static readonly NotePerformanceType[] allNotes =
    [
        NotePerformanceType.Tap,
        NotePerformanceType.Long,
        NotePerformanceType.Slide,
        NotePerformanceType.Flick,
        NotePerformanceType.Vibrato,
    ];

    /// <summary>Starts a skill and ends it immediately.</summary>
    public void OnBuffExcute_ByAlways(Buff buff) => m_BuffSystem.ExcuteBuff_ByAlways(buff);

    public void Execute_JudgementBoost(bool boostMode, SkillInvokeEffectType type) =>
        program.SetJudgementBoost(boostMode, type);

    void ExecuteBuff(Buff buff, int skillLevel)
    {
        if (buff.Skill is not { } skill)
            return;
        int value = skill.GetInvokeEffectValue(skillLevel);
        OnBuffExecute(skill, value, skill.GetInvokeEffectValue2(skillLevel), buff.m_IndexInDeck, isLeader: false);
        // The renderer reads score and HP from the program, so it has to run after the effect has
        // been applied.
        SkillRenderer?.OnBuffExecute(skill, value, skillLevel, buff.m_IndexInDeck);
    }

    void DismissBuff(Buff buff, int skillLevel)
    {
        if (buff.Skill is not { } skill)
            return;
        // The values are looked up again rather than stored, so skillLevel must be the same as at
        // the start for the effect to cancel out.
        SetEffect(skill, skill.GetInvokeEffectValue(skillLevel), skill.GetInvokeEffectValue2(skillLevel), isOn: false);
        // The renderer asks whether another skill keeps the effect alive, which only works once
        // this one has been taken back.
        SkillRenderer?.OnBuffDismiss(skill, buff.m_IndexInDeck);
        m_BuffSystem.OnInactiveBuffIcon_Force(skill.InvokeObjectType, skill.InvokeEffectType);
    }

    void ExecuteLeaderSkillBuff(Buff buff)
    {
        if (buff.Skill is not { } skill)
            return;
        // Unlike in ExecuteBuff, the values also depend on the stage mode. DismissLeaderSkillBuff
        // repeats this lookup, so neither mode nor level may change in between.
        var (value, value2) = skill.GetLeaderEffect(program.StageMode, buff.SkillLevel);
        OnBuffExecute(skill, value, value2, buff.m_IndexInDeck, isLeader: true);
        SkillRenderer?.OnLeaderBuffExecute(skill);
    }

    void DismissLeaderSkillBuff(Buff buff)
    {
        if (buff.Skill is not { } skill)
            return;
        var (value, value2) = skill.GetLeaderEffect(program.StageMode, buff.SkillLevel);
        SetEffect(skill, value, value2, isOn: false);
        SkillRenderer?.OnLeaderBuffDismiss(skill);
        m_BuffSystem.OnInactiveBuffIcon_Force(skill.InvokeObjectType, skill.InvokeEffectType);
    }

    void StopBuffAnimation(int indexOnUI) => SkillRenderer?.StopBuffAnimation(indexOnUI);

    void OnBuffExecute(SkillData info, int effectValue, int effectValue2, int characterIndexInDeck, bool isLeader)
    {
        // Only skills that run outside the leader role earn the costume bonus, and it comes on top
        // of the effect: a score skill worth 1,000 with a bonus of 200 adds 200 first and then
        // 1,000.
        int bonus = isLeader ? 0 : info.GetCostumeSkillValue(CostumeBuffType.GetBonusScoreSkillInvoke);
        if (bonus > 0)
        {
            AddScore_ByCharacterSkillBuff(characterIndexInDeck, bonus);
            SkillRenderer?.Execute_ScoreBonus(boostMode: true, $"+{bonus:N0}");
        }
        // The types listed here act once. SetEffect has no case for them, so it finds nothing to
        // undo when the skill ends.
        switch (info.InvokeObjectType)
        {
            case SkillInvokeObjectType.Score:
                AddScore_ByCharacterSkillBuff(characterIndexInDeck, effectValue);
                break;
            case SkillInvokeObjectType.Hp:
                ChangeHP(info, effectValue);
                break;
            case SkillInvokeObjectType.Boost:
                m_LeaderSkillBooster.AddBoostValuePercent(effectValue);
                break;
            case SkillInvokeObjectType.BoostSpeed:
                m_LeaderSkillBooster.AddBoostSpeed(effectValue);
                break;
            case SkillInvokeObjectType.BoostTime:
                m_LeaderSkillBooster.AddBoostTime(effectValue);
                break;
            case SkillInvokeObjectType.JudgmentAwesomeplus:
                program.GetJudgement(ENUM_JUDGEMENT_AWESOMEPERFECT).AddMsTimeDelta(effectValue);
                break;
            default:
                SetEffect(info, effectValue, effectValue2, isOn: true);
                break;
        }
    }

    /// <summary>Applies an effect that lasts until the skill ends, or undoes it.</summary>
    void SetEffect(SkillData skill, int value, int value2, bool isOn)
    {
        // A value of 30 is added as 30 at the start and as -30 at the end, which restores the
        // former sum even if other skills have started or ended meanwhile.
        int sign = isOn ? 1 : -1;
        switch (skill.InvokeObjectType)
        {
            case SkillInvokeObjectType.Judgement:
                Execute_JudgementBoost(isOn, skill.InvokeEffectType);
                // For this type the second value is the score percentage, while the kind of boost
                // comes from the effect type.
                AddScorePercent(sign * value2, allNotes);
                break;
            case SkillInvokeObjectType.PerformanceTap:
                AddScorePercent(sign * value, NotePerformanceType.Tap);
                break;
            case SkillInvokeObjectType.PerformanceSlide:
                AddScorePercent(sign * value, NotePerformanceType.Slide);
                break;
            case SkillInvokeObjectType.PerformanceLong:
                AddScorePercent(sign * value, NotePerformanceType.Long, NotePerformanceType.Vibrato);
                break;
            case SkillInvokeObjectType.PerformanceFlick:
                AddScorePercent(sign * value, NotePerformanceType.Flick);
                break;
            case SkillInvokeObjectType.PerformanceAll:
                AddScorePercent(sign * value, allNotes);
                break;
            case SkillInvokeObjectType.ElementBonus:
                AddElementBonus(sign * value / 100f);
                break;
            // The case with the condition has to stand before the plain one of the same type,
            // which is then left with the end of the skill.
            case SkillInvokeObjectType.Combo when isOn:
                program.EnableCombo();
                // The multiple is replaced, not summed: if a skill with 3 starts while one with 2
                // is running, it becomes 3.
                program.m_ComboMultiple = value;
                break;
            case SkillInvokeObjectType.Combo:
                program.DisableCombo();
                // As long as CheckCombo still reports an active combo effect, the multiple set
                // last stays in force.
                if (!program.CheckCombo())
                    program.m_ComboMultiple = 1;
                break;
            case SkillInvokeObjectType.Shield when isOn:
                program.EnableShield();
                UpdateShieldDisplay();
                break;
            case SkillInvokeObjectType.Shield:
                program.DisableShield();
                break;
            case SkillInvokeObjectType.GoodShield when isOn:
                program.EnableGoodShield();
                UpdateShieldDisplay();
                break;
            case SkillInvokeObjectType.GoodShield:
                program.DisableGoodShield();
                break;
        }
    }

    void AddScorePercent(int percent, params ReadOnlySpan<NotePerformanceType> kinds)
    {
        // Percentages add up instead of multiplying: starting from 100, skills with 30 and 20 give
        // 150, not 156.
        foreach (var kind in kinds)
            notePerformanceMultipliers[(int)kind] += percent;
    }

    /// <summary>Changes the bonus of all stars whose element is that of the song.</summary>
    void AddElementBonus(float bonus)
    {
        float[] bonuses = program.characterSystemFeature.m_ElementBonus ?? [];
        for (int slot = 0; slot < bonuses.Length; slot++)
            bonuses[slot] += bonus;
    }

    void ChangeHP(SkillData skill, int value)
    {
        // The value passed in is ignored here. The owner is searched in the deck to get the skill
        // level, and without an owner the HP change is 0.
        if (skill.InvokeConditionType == SkillInvokeConditionType.GameOver)
        {
            // Such a skill always has its normal effect, even if its owner is the leader.
            var owner = Deck.FirstOrDefault(star => star?.Skill == skill);
            program.AddHP(owner == null ? 0 : skill.GetInvokeEffectValue(owner.SkillLevel));
        }
        else if (skill.InvokeEffectType == SkillInvokeEffectType.Increase)
        {
            // The maximum has to rise before the recharge, so that the HP is refilled up to the
            // new limit.
            program.AddMaxHP(value);
            program.RechargeHP();
        }
        else
            program.AddHP(value);
    }

    /// <summary>
    /// Books the points twice, in the total and for the star in the slot, so that her share matches
    /// what she added.
    /// </summary>
    void AddScore_ByCharacterSkillBuff(int slot, int score)
    {
        program.AddScore(score);
        program.characterSystemFeature.AddCharacterScore(slot, score);
    }

    /// <summary>
    /// Both kinds of shield use this one icon, and OnShieldBreak removes it by the same pair of
    /// types.
    /// </summary>
    void UpdateShieldDisplay()
    {
        m_BuffSystem.UpdateBuffIcon(SkillInvokeObjectType.Shield, SkillInvokeEffectType.Get, 0);
        m_BuffSystem.UpdateBuffEffect(SkillInvokeObjectType.Shield, SkillInvokeEffectType.Get, 0);
    }
}
