namespace Velmora.Data;

public interface IMissionTableMapper<T>
    where T : class
{
    T? GetMissionBase(int id);
    IReadOnlyList<T> GetMissionBaseList();
    IReadOnlyList<T> GetMissionListByGoalType(GoalType goalType);

    /// <summary>Only achievements can be asked so.</summary>
    IReadOnlyList<T> GetMissionBaseListByGoalId(int goalId);

    int GetMissionCount();
}

public interface IQuestMapper
{
    IMissionTableMapper<DailyMission> DailyMissionMapper { get; }
    IMissionTableMapper<SongUnlockMission> SongUnlockMissionMapper { get; }
    IMissionTableMapper<Achievement> AchievementMapper { get; }
    IMissionTableMapper<AchievementDetail> AchievementDetailMapper { get; }
    IMissionTableMapper<SuddenMission> SuddenMissionMapper { get; }
    IMissionTableMapper<CharacterCollectionGroupQuest> CollectionGroupMapper { get; }
    IMissionTableMapper<Achievement> AdventureMapper { get; }
    IMissionTableMapper<AchievementDetail> AdventureDetailMapper { get; }
    CharacterCollectionGroupQuestReward? GetCollectionGroupQuestReward(int groupId, int questId);
}
