using Velmora.Data;

namespace Velmora;

// Which skills begin and end, frame by frame and note by note.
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
            if (buff is { Skill: { } skill } && buff.IsBuffExecuted())
                m_SkillSystemUI?.SetSkillIntervalGauge(
                    buff.m_IndexInDeck,
                    m_BuffIntervalChecker_ByTime?.Invoke(skill, buff.SkillLevel, buff.m_TimerGameStarted) ?? 0
                );
        CheckBuffConditionAll_ByTime();
    }

    public void CheckBuffConditionAll_ByTime()
    {
        foreach (var buff in m_BuffList)
            if (buff is { Skill: { } skill } && !buff.IsBuffExecuted())
                ExecuteWhenReady(
                    buff,
                    m_BuffConditionChecker_ByTime?.Invoke(skill, buff.SkillLevel, buff.m_TimerGameStarted)
                );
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
                buff.m_NoteCount++;
            else if (
                buff.Skill is { } skill
                && ExecuteWhenReady(
                    buff,
                    m_BuffConditionChecker?.Invoke(skill, buff.m_IndexInDeck, buff.SkillLevel, scorePlayer, note)
                )
            )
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

    /// <summary>Whether a skill is over as soon as it has begun.</summary>
    public static bool CheckBuffDismissPrompt(float seconds, int notes) => seconds <= 0 && notes < 1;

    /// <summary>Whether a skill that lasts so many notes has had them.</summary>
    public static bool CheckBuffDismissNoteCount(int notes, int noteCount) => notes > 0 && notes - noteCount < 1;

    /// <summary>Whether this skill wakes those that wait for HP to be recovered.</summary>
    public static bool CheckActiveBuffChecker(
        SkillInvokeObjectType objectType,
        SkillInvokeEffectType effectType,
        SkillInvokeConditionType conditionType
    ) =>
        (objectType, effectType, conditionType)
            is (SkillInvokeObjectType.Hp, SkillInvokeEffectType.Recover, SkillInvokeConditionType.ActiveHpRecover);

    /// <summary>Shows how far the skill is; answers whether that began it.</summary>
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

    /// <summary>A skill may bring along another of the same star.</summary>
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
