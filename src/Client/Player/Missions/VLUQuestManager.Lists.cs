/*
 * Joins rows of the mission tables with the player's records, as new data objects for each call.
 * Without questMapper the lists are empty, and a missing record is passed on as null. The
 * evaluators of the badges use the same methods, so badges and screens judge a mission by the same
 * data.
 */
using Velmora.Data;

namespace Velmora;

// The missions as screens list them.
partial class VLUQuestManager
{
    public IReadOnlyList<DailyMissionData> CreateDailyMissionDataList() => [.. (questMapper?.DailyMissionMapper.GetMissionBaseList() ?? []).Select(CreateDailyMissionData)];

    /// <summary>
    /// The count belongs to the parent achievement and the reward to the step. With a count of 12,
    /// the steps for 10 and 50 both get 12, but each has its own reward state.
    /// </summary>
    public AchievementData CreateAchievementData(QuestType type, AchievementDetail detail) =>
        new(detail, userARecordList[type].GetValueOrDefault(detail.ParentAchievementId), userARewardCompleteList[type].Contains(detail.Id));

    public IReadOnlyList<AchievementData> CreateAchievementDataList(QuestType type)
    {
        List<AchievementData> list = [];
        foreach (var row in AchievementsOf(type))
            foreach (var step in row.DetailList)
            {
                var data = CreateAchievementData(type, step);
                list.Add(data);
                // The first step that is unreached or has a false Status is still listed, and the
                // later ones are hidden. With goals of 10, 50 and 100, a count of 60 and only the
                // first Status true, the list ends at 50.
                if (data.CurrentCount < data.GoalCount || !data.Status) break;
            }
        return list;
    }

    /// <summary>
    /// Looks at counts only, not at rewards. The result is true if no achievement has this goal
    /// type.
    /// </summary>
    public bool GetIsAchievementCompleteByGoalType(QuestType type, GoalType goalType) =>
        (questMapper?.AchievementMapper.GetMissionListByGoalType(goalType) ?? []).SelectMany(static row => row.DetailList)
            .All(step => CreateAchievementData(type, step) is var data && data.CurrentCount >= data.GoalCount);

    public IReadOnlyList<CollectionGroupQuestData> CreateCollectionGroupQuestDataList(int groupId) =>
        [.. from row in questMapper?.CollectionGroupMapper.GetMissionBaseList() ?? []
            where groupId <= 0 || row.GroupId == groupId
            select new CollectionGroupQuestData(row, questMapper!.GetCollectionGroupQuestReward(row.GroupId, row.QuestId), userCollectionGroupQuestRecordList.GetValueOrDefault(row.Id))];

    public IReadOnlyList<CollectionGroupQuestRewardRecord> GetCollectionGroupQuestRewardRecordList(int groupId) =>
        groupId <= 0 ? collectionGroupQuestRewardRecordList : [.. collectionGroupQuestRewardRecordList.Where(record => record.GroupId == groupId)];

    DailyMissionData CreateDailyMissionData(DailyMission row) =>
        new(row, userDailyMissionRecordList.GetValueOrDefault(row.Id), userDailyMissionRewardRecordList.GetValueOrDefault(row.Id));

    /// <summary>Only the missions of the adventure that the player is in.</summary>
    IReadOnlyList<Achievement> AchievementsOf(QuestType type) => type switch
    {
        QuestType.Achievement => questMapper?.AchievementMapper.GetMissionBaseList() ?? [],
        QuestType.AdventureMission => questMapper?.AdventureMapper.GetMissionBaseListByGoalId(userAdventureMapper?.GetCurrentSeasonId() ?? 0) ?? [],
        _ => [],
    };
}
