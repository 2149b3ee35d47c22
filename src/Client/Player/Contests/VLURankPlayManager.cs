using Orrik.Foundation;
using Velmora.Data;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora;

/// <summary>
/// Manages rank play, a weekly contest with one song a day. All songs are played at the difficulty that the player has
/// selected.
/// </summary>
public sealed class VLURankPlayManager : ContestManager, IUserRankPlayMapper
{
    const string BadgeKey = "GP_RANKMODE_NEW";

    /// <summary>On the last day of the week there is no song, because the results are calculated.</summary>
    public const int LastDay = 7;

    /// <summary>The stages by day.</summary>
    readonly SortedDictionary<int, ContestStage> stages = [];

    IConfigMapper configMapper = null!;
    ISongMapper songMapper = null!;
    ISongPatternMapper patternMapper = null!;
    IUserMenuContentsMapper userMenuContentsMapper = null!;

    StageDifficulty currentDifficulty;
    int yearWeek;
    int currentDay;
    int totalCount;
    int currentMyRank;
    string todayStr = "";
    IRankRewardData previousWeekRankRewardData = new GetRankRewardResponse();

    static RankTickerHolder SeenState => GameStateManager.Instance.GetState<RankTickerHolder>();

    public void Initialize(
        IConfigMapper configMapper,
        ISongMapper songMapper,
        ISongPatternMapper patternMapper,
        IUserMenuContentsMapper userMenuContentsMapper
    )
    {
        this.configMapper = configMapper;
        this.songMapper = songMapper;
        this.patternMapper = patternMapper;
        this.userMenuContentsMapper = userMenuContentsMapper;
        TickerManager.Instance.FindNode(BadgeKey).SetTerminalEvaluator(NeedRankTicker);
        TaskScheduler.Instance.RegisterScheduledTask(UpdateTimer, 1);
    }

    public StageDifficulty GetDifficulty() => currentDifficulty;

    public IReadOnlyList<int> GetSequenceList() => [.. stages.Keys];

    public int GetCurrentRank() => currentMyRank;

    public int GetTotalCount() => totalCount;

    public int GetCurrentDay() => currentDay;

    public int GetRemainTimeOfCurrentDay() => RemainingSeconds;

    public string GetTodayString() => todayStr;

    public int GetTotalScore() => stages.Values.Sum(static stage => stage.UserStage.Record?.Score ?? 0);

    public IRankRewardData GetPreviousWeekRankRewardData() => previousWeekRankRewardData;

    public void ApplyRankStatus(GetRankStatusResponse reply)
    {
        yearWeek = reply.YearWeek;
        currentDay = reply.Day;
        currentDifficulty = reply.Difficulty;
        todayStr = reply.Today;
        stages.Clear();
        foreach (var song in reply.SongList)
            stages[song.Sequence] = new(
                new RankStageBase
                {
                    StageId = song.Sequence,
                    Sequence = song.Sequence,
                    Song = songMapper.GetSongBase(song.SongId),
                    CurrentPattern = patternMapper.GetSongPatternBase(song.SongId, currentDifficulty),
                },
                new RankUserStage
                {
                    StageId = song.Sequence,
                    State = StageState.ST_UNLOCKED,
                    RequiredTicketCount = configMapper.GetRankPlayCost(isTodaysSong: song.Sequence == currentDay),
                    Record = new RankStageRecord(song.Score, song.ClearType) { Sequence = song.Sequence },
                }
            );
        StartTimer("RankRemainTime", reply.RemainTime);
        EvaluateRankPlayTicker();
    }

    /// <summary>Updates the player's rank, unless the reply belongs to another week or difficulty.</summary>
    public void ApplyMyRank(GetMyRankResponse reply)
    {
        if (reply.YearWeek != yearWeek || reply.Difficulty != currentDifficulty)
            return;
        totalCount = reply.Total;
        currentMyRank = reply.Ranking;
    }

    /// <summary>Updates the rank after a play.</summary>
    public void ApplyRankResult(RankResultResponse reply) => UpdateRank(reply.Ranking);

    public void ApplyRankReward(IRankRewardData? reward) =>
        previousWeekRankRewardData = reward ?? new GetRankRewardResponse();

    public void ApplyRankYearWeekDay(int yearWeek, int day)
    {
        this.yearWeek = yearWeek;
        currentDay = day;
        EvaluateRankPlayTicker();
    }

    public override IGameRecord? GetStageRecord(int stageId) => GetStage(stageId)?.Record;

    public override void UpdateStageRecord(IGameRecord newRecord, bool calculateClearCount)
    {
        var record = new RankStageRecord(newRecord);
        if (stages.TryGetValue(record.Sequence, out var stage))
            stage.UserStage.Record = record;
    }

    public override bool UnlockNextStage(ICommonUserStage currentStage) =>
        throw new NotSupportedException("The server unlocks the song of each day, so there is no next one to unlock.");

    public void SelectDifficulty(StageDifficulty difficulty)
    {
        foreach (var (row, _) in stages.Values)
            row.CurrentPattern = patternMapper.GetSongPatternBase(row.SongId, difficulty);
    }

    /// <summary>Locks the selected difficulty for the whole week. Called when a play starts.</summary>
    public void LockDifficulty()
    {
        // All songs have the same difficulty, but some may have no chart for it.
        if (stages.Values.FirstOrDefault(static stage => stage.Row.CurrentPattern != null).Row is { } row)
            currentDifficulty = row.Difficulty;
    }

    public void UpdateRank(int newRank) => currentMyRank = newRank;

    /// <summary>Whether the last day has been reached, on which there is no song.</summary>
    public bool IsWeekOver => currentDay == LastDay;

    /// <summary>Updates the countdown at once, because the day may have ended while it was not updated.</summary>
    public void UpdateRankRemainTimer() => UpdateTimer();

    public void EvaluateRankPlayTicker() => TickerManager.Instance.FindNode(BadgeKey).Refresh();

    public void ApplyRankTickerHolder() => SeenState.SetBeforeData(yearWeek, currentDay);

    protected override ContestStage? FindStage(int stageId) =>
        stages.TryGetValue(stageId, out var stage) ? stage : null;

    protected override void UpdateTimeTicker() => EvaluateRankPlayTicker();

    /// <summary>Starts the next day. A new week starts only when the server reports it.</summary>
    protected override void OnTimeOver() => currentDay = Math.Min(currentDay + 1, LastDay);

    bool NeedRankTicker(string tickerKey) =>
        userMenuContentsMapper.GetMenuContentsState("GRANDPRIX_RANKING") == MenuState.ST_UNLOCK
        && currentDay != LastDay
        && (SeenState.BeforeDay < currentDay || SeenState.BeforeYearWeek < yearWeek);
}
