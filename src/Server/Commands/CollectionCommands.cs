namespace Velmora.Server;

/// <summary>The groups of stars, and the gifts for what is done with them.</summary>
static class CollectionCommands
{
    [Command("mission.getCollectionGroupRecord")]
    static object GetCollectionGroupRecord(Player player) => new
    {
        collectionGroupRecord = player.GroupRecords().Select(static record => new
        {
            group_id = record.Mission.GroupId, quest_id = record.Mission.QuestId, character_id = record.Mission.Goal.GoalId,
            count = record.IsDone ? record.Mission.Goal.GoalCount : 0, value = record.Value,
        }),
    };

    [Command("mission.getCollectionGroupRewardRecord")]
    static object GetCollectionGroupRewardRecord(Player player) => new
    {
        collectionGroupRewardRecord = player.GroupTasks().Select(static task => new { group_id = task.Group, quest_id = task.Task, status = task.IsTaken ? "Y" : "N" }),
    };

    /// <summary>The game takes any answer for a gift, so one that isn't due is refused.</summary>
    [Command("mission.getCollectionGroupReward")]
    static object GetCollectionGroupReward(Player player, int group, int task)
    {
        if (!player.GroupTasks().Contains((group, task, false))) throw new Refusal(Refusal.NotYet, "This gift isn't due.");
        player.Put(new RewardedTask { GroupId = group, TaskId = task });
        var gift = player.Server.World.Tables.QuestManager.GetCollectionGroupQuestReward(group, task)?.Reward;
        return new { reward_list = gift == null ? [] : new[] { player.Earn(gift.RewardType, gift.RewardId, gift.RewardValue) } };
    }
}
