using Velmora.Data;

namespace Velmora;

/// <summary>A task of a group of stars: a mission for each star, and one reward for all of them.</summary>
/// <param name="IsClaimed">Whether the player has claimed the reward.</param>
public sealed record GroupTask(int Number, IReadOnlyList<CollectionGroupQuestData> Missions, bool IsClaimed)
{
    int Goal => Missions.Sum(static mission => mission.GoalCount);

    /// <summary>Progress from 0 to 1. Always 0 for a task without a goal.</summary>
    public float Progress =>
        Goal > 0 ? Math.Clamp((float)Missions.Sum(static mission => mission.CurrentCount) / Goal, 0, 1) : 0;

    public string Name => Missions[0].Contents;
    public RewardBase? Reward => Missions[0].Reward?.Reward;
    public bool CanClaim => Progress >= 1 && !IsClaimed;
}

/// <summary>A group of stars with the player's progress: its tasks and the reward of the group itself.</summary>
public sealed class GroupItemData(CharacterCollectionGroup group, VL2UserManager player) : IReuseCellData
{
    public int Index { get; set; }
    public CharacterCollectionGroup Group => group;

    /// <summary>All tasks except for <see cref="FinalTask"/>.</summary>
    public IReadOnlyList<GroupTask> Tasks =>
        [
            .. Missions
                .Where(static mission => mission.GoalType != GoalType.GT_CHARACTER_COLLECT_CLEAR)
                .GroupBy(static mission => mission.Sequence)
                .Select(CreateTask),
        ];

    /// <summary>
    /// The task of completing all others. It brings the reward of the group itself. Null if the group has none.
    /// </summary>
    public GroupTask? FinalTask =>
        Missions
            .Where(static mission => mission.GoalType == GoalType.GT_CHARACTER_COLLECT_CLEAR)
            .GroupBy(static mission => mission.Sequence)
            .Select(CreateTask)
            .FirstOrDefault();

    /// <summary>Whether the player can claim the reward of the group itself, because all others are claimed.</summary>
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

/// <summary>A group whose story can be watched.</summary>
public sealed class GroupStoryData(CharacterCollectionGroup group) : IReuseCellData
{
    public int Index { get; set; }
    public CharacterCollectionGroup Group => group;
}
