using Velmora.Data;

namespace Velmora;

/// <summary>Something that a star does for the play, for a while.</summary>
public abstract class BuffBase
{
    public IVLCharacter? Character { get; set; }
    public CharacterImageBase? m_CharacterImageBase { get; set; }

    /// <summary>How long it lasts, in judged notes or in seconds. One with neither is over at once.</summary>
    public int m_TimeOutputCount { get; set; }
    public float m_TimeOutputSecond { get; set; }
    public int m_IndexInDeck { get; set; }

    /// <summary>When it began, in seconds of the play; 0 while it isn't at work.</summary>
    public float m_TimeExecuted { get; private set; }

    /// <summary>Notes judged since.</summary>
    public int m_NoteCount { get; set; }

    /// <summary>Only of skills that come every so many seconds.</summary>
    public SkillTimer? m_TimerGameStarted { get; set; }

    public bool IsPrompt => BuffSystem.CheckBuffDismissPrompt(m_TimeOutputSecond, m_TimeOutputCount);

    public bool IsBuffExecuted() => m_TimeExecuted != 0;

    public void SetExecute(float executeTime) => (m_TimeExecuted, m_NoteCount) = (executeTime, 0);

    public void Reset() => SetExecute(0);
}

/// <summary>The skill of a star at work.</summary>
public class Buff : BuffBase
{
    public SkillData? Skill { get; set; }
    public int SkillLevel { get; set; }

    /// <summary>Passive skills stay for the whole play.</summary>
    public bool CanEnd => Skill is { InvokeType: not SkillInvokeType.Passive } && IsBuffExecuted();
}

/// <summary>That of the leader.</summary>
public sealed class LeaderSkillBuff : Buff;
