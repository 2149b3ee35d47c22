namespace Velmora.Data;

/// <summary>The tables of the missions of every kind.</summary>
public sealed class VLMQuestManager() : TableManager("Quest"), IQuestMapper
{
    readonly MissionTable<DailyMission> dailyMissions = new("Quest/vl2_bt_daily_mission_");
    readonly MissionTable<SongUnlockMission> songUnlockMissions = new("Quest/vl2_bt_song_unlock_quest");

    readonly MissionTable<Achievement> achievements = new("Quest/vl2_bt_achievement")
    {
        RowFilter = static row => row.Status,
    };
    readonly MissionTable<AchievementDetail> achievementDetails = new("Quest/vl2_bt_achievement_detail")
    {
        RowFilter = static row => row.Status,
    };
    readonly MissionTable<Achievement> adventures = new("Quest/vl2_bt_adventure_mission")
    {
        RowFilter = static row => row.Status,
    };
    readonly MissionTable<AchievementDetail> adventureDetails = new("Quest/vl2_bt_adventure_mission_detail")
    {
        RowFilter = static row => row.Status,
    };

    readonly MissionTable<SuddenMission> suddenMissions = new("Quest/vl2_bt_sudden_mission");
    readonly GameTable<int, SuddenMissionReward> suddenRewards = new(
        "Quest/vl2_bt_sudden_mission_reward",
        static row => row.Id
    );

    readonly MissionTable<CharacterCollectionGroupQuest> collectionQuests = new(
        "Quest/vl2_bt_collection_group_quest",
        DuplicateKeys.KeepFirst
    )
    {
        RowFilter = static row => row.Status,
    };
    readonly GameTable<(int, int), CharacterCollectionGroupQuestReward> collectionRewards = new(
        "Quest/vl2_bt_collection_group_reward",
        static row => (row.GroupId, row.QuestId),
        DuplicateKeys.KeepFirst
    )
    {
        RowFilter = static row => row.Status,
    };

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        yield return
        [
            dailyMissions,
            songUnlockMissions,
            achievements,
            achievementDetails,
            adventures,
            adventureDetails,
            suddenMissions,
            suddenRewards,
            collectionQuests,
            collectionRewards,
        ];
        LinkSteps(achievements, achievementDetails, QuestType.Achievement);
        LinkSteps(adventures, adventureDetails, QuestType.AdventureMission);
        foreach (var mission in suddenMissions.Rows)
        {
            mission.Reward = suddenRewards.Find(mission.Id);
            mission.Content = mission.Description;
        }
    }

    public IMissionTableMapper<DailyMission> DailyMissionMapper => dailyMissions;
    public IMissionTableMapper<SongUnlockMission> SongUnlockMissionMapper => songUnlockMissions;
    public IMissionTableMapper<Achievement> AchievementMapper => achievements;
    public IMissionTableMapper<AchievementDetail> AchievementDetailMapper => achievementDetails;
    public IMissionTableMapper<SuddenMission> SuddenMissionMapper => suddenMissions;
    public IMissionTableMapper<CharacterCollectionGroupQuest> CollectionGroupMapper => collectionQuests;
    public IMissionTableMapper<Achievement> AdventureMapper => adventures;
    public IMissionTableMapper<AchievementDetail> AdventureDetailMapper => adventureDetails;

    public CharacterCollectionGroupQuestReward? GetCollectionGroupQuestReward(int groupId, int questId) =>
        collectionRewards.Find((groupId, questId));

    static void LinkSteps(MissionTable<Achievement> parents, MissionTable<AchievementDetail> steps, QuestType type)
    {
        foreach (var step in steps.Rows.OrderBy(static row => row.SequenceOfParent))
        {
            var achievement =
                parents.Find(step.ParentAchievementId)
                ?? throw steps.CreateRowException(step, $"there is no achievement {step.ParentAchievementId}");
            step.Init(type, achievement);
        }
    }
}
