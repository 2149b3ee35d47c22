namespace Velmora.Data;

/// <summary>The missions of every kind.</summary>
public sealed partial class VLMQuestManager() : TableManager("Quest"), IQuestMapper
{
    public override IEnumerable<GameTable[]> Waves() => [];

    public IMissionTableMapper<DailyMission> DailyMissionMapper { get; } = new MissionTable<DailyMission>();
    public IMissionTableMapper<SongUnlockMission> SongUnlockMissionMapper { get; } = new MissionTable<SongUnlockMission>();
    public IMissionTableMapper<Achievement> AchievementMapper { get; } = new MissionTable<Achievement>();
    public IMissionTableMapper<AchievementDetail> AchievementDetailMapper { get; } = new MissionTable<AchievementDetail>();
    public IMissionTableMapper<SuddenMission> SuddenMissionMapper { get; } = new MissionTable<SuddenMission>();
    public IMissionTableMapper<CharacterCollectionGroupQuest> CollectionGroupMapper { get; } = new MissionTable<CharacterCollectionGroupQuest>();
    public IMissionTableMapper<Achievement> AdventureMapper { get; } = new MissionTable<Achievement>();
    public IMissionTableMapper<AchievementDetail> AdventureDetailMapper { get; } = new MissionTable<AchievementDetail>();
    public CharacterCollectionGroupQuestReward? GetCollectionGroupQuestReward(int groupId, int questId) => null;
}
