using Velmora.Data;

namespace Velmora;

/// <summary>Reports the player's actions to the missions.</summary>
public interface IUserQuestMapper
{
    /// <summary>
    /// Counts an action of the player, which <see cref="QuestEvents"/> creates. Returns the missions that it has
    /// completed, or null if it does not count because a story is running.
    /// </summary>
    IReadOnlyList<QuestBase>? CheckQuest(params IEnumerable<QuestCondition> conditions);
}

/// <summary>Gives screens access to the missions.</summary>
public interface IUserMissionMapper : IUserQuestMapper
{
    /// <summary>Counts a finished play and returns the missions that it has completed.</summary>
    IReadOnlyList<QuestBase> CheckQuest(IPlayedStage play);

    /// <summary>Raised with the missions in which the player has made progress, including completed ones.</summary>
    event Action<IReadOnlyList<QuestBase>>? OnQuestProgressListener;

    /// <summary>
    /// Returns the countdown to new missions. It is null before the first missions were loaded, and for all types
    /// except daily missions.
    /// </summary>
    RechargeTimer? GetQuestListValidTimer(QuestType type);

    /// <summary>Sets the callback for new missions. Null removes it.</summary>
    void SetPostRefreshAction(QuestType type, Action? action);

    IReadOnlyList<DailyMissionData> CreateDailyMissionDataList();

    /// <summary>
    /// Returns the steps of each achievement that are completed and collected, and the step after them.
    /// </summary>
    IReadOnlyList<AchievementData> CreateAchievementDataList(QuestType type);

    AchievementData CreateAchievementData(QuestType type, AchievementDetail detail);

    /// <param name="groupId">0 for all groups.</param>
    IReadOnlyList<CollectionGroupQuestData> CreateCollectionGroupQuestDataList(int groupId);
    IReadOnlyList<CollectionGroupQuestRewardRecord> GetCollectionGroupQuestRewardRecordList(int groupId);

    /// <summary>Raised with the ID of a group when the player has collected one of its rewards.</summary>
    event Action<int>? CollectionRewardReceived;

    /// <summary>
    /// Returns the achievements that were completed while the game was not running. Further calls return an empty list.
    /// </summary>
    IReadOnlyList<QuestBase> GetRefreshedAchievementSuccessList();

    bool GetIsAchievementCompleteByGoalType(QuestType type, GoalType goalType);

    GetSuddenMissionResponse? CurrentSuddenMissionInfo { get; }
    void RemoveCurrentSuddenMissionInfo();
    SuddenMission? GetCurrentSuddenMission();
}
