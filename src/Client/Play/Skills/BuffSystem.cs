namespace Velmora;

/// <summary>
/// Returns the progress towards the start of a skill after a note was judged, from 0 to 1. Negative if the note does
/// not count for the skill.
/// </summary>
public delegate float BuffConditionChecker(
    SkillData skill,
    int deckIndex,
    int skillLevel,
    VLScorePlayer scorePlayer,
    VLScoreEvent note
);

/// <summary>
/// Returns the progress of a skill that starts periodically, from 0 to 1. Negative for other skills.
/// </summary>
public delegate float BuffConditionChecker_ByTime(SkillData info, int skillLevel, SkillTimer? timer);

/// <summary>Returns whether the deck meets the condition of a passive skill.</summary>
public delegate bool BuffConditionChecker_ByPassive(SkillData skill, int characterIndexInDeck);

public delegate void BuffExecuter(Buff buff, int skillLevel);
public delegate void LeaderSkillBuffExecuter(Buff buff);

/// <summary>
/// Starts and ends the skills of the deck. Callbacks check the conditions of the skills, and apply and undo their
/// effects.
/// </summary>
public sealed partial class BuffSystem
{
    /// <summary>How long the display shows a skill that ends as soon as it has started.</summary>
    const float PromptFadeSeconds = 2;

    readonly List<Buff> m_BuffList = [];
    readonly bool[] m_EnabledFlags = [true, true, true, true];
    ISkillSystemUI? m_SkillSystemUI;

    public IScorePlayerTime? scoreTime { get; set; }
    public BuffConditionChecker? m_BuffConditionChecker { get; set; }

    /// <summary>Returns how much of the time until the next start of a skill has passed.</summary>
    public BuffConditionChecker_ByTime? m_BuffConditionChecker_ByTime { get; set; }

    /// <summary>Returns how much of the duration of an active skill has passed.</summary>
    public BuffConditionChecker_ByTime? m_BuffIntervalChecker_ByTime { get; set; }
    public BuffConditionChecker_ByPassive? m_BuffConditionChecker_ByPassive { get; set; }
    public BuffExecuter? m_BuffExecuter { get; set; }
    public BuffExecuter? m_BuffDismisser { get; set; }
    public LeaderSkillBuffExecuter? m_LeaderSkillBuffExecuter { get; set; }
    public LeaderSkillBuffExecuter? m_LeaderSkillBuffDismisser { get; set; }

    /// <summary>Called with the slot of a star when the display has faded out her skill.</summary>
    public Action<int>? m_BuffAnimationDismisser { get; set; }

    /// <summary>The skill of the leader; without skill data if the deck has no leader.</summary>
    public Buff LeaderSkillBuff { get; } = new();

    public IReadOnlyList<Buff> GetBuffList() => m_BuffList;

    public int GetBuffNum() => m_BuffList.Count;

    public bool IsLeaderSkillBuffExist() => LeaderSkillBuff.Skill != null;

    float Now => scoreTime?.Time ?? 0;

    public void SetTimer(IScorePlayerTime time) => scoreTime = time;

    public void Reset()
    {
        foreach (var buff in m_BuffList)
            buff.Reset();
        LeaderSkillBuff.Reset();
    }

    /// <summary>Starts the timers and the passive skills. Called when the song starts.</summary>
    public void Start()
    {
        foreach (var buff in m_BuffList)
            buff.m_TimerGameStarted?.StartTimer();
        CheckBuffConditionAll_ByPassive();
    }

    public void Pause()
    {
        foreach (var buff in m_BuffList)
            buff.m_TimerGameStarted?.Pause();
    }

    public void Resume()
    {
        foreach (var buff in m_BuffList)
            buff.m_TimerGameStarted?.Resume();
    }

    public void Close() => m_BuffList.Clear();

    public void ExecuteBuff(Buff buff)
    {
        if (buff.IsBuffExecuted() || buff.Skill is not { } skill)
            return;
        buff.SetExecute(Now);
        m_SkillSystemUI?.OnActiveNormalSkill(buff.m_IndexInDeck, "", "", buff.m_CharacterImageBase);
        m_BuffExecuter?.Invoke(buff, buff.SkillLevel);
        m_SkillSystemUI?.ActiveBuffIcon(skill.InvokeObjectType, skill.InvokeEffectType);
    }

    public void DismissBuff(Buff buff)
    {
        buff.Reset();
        if (buff is { m_TimerGameStarted: { } timer, Skill: { } skill })
        {
            timer.Reset(skill.GetInvokeConditionValue(buff.SkillLevel), buff.m_TimeOutputSecond);
            timer.StartTimer();
        }
        m_SkillSystemUI?.DeactiveNormalSkillEffect(
            buff.m_IndexInDeck,
            buff.IsPrompt ? PromptFadeSeconds : 0,
            m_BuffAnimationDismisser
        );
        m_BuffDismisser?.Invoke(buff, buff.SkillLevel);
    }

    /// <summary>Starts a skill and ends it immediately.</summary>
    public void ExcuteBuff_ByAlways(Buff buff)
    {
        if (buff.IsBuffExecuted())
            return;
        ExecuteBuff(buff);
        DismissBuff(buff);
    }

    public void ExecuteBuff_ByIndex(int index)
    {
        if (index < m_BuffList.Count)
            ExecuteBuff(m_BuffList[index]);
    }

    public void DismissBuff_ByIndex(int index)
    {
        if (index < m_BuffList.Count)
            DismissBuff(m_BuffList[index]);
    }

    public void DismissBuffAll_Force()
    {
        foreach (var buff in m_BuffList)
            if (buff.CanEnd)
                DismissBuff(buff);
    }

    public void ExecuteLeaderSkillBuff()
    {
        if (LeaderSkillBuff.Skill is not { } skill)
            return;
        LeaderSkillBuff.SetExecute(Now);
        m_LeaderSkillBuffExecuter?.Invoke(LeaderSkillBuff);
        m_SkillSystemUI?.OnActiveLeaderSkill(
            skill.InvokeObjectType,
            skill.InvokeEffectType,
            "",
            LeaderSkillBuff.m_CharacterImageBase
        );
        m_SkillSystemUI?.ActiveBuffIcon(skill.InvokeObjectType, skill.InvokeEffectType);
    }

    void DismissLeaderSkillBuff()
    {
        LeaderSkillBuff.Reset();
        if (LeaderSkillBuff.Skill is { } skill)
        {
            m_SkillSystemUI?.InactiveBuffIcon_TimeOut(skill.InvokeObjectType, skill.InvokeEffectType);
            m_SkillSystemUI?.OnInactiveLeaderSkill(skill.InvokeObjectType, skill.InvokeEffectType);
        }
        m_LeaderSkillBuffDismisser?.Invoke(LeaderSkillBuff);
    }
}
