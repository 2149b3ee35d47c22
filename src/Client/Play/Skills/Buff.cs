using Velmora.Data;

namespace Velmora;

/// <summary>The state of an effect that a star has on the play for a limited time.</summary>
public abstract class BuffBase
{
    public IVLCharacter? Character { get; set; }
    public CharacterImageBase? m_CharacterImageBase { get; set; }

    /// <summary>
    /// Duration in judged notes. If this and <see cref="m_TimeOutputSecond"/> are 0, the effect ends immediately.
    /// </summary>
    public int m_TimeOutputCount { get; set; }

    /// <summary>Duration in seconds.</summary>
    public float m_TimeOutputSecond { get; set; }
    public int m_IndexInDeck { get; set; }

    /// <summary>Time of the play, in seconds, at which the effect started; 0 while it is not active.</summary>
    public float m_TimeExecuted { get; private set; }

    /// <summary>Number of notes that were judged since the start of the effect.</summary>
    public int m_NoteCount { get; set; }

    /// <summary>Timer of a skill that starts periodically; null for other skills.</summary>
    public SkillTimer? m_TimerGameStarted { get; set; }

    /// <summary>Whether the effect ends as soon as it has started.</summary>
    public bool IsPrompt => BuffSystem.CheckBuffDismissPrompt(m_TimeOutputSecond, m_TimeOutputCount);

    public bool IsBuffExecuted() => m_TimeExecuted != 0;

    public void SetExecute(float executeTime)
    {
        m_TimeExecuted = executeTime;
        m_NoteCount = 0;
    }

    public void Reset() => SetExecute(0);
}

/// <summary>The state of a star's skill during a play.</summary>
public class Buff : BuffBase
{
    public SkillData? Skill { get; set; }
    public int SkillLevel { get; set; }

    /// <summary>Whether the skill is active and can end. Passive skills stay active for the whole play.</summary>
    public bool CanEnd => Skill is { InvokeType: not SkillInvokeType.Passive } && IsBuffExecuted();
}

/// <summary>The state of the leader's skill during a play.</summary>
public sealed class LeaderSkillBuff : Buff;
