using Velmora.Data;

namespace Velmora;

/// <summary>A task with the stars of a group: a mission with each of them, and one gift for all.</summary>
public sealed record GroupTask(int Number, IReadOnlyList<CollectionGroupQuestData> Missions, bool IsClaimed)
{
    int Goal => Missions.Sum(static mission => mission.GoalCount);

    /// <summary>From 0 to 1. A task without a goal never begins.</summary>
    public float Progress =>
        Goal > 0 ? Math.Clamp((float)Missions.Sum(static mission => mission.CurrentCount) / Goal, 0, 1) : 0;

    public string Name => Missions[0].Contents;
    public RewardBase? Reward => Missions[0].Reward?.Reward;
    public bool CanClaim => Progress >= 1 && !IsClaimed;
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
                .Select(CreateTask),
        ];

    /// <summary>Null for a group that has no gift of its own.</summary>
    public GroupTask? FinalTask =>
        Missions
            .Where(static mission => mission.GoalType == GoalType.GT_CHARACTER_COLLECT_CLEAR)
            .GroupBy(static mission => mission.Sequence)
            .Select(CreateTask)
            .FirstOrDefault();

    /// <summary>The group's own gift waits: all others were taken.</summary>
    public bool CanClaimFinalReward => FinalTask is { IsClaimed: false } && Tasks.All(static task => task.IsClaimed);

    public bool IsComplete => FinalTask?.IsClaimed == true;

    public bool HasCollected(NewCharacterBase star) => player.CharacterCollectionManager.IsCollectedCharacter(star.Id);

    IEnumerable<CollectionGroupQuestData> Missions =>
        player.QuestManager.CreateCollectionGroupQuestDataList(group.GroupId);

    GroupTask CreateTask(IGrouping<int, CollectionGroupQuestData> task) =>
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
