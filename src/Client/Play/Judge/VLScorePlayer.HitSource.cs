using Orrik.Foundation;
using Orrik.Host;
using static Velmora.VLDefine;

namespace Velmora;

/// <summary>Whose hands hit a note: the player's, or the game's own, always right or as the player once did.</summary>
partial class VLScorePlayer
{
    enum HitSource
    {
        Player,
        Auto,
        Replay,
    }

    readonly XSR256SS prng = new((ulong)DateTime.Now.Ticks ^ (ulong)Random.Shared.NextInt64());
    readonly Dictionary<int, int> m_ReplayProbability = new(ENUM_JUDGEMENT_TOTAL);
    int m_ReplayTotalJudgementCount;

    /// <summary>A lesson hits all notes itself.</summary>
    public bool IsTutorial { get; set; }

    /// <summary>Every note is hit as the player hit this chart before.</summary>
    public bool m_IsReplayMode { get; set; }

    public bool m_IsAutoPlayMode => IsTutorial || config.IsAutoPlayModeDebug();

    /// <summary>The player has to hit what is left of the song, but her keys go to another window.</summary>
    public bool HasLostFocus => !End && !m_IsAutoPlayMode && !m_IsReplayMode && !GameHost.Current!.HasFocus;

    /// <summary>What notes get that the game hits.</summary>
    public int autoModeDefaultJudgement { get; set; } = ENUM_JUDGEMENT_AWESOMEPERFECT;

    /// <summary>Weighs the judgements of a replay by those the player got.</summary>
    public void CalcProbability(int awesomePerfectCount, int awesomeCount, int goodCount, int breakCount)
    {
        m_ReplayProbability[ENUM_JUDGEMENT_BREAK] = breakCount;
        m_ReplayProbability[ENUM_JUDGEMENT_GOOD] = goodCount;
        m_ReplayProbability[ENUM_JUDGEMENT_AWESOME] = awesomeCount;
        m_ReplayProbability[ENUM_JUDGEMENT_AWESOMEPERFECT] = awesomePerfectCount;
        m_ReplayTotalJudgementCount = awesomePerfectCount + awesomeCount + goodCount + breakCount;
    }

    HitSource GetHitSource(VLScoreEvent note) =>
        m_IsAutoPlayMode || program.CheckAutoPlayNote(note, out _) ? HitSource.Auto
        : m_IsReplayMode ? HitSource.Replay
        : HitSource.Player;

    /// <summary>The judgement of a tap, or of the start of a note that is held.</summary>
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
        return source == HitSource.Auto
            ? autoModeDefaultJudgement
            : CalculateJudgementByProbability((int)prng.Next((ulong)Math.Max(1, m_ReplayTotalJudgementCount)));
    }

    /// <summary>
    /// The first frame after the note, or, when frames were lost, the one in which it would be missed.
    /// </summary>
    bool IsDueForAutoHit(long eventMs) =>
        IsMissed(eventMs)
        || eventMs < CurCalibrationMsTime
            && CurCalibrationMsTime - eventMs <= GetTimeWindow(ENUM_JUDGEMENT_AWESOMEPERFECT);

    /// <summary>The judgement that a number below the sum of all weights falls on, the worst first.</summary>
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
