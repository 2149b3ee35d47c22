using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The stages of quick play, one for each chart, and the tables of the songs' missions.</summary>
public sealed class VLMQuickPlayManager(
    ISongMapper songMapper,
    ISongPatternMapper songPatternMapper,
    IConfigMapper configMapper
)
    : TableManager("QuickPlay"),
        IQuickPlayMapper,
        IStageMapper,
        IQuickPlayMissionMapper,
        IQuickPlayMissionCompleteRewardMapper,
        IQuickPlayQuestMapper,
        IQuickPlayMissionDescriptionMapper
{
    readonly GameTable<int, QuickPlayMissionDescription> names = new(
        "QuickPlay/quick_songMission_description_",
        static row => row.Id
    );
    readonly GameTable<int, QuickPlayMissionBase> missions = new(
        "QuickPlay/vl2_bt_quick_mission",
        static row => row.QuickMissionId
    );
    readonly GameTable<int, QuickPlayMissionRewardBase> rewards = new(
        "QuickPlay/vl2_bt_quick_songmission_reward",
        static row => row.RewardId
    );
    readonly GameTable<int, QuickPlayMissionCompleteRewardBase> completeRewards = new(
        "QuickPlay/vl2_bt_quick_mission_complete_reward",
        static row => row.SongId
    );

    // There is no table of quests yet.
    readonly QuickPlayQuests quests = new([]);

    // Created from the song tables, which are loaded before this group.
    OrderedDictionary<int, QuickPlaySongBase> songs = [];
    OrderedDictionary<int, QuickPlayStageBase> stages = [];
    RowGroups<int, QuickPlayMissionBase> missionsBySong = new([]);

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        yield return [names, missions, rewards, completeRewards];
        foreach (var name in names.Rows)
            name.Name = name.Name.UnescapeNewLines();
        foreach (var mission in missions.Rows)
            mission.Description = names.Find(mission.QuickMissionId);
        missionsBySong = new(missions.Rows.Select(static row => (row.SongId, row)));
        CreateStages();
    }

    public IReadOnlyList<IQuickPlaySongBase> GetAllSongList() => songs.Values;

    public IQuickPlaySongBase? GetQuickPlaySongByIndex(int index) => songs.GetValueOrDefault(index);

    public IQuickPlaySongBase? GetQuickPlaySongBySongId(int songId) => songs.GetValueOrDefault(songId);

    public IReadOnlyList<QuickPlayStageBase> GetAllStageList() => stages.Values;

    public QuickPlayStageBase? GetQuickPlayStageBaseByStageId(int stageId) => stages.GetValueOrDefault(stageId);

    public ICommonStageBase? GetStageBase(int id) => GetQuickPlayStageBaseByStageId(id);

    public int GetTotalMissionCount() => configMapper.GetConfigValue("SONG_MISSION_COUNT", 0);

    public QuickPlayMissionBase? GetQuickPlayMissionBase(int missionId) => missions.Find(missionId);

    public IReadOnlyList<QuickPlayMissionBase> GetQuickPlayMissions(int songId) => missionsBySong[songId];

    public QuickPlayMissionRewardBase? GetQuickPlayMissionRewardBase(int rewardId) => rewards.Find(rewardId);

    public QuickPlayMissionCompleteRewardBase? GetQuickPlayMissionCompleteRewardBase(int songId) =>
        completeRewards.Find(songId);

    public QuickPlayMissionDescription? GetQuickPlayMissionDescription(int id) => names.Find(id);

    public int GetTotalQuestCount() => quests.GetTotalQuestCount();

    public QuickPlayQuestBase? GetQuickPlayQuestBase(int questId) => quests.GetQuickPlayQuestBase(questId);

    void CreateStages()
    {
        songs = [];
        stages = [];
        foreach (var song in songMapper.GetAllSongBaseList())
        {
            if (songPatternMapper.GetSongPatternBases(song.SongId) is not { } patterns)
                continue;
            var entry = new QuickPlaySongBase(song);
            songs.Add(song.SongId, entry);
            foreach (var (difficulty, pattern) in patterns)
            {
                var stage = new QuickPlayStageBase(entry, pattern);
                entry.StageBases.Add(difficulty, stage);
                stages.Add(stage.StageId, stage);
            }
        }
    }
}
