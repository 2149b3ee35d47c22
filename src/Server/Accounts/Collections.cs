using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// A star that the player has owned at some time, and the highest values that any copy of it had when it left. The
/// copies that the player still owns are not included.
/// </summary>
[SnakeCase]
public sealed class CollectedStar : UserCharacterCollectionEntry, IAccountRecord
{
    static string IAccountRecord.Kind => "collected star";
    long IAccountRecord.Id => CharacterId;

    public int Level { get; set; }
    public int Boost { get; set; }
    public bool IsAwakened { get; set; }

    /// <summary>Raises the values to those of a copy of the star, where the copy has higher ones.</summary>
    public void Include(Star star)
    {
        Level = Math.Max(Level, star.Level);
        Boost = Math.Max(Boost, star.StatUpLevel);
        IsAwakened |= star.IsAwaken;
    }
}

/// <summary>A collection task whose reward the player has claimed.</summary>
public sealed class RewardedTask : IAccountRecord
{
    static string IAccountRecord.Kind => "rewarded task";
    long IAccountRecord.Id => GetId(GroupId, TaskId);

    public int GroupId { get; set; }
    public int TaskId { get; set; }

    public static long GetId(int group, int task) => group * 100L + task;
}

// Groups of stars that the player collects, and the tasks for each group.
partial class Player
{
    IReadOnlyList<CharacterCollectionGroupQuest> GroupMissions => Missions.CollectionGroupMapper.GetMissionBaseList();

    /// <summary>Saves what a star has reached, before it leaves or its level is reset.</summary>
    public void SaveHighestValues(Star star)
    {
        var collected = Find<CollectedStar>(star.CharacterId) ?? new() { CharacterId = star.CharacterId };
        collected.Include(star);
        Put(collected);
    }

    /// <summary>
    /// Returns the progress of each star in each collection task. Stars that the player has never owned are left out.
    /// </summary>
    public List<(CharacterCollectionGroupQuest Mission, int Value, bool IsDone)> GetCollectionProgress()
    {
        var reached = GetAll<CollectedStar>().ToDictionary(static star => star.CharacterId);
        foreach (var star in GetAll<Star>())
            reached.GetValueOrDefault(star.CharacterId)?.Include(star);
        return
        [
            .. from mission in GroupMissions
            let star = reached.GetValueOrDefault(mission.Goal.GoalId)
            where star != null
            let value = mission.Goal.goalType switch
            {
                GoalType.GT_CHARACTER_LEVEL => star.Level,
                GoalType.GT_CHARACTER_ENHANCE => star.Boost,
                _ => 0,
            }
            let hasRequiredAwakening = star.IsAwakened || mission.Goal.goalType != GoalType.GT_AWAKENING
            select (mission, value, value >= mission.Goal.GoalValue && hasRequiredAwakening),
        ];
    }

    /// <summary>
    /// Returns the completed collection tasks, and whether their rewards were claimed. The last task of a group is
    /// completed when the rewards of all its other tasks were claimed.
    /// </summary>
    public List<(int Group, int Task, bool IsClaimed)> GetCompletedTasks()
    {
        var completedMissionIds = GetCollectionProgress()
            .Where(static record => record.IsDone)
            .Select(static record => record.Mission.Id)
            .ToHashSet();
        return
        [
            .. from mission in GroupMissions
            group mission by (mission.GroupId, mission.QuestId) into task
            where task.All(IsDone)
            select (task.Key.GroupId, task.Key.QuestId, IsClaimed(task.First())),
        ];

        bool IsDone(CharacterCollectionGroupQuest mission) =>
            mission.Goal.goalType == GoalType.GT_CHARACTER_COLLECT_CLEAR
                ? AreOthersClaimed(mission)
                : completedMissionIds.Contains(mission.Id);

        bool AreOthersClaimed(CharacterCollectionGroupQuest last) =>
            GroupMissions
                .Where(mission => mission.GroupId == last.GroupId && mission.QuestId != last.QuestId)
                .All(IsClaimed);

        bool IsClaimed(CharacterCollectionGroupQuest mission) =>
            Has<RewardedTask>(RewardedTask.GetId(mission.GroupId, mission.QuestId));
    }
}
