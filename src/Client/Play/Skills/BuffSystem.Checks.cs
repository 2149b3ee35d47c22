using Velmora.Data;

namespace Velmora;

// Checks in every frame, and for every judged note, which skills start and end.
partial class BuffSystem
{
    public void CheckBuffConditionAll_ByPassive()
    {
        if (
            LeaderSkillBuff is { Skill: { InvokeType: SkillInvokeType.Passive } skill } leader
            && IsConditionMet(skill, leader)
            && !leader.IsBuffExecuted()
        )
            ExecuteLeaderSkillBuff();
        foreach (var buff in m_BuffList)
            if (buff.Skill is { } passive && IsConditionMet(passive, buff))
                ExecuteBuff(buff);
    }

    public void CheckBuffConditionAllOnRun()
    {
        foreach (var buff in m_BuffList)
        {
            if (buff.Skill is not { } skill || !buff.IsBuffExecuted())
                continue;
            m_SkillSystemUI?.SetSkillIntervalGauge(
                buff.m_IndexInDeck,
                m_BuffIntervalChecker_ByTime?.Invoke(skill, buff.SkillLevel, buff.m_TimerGameStarted) ?? 0
            );
        }
        CheckBuffConditionAll_ByTime();
    }

    public void CheckBuffConditionAll_ByTime()
    {
        foreach (var buff in m_BuffList)
        {
            if (buff.Skill is not { } skill || buff.IsBuffExecuted())
                continue;
            float? progress = m_BuffConditionChecker_ByTime?.Invoke(skill, buff.SkillLevel, buff.m_TimerGameStarted);
            ExecuteWhenReady(buff, progress);
        }
    }

    public void CheckBuffDismissAllOnRun()
    {
        foreach (var buff in m_BuffList)
            if (buff.CanEnd && (buff.IsPrompt || IsTimeOver(buff)))
                DismissBuff(buff);
        if (LeaderSkillBuff.CanEnd && IsTimeOver(LeaderSkillBuff))
            DismissLeaderSkillBuff();
    }

    public void CheckBuffConditionAllOnJudgement(VLScorePlayer scorePlayer, VLScoreEvent note)
    {
        if (LeaderSkillBuff.IsBuffExecuted())
            LeaderSkillBuff.m_NoteCount++;
        foreach (var buff in m_BuffList)
        {
            if (buff.IsBuffExecuted())
            {
                buff.m_NoteCount++;
                continue;
            }
            if (buff.Skill is not { } skill)
                continue;
            float? progress = m_BuffConditionChecker?.Invoke(
                skill,
                buff.m_IndexInDeck,
                buff.SkillLevel,
                scorePlayer,
                note
            );
            if (ExecuteWhenReady(buff, progress))
                ExecuteSubBuff(skill.InvokeObjectType, skill.InvokeEffectType, buff.Character);
        }
    }

    public void CheckBuffDismissAllOnOnJudgement()
    {
        foreach (var buff in m_BuffList)
            if (buff.CanEnd && CheckBuffDismissNoteCount(buff.m_TimeOutputCount, buff.m_NoteCount))
                DismissBuff(buff);
        if (
            LeaderSkillBuff.CanEnd
            && CheckBuffDismissNoteCount(LeaderSkillBuff.m_TimeOutputCount, LeaderSkillBuff.m_NoteCount)
        )
            DismissLeaderSkillBuff();
    }

    /// <summary>Returns whether a skill with this duration ends as soon as it has started.</summary>
    public static bool CheckBuffDismissPrompt(float seconds, int notes) => seconds <= 0 && notes < 1;

    /// <summary>Returns whether a skill has reached its duration in judged notes.</summary>
    /// <param name="notes">The duration; 0 for a skill that isn't limited by a number of notes.</param>
    /// <param name="noteCount">Number of notes that were judged since the start of the skill.</param>
    public static bool CheckBuffDismissNoteCount(int notes, int noteCount) => notes > 0 && noteCount >= notes;

    /// <summary>
    /// Returns whether the effect of one skill starts another skill, whose condition is that HP are recovered.
    /// </summary>
    /// <param name="objectType">What the first skill changes.</param>
    /// <param name="effectType">How the first skill changes it.</param>
    /// <param name="conditionType">The condition of the other skill.</param>
    public static bool CheckActiveBuffChecker(
        SkillInvokeObjectType objectType,
        SkillInvokeEffectType effectType,
        SkillInvokeConditionType conditionType
    ) =>
        objectType == SkillInvokeObjectType.Hp
        && effectType == SkillInvokeEffectType.Recover
        && conditionType == SkillInvokeConditionType.ActiveHpRecover;

    /// <summary>
    /// Shows the progress towards the start of a skill, and starts the skill at 1. Returns whether it was started.
    /// </summary>
    /// <param name="progress">Negative or null if there is no progress to show.</param>
    bool ExecuteWhenReady(Buff buff, float? progress)
    {
        if (progress is not >= 0)
            return false;
        m_SkillSystemUI?.SetSkillGauge(buff.m_IndexInDeck, progress.Value);
        if (progress < 1)
            return false;
        ExecuteBuff(buff);
        return true;
    }

    /// <summary>Starts the other skills of a star that wait for the effect of her first one.</summary>
    void ExecuteSubBuff(SkillInvokeObjectType objectType, SkillInvokeEffectType effectType, IVLCharacter? star)
    {
        foreach (var buff in m_BuffList)
            if (
                buff.Skill is { } skill
                && buff.Character?.CharacterInvenIdx == star?.CharacterInvenIdx
                && CheckActiveBuffChecker(objectType, effectType, skill.InvokeConditionType)
            )
                ExecuteBuff(buff);
    }

    bool IsConditionMet(SkillData passive, Buff buff) =>
        m_BuffConditionChecker_ByPassive?.Invoke(passive, buff.m_IndexInDeck) == true;

    bool IsTimeOver(Buff buff) => buff.m_TimeOutputSecond > 0 && Now - buff.m_TimeExecuted > buff.m_TimeOutputSecond;
}
