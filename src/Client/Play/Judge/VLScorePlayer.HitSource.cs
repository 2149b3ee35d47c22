using Orrik.Foundation;
using Orrik.Host;
using static Velmora.VLDefine;

namespace Velmora;

// Decides who hits a note: the player, auto-play with a fixed judgement, or the replay, which gives each judgement as
// often as an earlier attempt did.
partial class VLScorePlayer
{
    enum HitSource
    {
        Player,
        Auto,
        Replay,
    }

    readonly XSR256SS prng = new((ulong)Random.Shared.NextInt64());
    readonly Dictionary<int, int> m_ReplayProbability = new(ENUM_JUDGEMENT_TOTAL);
    int m_ReplayTotalJudgementCount;

    /// <summary>Whether this is a tutorial, in which all notes are hit automatically.</summary>
    public bool IsTutorial { get; set; }

    /// <summary>
    /// Whether notes are hit automatically, with judgements as frequent as in an earlier attempt on this chart.
    /// </summary>
    public bool m_IsReplayMode { get; set; }

    public bool m_IsAutoPlayMode => IsTutorial || config.IsAutoPlayModeDebug();

    /// <summary>Whether the player still has to hit notes, but another window receives the key presses.</summary>
    public bool HasLostFocus => !End && !m_IsAutoPlayMode && !m_IsReplayMode && !GameHost.Current!.HasFocus;

    /// <summary>The judgement of notes that auto-play hits.</summary>
    public int autoModeDefaultJudgement { get; set; } = ENUM_JUDGEMENT_AWESOMEPERFECT;

    /// <summary>Sets how frequent each judgement is in a replay, by the counts of an earlier attempt.</summary>
    public void CalcProbability(int awesomePerfectCount, int awesomeCount, int goodCount, int breakCount)
    {
        m_ReplayProbability[ENUM_JUDGEMENT_BREAK] = breakCount;
        m_ReplayProbability[ENUM_JUDGEMENT_GOOD] = goodCount;
        m_ReplayProbability[ENUM_JUDGEMENT_AWESOME] = awesomeCount;
        m_ReplayProbability[ENUM_JUDGEMENT_AWESOMEPERFECT] = awesomePerfectCount;
        m_ReplayTotalJudgementCount = awesomePerfectCount + awesomeCount + goodCount + breakCount;
    }

    HitSource GetHitSource(VLScoreEvent note)
    {
        if (m_IsAutoPlayMode || program.CheckAutoPlayNote(note, out _))
            return HitSource.Auto;
        return m_IsReplayMode ? HitSource.Replay : HitSource.Player;
    }

    /// <summary>
    /// Returns the judgement of a tap, or of the start of a held note, or <see cref="VLDefine.ENUM_JUDGEMENT_NONE"/> if
    /// the note is not hit in this frame.
    /// </summary>
    int JudgeTime(VLScoreEvent note, long? pressMs, HitSource source)
    {
        if (source == HitSource.Player)
        {
            int judgement = CalculateJudgement(note.MsTime, pressMs, out long sync);
            note.SyncTime = sync;
            return judgement;
        }
        if (!IsDueForAutoHit(note.MsTime))
            return ENUM_JUDGEMENT_NONE;
        if (source == HitSource.Auto)
            return autoModeDefaultJudgement;
        int total = Math.Max(1, m_ReplayTotalJudgementCount);
        return CalculateJudgementByProbability((int)prng.Next((ulong)total));
    }

    /// <summary>
    /// Whether auto-play or the replay hits a note in this frame: shortly after its time, or, if frames were skipped,
    /// in the frame in which it would count as missed.
    /// </summary>
    bool IsDueForAutoHit(long eventMs)
    {
        long delay = CurCalibrationMsTime - eventMs;
        return IsMissed(eventMs, CurMsTime) || delay > 0 && delay <= GetTimeWindow(ENUM_JUDGEMENT_AWESOMEPERFECT);
    }

    /// <summary>
    /// Returns the judgement for a random number below the total of all counts. Each judgement has a range as large as
    /// its count, beginning with the worst.
    /// </summary>
    internal int CalculateJudgementByProbability(int number)
    {
        for (int judgement = ENUM_JUDGEMENT_BREAK; judgement < ENUM_JUDGEMENT_TOTAL; judgement++)
        {
            int weight = m_ReplayProbability.GetValueOrDefault(judgement);
            if (number < weight)
                return judgement;
            number -= weight;
        }
        return ENUM_JUDGEMENT_BREAK;
    }
}
