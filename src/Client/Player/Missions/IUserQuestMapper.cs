using Velmora.Data;

namespace Velmora;

/// <summary>Reports to the missions what the player did.</summary>
public interface IUserQuestMapper
{
    /// <summary>
    /// Counts something that the player did: one of <see cref="QuestEvents"/>. The answer is what it completed, or null while
    /// a story runs and it doesn't count.
    /// </summary>
    IReadOnlyList<QuestBase>? CheckQuest(params IEnumerable<QuestCondition> conditions);
}

/// <summary>What screens ask of the missions.</summary>
public interface IUserMissionMapper : IUserQuestMapper
{
    /// <summary>Counts a play that is over.</summary>
    IReadOnlyList<QuestBase> CheckQuest(IPlayedStage play);

    /// <summary>Tells which missions got on or were completed.</summary>
    event Action<IReadOnlyList<QuestBase>>? OnQuestProgressListener;

    /// <summary>Until the list is replaced; null before the first one.</summary>
    RechargeTimer? GetQuestListValidTimer(QuestType type);

    /// <summary>Runs whenever the list was replaced; null for nothing.</summary>
    void SetPostRefreshAction(QuestType type, Action? action);

    IReadOnlyList<DailyMissionData> CreateDailyMissionDataList();

    /// <summary>Of each achievement the steps that were rewarded, and the next one.</summary>
    IReadOnlyList<AchievementData> CreateAchievementDataList(QuestType type);

    AchievementData CreateAchievementData(QuestType type, AchievementDetail detail);

    /// <param name="groupId">0 for all groups.</param>
    IReadOnlyList<CollectionGroupQuestData> CreateCollectionGroupQuestDataList(int groupId);
    IReadOnlyList<CollectionGroupQuestRewardRecord> GetCollectionGroupQuestRewardRecordList(int groupId);

    /// <summary>Tells the number of a group of which a reward was taken.</summary>
    event Action<int>? CollectionRewardReceived;

    /// <summary>The achievements that were completed while the game was off. They are told once.</summary>
    IReadOnlyList<QuestBase> GetRefreshedAchievementSuccessList();

    bool GetIsAchievementCompleteByGoalType(QuestType type, GoalType goalType);

    GetSuddenMissionResponse? CurrentSuddenMissionInfo { get; }
    void RemoveCurrentSuddenMissionInfo();
    SuddenMission? GetCurrentSuddenMission();
}
