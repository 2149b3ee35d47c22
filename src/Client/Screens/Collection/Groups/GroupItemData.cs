using Velmora.Data;

namespace Velmora;

/// <summary>A task with the stars of a group: a mission with each of them, and one gift for all.</summary>
public sealed record GroupTask(int Number, IReadOnlyList<CollectionGroupQuestData> Missions, bool IsTaken)
{
    int Goal => Missions.Sum(static mission => mission.GoalCount);

    /// <summary>From 0 to 1. A task without a goal never begins.</summary>
    public float Rate =>
        Goal > 0 ? Math.Clamp((float)Missions.Sum(static mission => mission.CurrentCount) / Goal, 0, 1) : 0;

    public string Name => Missions[0].Contents;
    public RewardBase? Gift => Missions[0].Reward?.Reward;
    public bool CanClaim => Rate >= 1 && !IsTaken;
}

/// <summary>A group as the player sees it now: its tasks, and the gift of the group itself.</summary>
public sealed class GroupItemData(CharacterCollectionGroup group, VL2UserManager player) : IReuseCellData
{
    public int Index { get; set; }
    public CharacterCollectionGroup Group => group;

    /// <summary>All but the last one, which is to do all others.</summary>
    public IReadOnlyList<GroupTask> Tasks =>
        [
            .. Missions
                .Where(static mission => mission.GoalType != GoalType.GT_CHARACTER_COLLECT_CLEAR)
                .GroupBy(static mission => mission.Sequence)
                .Select(Task),
        ];

    /// <summary>Null for a group that has no gift of its own.</summary>
    public GroupTask? Last =>
        Missions
            .Where(static mission => mission.GoalType == GoalType.GT_CHARACTER_COLLECT_CLEAR)
            .GroupBy(static mission => mission.Sequence)
            .Select(Task)
            .FirstOrDefault();

    /// <summary>The group's own gift waits: all others were taken.</summary>
    public bool IsLastDue => Last is { IsTaken: false } && Tasks.All(static task => task.IsTaken);

    public bool IsComplete => Last?.IsTaken == true;

    public bool HasMet(NewCharacterBase star) => player.CharacterCollectionManager.IsCollectedCharacter(star.Id);

    IEnumerable<CollectionGroupQuestData> Missions =>
        player.QuestManager.CreateCollectionGroupQuestDataList(group.GroupId);

    GroupTask Task(IGrouping<int, CollectionGroupQuestData> task) =>
        new(
            task.Key,
            [.. task],
            player
                .QuestManager.GetCollectionGroupQuestRewardRecordList(group.GroupId)
                .Any(reward => reward.QuestId == task.Key && reward.Status)
        );
}

/// <summary>A group whose play can be watched.</summary>
public sealed class GroupStoryData(CharacterCollectionGroup group) : IReuseCellData
{
    public int Index { get; set; }
    public CharacterCollectionGroup Group => group;
}
