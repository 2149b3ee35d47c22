/*
 * Holds the state of the contest week and connects it to the countdown and the two badges.
 * Initialize must run first, because it sets the tables, the badge evaluators and the timer task.
 * Server replies then set the week, the times and the last attack. The evaluators compare these
 * fields with the seen values in GhostPvpTickerHolder each time a badge is refreshed.
 */
using Orrik.Foundation;
using Velmora.Data;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora;

/// <summary>Manages ghost PVP, a weekly contest of duels against the recorded plays of other players.</summary>
public sealed partial class VLUGhostPVPManager : DuelManager, IUserGhostPVPMapper
{
    const string MatchBadgeKey = "GO_GHOSTPVP_MATCH_NEW";
    const string DefenseBadgeKey = "GO_GHOSTPVP_DEFENCE_NEW";

    IGhostPVPMapper ghostPvpMapper = null!;
    IDeckMapper userDeckMapper = null!;
    IUserMenuContentsMapper userMenuContentsMapper = null!;

    /// <summary>
    /// Set by several replies. The badge check uses "less than", so a later week must have a higher
    /// number.
    /// </summary>
    int yearWeek;
    /// <summary>
    /// Highest sequence of the attacks on the player, or 0 if the list is empty.
    /// </summary>
    int lastDefenseSeq;
    StageDifficulty preferDifficulty = StageDifficulty.SD_NORMAL;

    /// <summary>
    /// Start of the time in which the results of the week are calculated. It ends at <see cref="endTime"/>.
    /// </summary>
    DateTime closeTime;
    DateTime endTime;

    static GhostPvpTickerHolder SeenState => GameStateManager.Instance.GetState<GhostPvpTickerHolder>();

    /// <summary>
    /// Read at each evaluation, so a newly unlocked menu counts from the next refresh.
    /// </summary>
    bool IsUnlocked => userMenuContentsMapper.GetMenuContentsState("GRANDPRIX_GHOSTPVP") == MenuState.ST_UNLOCK;

    public void Initialize(
        ISongMapper songMapper,
        ISongPatternMapper patternMapper,
        ICharacterMapper characterMapper,
        IGhostPVPMapper ghostPvpMapper,
        IConfigMapper configMapper,
        IDeckMapper userDeckMapper,
        IUserCharacterMapper userCharacterMapper,
        IUserMenuContentsMapper userMenuContentsMapper
    )
    {
        SetTables(songMapper, patternMapper, characterMapper, configMapper, userCharacterMapper);
        this.ghostPvpMapper = ghostPvpMapper;
        this.userDeckMapper = userDeckMapper;
        this.userMenuContentsMapper = userMenuContentsMapper;

        // The evaluator reads yearWeek when it runs, not now. If week 10 was seen and week 11 is
        // current, the badge is on; once 11 is stored as seen, 11 < 11 turns it off.
        TickerManager
            .Instance.FindNode(MatchBadgeKey)
            .SetTerminalEvaluator((string _) => IsUnlocked && SeenState.BeforeYearWeek < yearWeek);
        TickerManager
            .Instance.FindNode(DefenseBadgeKey)
            .SetTerminalEvaluator((string _) => IsUnlocked && SeenState.BeforePvpDefenceLastSeq < lastDefenseSeq);
        TaskScheduler.Instance.RegisterScheduledTask(UpdateTimer, 1);
    }

    public StageDifficulty GetPreferDifficulty() => preferDifficulty;

    public void SetPreferDifficulty(StageDifficulty difficulty) => preferDifficulty = difficulty;

    public void ReceivePvpInfo(GetPvpInfoResponse reply)
    {
        // Both times are based on the same moment, so the gap between them is exactly EndTime
        // minus CalTime. With 3600 and 7200, the contest is closed from one to two hours after the
        // reply.
        var now = ServerTimeHelper.GetTime();
        yearWeek = reply.YearWeek;
        preferDifficulty = reply.PreferDifficulty;
        closeTime = now.AddSeconds(reply.CalTime);
        endTime = now.AddSeconds(reply.EndTime);
        // The countdown runs to the start of the calculation, not to the end of the week.
        StartTimer("GhostPVPRemainTime", reply.CalTime);
    }

    /// <summary>
    /// Updates both badges without needing the lists themselves.
    /// </summary>
    public void ReceiveYearWeekLastDefSeq(int yearWeek, int lastDefenseSequence)
    {
        this.yearWeek = yearWeek;
        lastDefenseSeq = lastDefenseSequence;
        EvaluateGhostPvpMatchTicker();
        EvaluateGhostPvpDefenceTicker();
    }

    public int GetCloseRemainingSeconds() => RemainingSeconds;

    /// <summary>Returns the seconds until the week ends, rounded up.</summary>
    public int GetEndCycleRemainingSeconds() => (int)((endTime - ServerTimeHelper.GetTime()).TotalSeconds + 0.9999);

    /// <summary>
    /// Both ends count as closed. Before the first ReceivePvpInfo both times are DateTime.MinValue,
    /// so the result is false.
    /// </summary>
    public bool IsClosed()
    {
        var now = ServerTimeHelper.GetTime();
        return closeTime <= now && now <= endTime;
    }

    public void EvaluateGhostPvpMatchTicker() => TickerManager.Instance.FindNode(MatchBadgeKey).Refresh();

    public void EvaluateGhostPvpDefenceTicker() => TickerManager.Instance.FindNode(DefenseBadgeKey).Refresh();

    public void ApplyGhostPvpMatchTickerHolder() => SeenState.SetBeforeYearWeek(yearWeek);

    public void ApplyGhostPvpDefenceTickerHolder() => SeenState.SetBeforePvpDefenceLastSeq(lastDefenseSeq);

    /// <summary>
    /// Only the opponents' badge follows the timer. The one for attacks is refreshed when a reply
    /// arrives or a caller asks for it.
    /// </summary>
    protected override void UpdateTimeTicker() => EvaluateGhostPvpMatchTicker();
}
