/*
 * Builds one progress object per song and one per stage from the tables, then fills them with the
 * player's records and lock states. Initialize must run once before the other methods are useful;
 * until then, lookups find nothing. Each stage object is reachable both by its stage ID and
 * through its song's difficulties, so a record stored by one path is visible by the other. The
 * song list is assembled from this state on each request, while the other parts of the class
 * supply missions, dungeons and badges.
 */
using Orrik.Foundation;
using Velmora.Data;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora;

/// <summary>Stores the player's progress on all songs, their missions and the event dungeons.</summary>
public sealed partial class VLUQuickPlayManager : IUserQuickPlayMapper, IUserStageMapper, IQuickPlayModeMapper
{
    /// <summary>
    /// Sorted by song ID, which gives GetQuickPlaySongDataList its order without a separate sort.
    /// </summary>
    readonly SortedDictionary<int, UserQuickPlaySong> userQuickPlaySongList = [];
    readonly Dictionary<int, UserQuickPlayStage> userQuickPlayStageList = [];
    ISongCountryMapper? songCountryMapper;
    IQuickPlayMapper? quickPlayStageMapper;
    IQuickPlayMissionMapper? quickPlayMissionMapper;
    IUserMenuContentsMapper? userMenuContentsMapper;

    public void Initialize(
        ISongCountryMapper songCountryMapper,
        IQuickPlayMapper quickPlayStageMapper,
        IQuickPlayMissionMapper quickPlayMissionMapper,
        IConfigMapper configMapper,
        IUserMenuContentsMapper userMenuContentsMapper
    )
    {
        this.songCountryMapper = songCountryMapper;
        this.quickPlayStageMapper = quickPlayStageMapper;
        this.quickPlayMissionMapper = quickPlayMissionMapper;
        this.userMenuContentsMapper = userMenuContentsMapper;

        // Songs come first, because the stages below are attached to them. Add throws on a
        // duplicate ID, so a second call would fail on the first song that is already stored.
        foreach (var song in quickPlayStageMapper.GetAllSongList())
            userQuickPlaySongList.Add(song.Song.SongId, new(song.Song.SongId));
        int cost = configMapper.GetQuickPlayCost(inDungeon: false);
        int dungeonCost = configMapper.GetQuickPlayCost(inDungeon: true);
        foreach (var row in quickPlayStageMapper.GetAllStageList())
        {
            var stage = new UserQuickPlayStage(this, row.SongId, cost, dungeonCost)
            {
                StageId = row.StageId,
                State = StageState.ST_UNLOCKED,
            };
            userQuickPlayStageList.Add(row.StageId, stage);
            // A stage whose song is unknown is skipped here, but can still be found by its stage
            // ID. Two stages of a song with the same difficulty would throw.
            GetUserSong(row.SongId)?.UserStages.Add(row.Difficulty, stage);
        }
        // The evaluators must be set before the first evaluation.
        InitTicker();
        EvaluateTicker();
        TaskScheduler.Instance.RegisterScheduledTask(UpdateRemainingTimer, 1);
    }

    public UserQuickPlaySong? GetUserSong(int songId) => userQuickPlaySongList.GetValueOrDefault(songId);

    /// <summary>
    /// ClearCount is the sum over all difficulties: one clear on easy and one on hard make 2, so
    /// this is false. It is also false for -1, when no records have arrived.
    /// </summary>
    public bool IsFirstClearSong(int songId) => GetUserSong(songId)?.ClearCount == 1;

    public void UnlockSong(int songId)
    {
        if (GetUserSong(songId) is { } song)
            song.State = StageState.ST_UNLOCKED;
    }

    public void ResetAllSongState()
    {
        foreach (var song in userQuickPlaySongList.Values)
            song.State = StageState.ST_LOCKED;
    }

    /// <summary>
    /// Returns the songs that are displayed in the song list, sorted by their IDs. A locked song is only included if
    /// its table row says so, or while a story is running, which may use any song.
    /// </summary>
    public IReadOnlyList<QuickPlaySongData> GetQuickPlaySongDataList()
    {
        List<QuickPlaySongData> list = [];
        foreach (var song in userQuickPlaySongList.Values)
        {
            if (quickPlayStageMapper?.GetQuickPlaySongBySongId(song.SongId) is not { } row)
                continue;
            // Checked before the lock state, so a restricted song is left out even if it is
            // unlocked or a story is running.
            if (!CanUseSongByCountryCode(song.SongId))
                Debug.LogWarning($"Song id {song.SongId} is passed by country restrict!");
            else if (row.Song.ShowSong || song.State != StageState.ST_LOCKED || WebRequest2.UI.IsStoryRunning)
                list.Add(new(row, song, GetQuickPlayMissionCompleteRate(song.SongId)));
        }
        return list;
    }

    public void UpdateStageRecordList(List<QuickStageRecord> records)
    {
        // The sums are postponed until all records are stored, so a song with records at four
        // difficulties is summed once instead of four times.
        foreach (var record in records)
            UpdateStageRecord(record, calculateClearCount: false);
        foreach (int songId in records.Select(static record => record.SongId).Distinct())
            GetUserSong(songId)?.CalculateClearCount();
    }

    /// <summary>Stores the best results on a song at one difficulty. Ignores songs that no table contains.</summary>
    public void UpdateStageRecord(IGameRecord newRecord, bool calculateClearCount)
    {
        var record = new QuickStageRecord(newRecord);
        if (
            GetUserSong(record.SongId) is not { } song
            || !song.UserStages.TryGetValue(record.Difficulty, out var stage)
        )
            return;
        // Replaces the old record without comparing them, so the caller must pass the results that
        // are to be kept.
        stage.Record = record;
        // If this is skipped, ClearCount stays outdated until CalculateClearCount is called, as
        // UpdateStageRecordList does at its end.
        if (calculateClearCount)
            song.CalculateClearCount();
    }

    public ICommonUserStage? GetStage(int stageId) => userQuickPlayStageList.GetValueOrDefault(stageId);

    public IGameRecord? GetStageRecord(int stageId) => GetStage(stageId)?.Record;

    /// <summary>
    /// Throws if either the stage or its table row is missing, and so doesn't return null, unlike
    /// GetStage and GetStageRecord.
    /// </summary>
    public StageData? GetStageData(int stageId) =>
        GetStage(stageId) is { } stage && quickPlayStageMapper?.GetQuickPlayStageBaseByStageId(stageId) is { } row
            ? new(stage, row)
            : throw new ArgumentException($"No song has the stage {stageId}.", nameof(stageId));

    public bool UnlockNextStage(ICommonUserStage currentStage) =>
        throw new NotSupportedException(
            "Clearing a song doesn't unlock the next one. Use UnlockSong to unlock a song."
        );

    public StageClearResult? OnClearStage(ICommonUserStage currentStage) => new();

    bool CanUseSongByCountryCode(int songId)
    {
        // A song without any country codes, or a missing mapper, gives an empty list, so the song
        // can't be used.
        var countries = songCountryMapper?.GetCountryCodeListBySongId(songId) ?? [];
        if (countries.Contains(SongCountryCode.Common) || countries.Contains(SongCountryCode.Tutorial))
            return true;
        // Independent of the device language: with Turkish rules, "id" would become "İD" instead
        // of "ID" and might not be recognized.
        string playerCountry = ClientAuthInfo.Instance.RegNation.ToUpperInvariant();
        return countries.Contains(new SongCountryCodeConverter().DoConvertFrom(playerCountry));
    }
}
