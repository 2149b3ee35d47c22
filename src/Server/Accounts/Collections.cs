using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// A star that the player has once had, and the most that any copy of her had reached when it left. Those who are there
/// speak for themselves.
/// </summary>
[SnakeCase]
public sealed class CollectedStar : IAccountRecord
{
    static string IAccountRecord.Kind => "collected star";
    long IAccountRecord.Id => CharacterId;

    public int CharacterId { get; set; }
    public int Level { get; set; }
    public int Boost { get; set; }
    public bool IsAwakened { get; set; }

    public void Include(Star star) =>
        (Level, Boost, IsAwakened) = (
            Math.Max(Level, star.Level),
            Math.Max(Boost, star.StatUpLevel),
            IsAwakened || star.IsAwakening
        );
}

/// <summary>A task with the stars of a group whose gift was taken.</summary>
public sealed class RewardedTask : IAccountRecord
{
    static string IAccountRecord.Kind => "rewarded task";
    long IAccountRecord.Id => GetId(GroupId, TaskId);

    public int GroupId { get; set; }
    public int TaskId { get; set; }

    public static long GetId(int group, int task) => group * 100L + task;
}

// The groups of stars that the player collects, and what she does with them.
partial class Player
{
    IReadOnlyList<CharacterCollectionGroupQuest> GroupMissions => Missions.CollectionGroupMapper.GetMissionBaseList();

    /// <summary>Notes what she has reached, before she leaves or begins anew.</summary>
    public void SaveHighestValues(Star star)
    {
        var collected = Find<CollectedStar>(star.CharacterId) ?? new() { CharacterId = star.CharacterId };
        collected.Include(star);
        Put(collected);
    }

    /// <summary>How far the player is with each star of each task; those whom she never had are left out.</summary>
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
            select (
                mission,
                value,
                value >= mission.Goal.GoalValue && (star.IsAwakened || mission.Goal.goalType != GoalType.GT_AWAKENING)
            ),
        ];
    }

    /// <summary>
    /// The tasks that are done, and whether their gift was taken. A group's own gift is due once all others were taken.
    /// </summary>
    public List<(int Group, int Task, bool IsTaken)> GetCompletedTasks()
    {
        var done = GetCollectionProgress()
            .Where(static record => record.IsDone)
            .Select(static record => record.Mission.Id)
            .ToHashSet();
        return
        [
            .. from mission in GroupMissions
            group mission by (mission.GroupId, mission.QuestId) into task
            where
                task.All(mission =>
                    mission.Goal.goalType == GoalType.GT_CHARACTER_COLLECT_CLEAR
                        ? AreOthersClaimed(mission)
                        : done.Contains(mission.Id)
                )
            select (task.Key.GroupId, task.Key.QuestId, IsClaimed(task.First())),
        ];

        bool AreOthersClaimed(CharacterCollectionGroupQuest last) =>
            GroupMissions
                .Where(mission => mission.GroupId == last.GroupId && mission.QuestId != last.QuestId)
                .All(IsClaimed);
        bool IsClaimed(CharacterCollectionGroupQuest mission) =>
            Has<RewardedTask>(RewardedTask.GetId(mission.GroupId, mission.QuestId));
    }
}
