namespace Velmora.Data;

/// <summary>Finds missions of one kind.</summary>
public interface IMissionTableMapper<T>
    where T : class
{
    T? GetMissionBase(int id);
    IReadOnlyList<T> GetMissionBaseList();
    IReadOnlyList<T> GetMissionListByGoalType(GoalType goalType);

    /// <summary>
    /// Returns the missions whose goal refers to this ID. Throws an exception for missions other than achievements.
    /// </summary>
    IReadOnlyList<T> GetMissionBaseListByGoalId(int goalId);

    int GetMissionCount();
}

/// <summary>Gives access to the missions of every kind.</summary>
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
