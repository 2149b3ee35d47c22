using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// Commands for daily missions, missions of adventures and of collected stars, achievements, and the chain of missions
/// that unlocks songs.
/// </summary>
static class MissionCommands
{
    [Command("mission.getDailyMissionList")]
    static object GetDailyMissionList(Player player) =>
        new
        {
            dailyMissionList = GetDailyMissions(player)
                .Select(static mission => new { daily_mission_id = mission.Id, sequence = mission.Sequence }),
            remain_time = player.SecondsToMidnight,
        };

    [Command("mission.getDailyMissionRecord")]
    static object GetDailyMissionRecord(Player player) =>
        new
        {
            dailyMissionRecord = GetDailyMissions(player)
                .Select(player.GetDailyProgress)
                .Where(static progress => progress.Count > 0)
                .Select(static progress => new
                {
                    daily_mission_id = progress.MissionId,
                    count = progress.Count,
                    status = progress.IsClaimed,
                }),
        };

    [Command("mission.getSongUnlockQuestRecord")]
    static object GetSongUnlockQuestRecord(Player player) => player.GetSongChain();

    [Command("mission.getAchievementRecord")]
    static object GetAchievementRecord(Player player) =>
        new { achievementRecord = player.GetAll<AchievementProgress>() };

    [Command("mission.getAchievementRewardRecord")]
    static object GetAchievementRewardRecord(Player player) =>
        new { achievementRewardRecord = player.GetAll<ClaimedStep>() };

    /// <summary>
    /// Returns no changes. The game would add them to its own counts, and those already include everything.
    /// </summary>
    [Command("mission.refreshAchievementRecord")]
    static object RefreshAchievementRecord(Player player) =>
        new { achievementRecord = Array.Empty<AchievementProgress>() };

    /// <summary>
    /// Claims the reward of a mission. Missions that unlock songs are not claimed: the player gets the song
    /// immediately.
    /// </summary>
    [Command("mission.getMissionReward")]
    static object GetMissionReward(Player player, string type, int missionId, int seasonId)
    {
        var rewards = player.ClaimMission(new QuestTypeConverter().DoConvertFrom(type), missionId);
        return new { status = rewards != null, reward_list = rewards ?? [] };
    }

    [Command("mission.getAdventureMissionRecord")]
    static object GetAdventureMissionRecord(Player player, int[] seasons) =>
        new
        {
            adventureMissionRecord = player
                .GetAll<AdventureProgress>()
                .Where(progress => seasons.Contains(progress.SeasonId)),
        };

    [Command("mission.getAdventureMissionRewardRecord")]
    static object GetAdventureMissionRewardRecord(Player player, int[] seasons) =>
        new
        {
            adventureMissionRewardRecord = player
                .GetAll<ClaimedAdventureStep>()
                .Where(step => seasons.Contains(step.SeasonId)),
        };

    [Command("mission.getCollectionGroupRecord")]
    static object GetCollectionGroupRecord(Player player) =>
        new
        {
            collectionGroupRecord = player
                .GetCollectionProgress()
                .Select(static record => new
                {
                    group_id = record.Mission.GroupId,
                    quest_id = record.Mission.QuestId,
                    character_id = record.Mission.Goal.GoalId,
                    count = record.IsDone ? record.Mission.Goal.GoalCount : 0,
                    value = record.Value,
                }),
        };

    [Command("mission.getCollectionGroupRewardRecord")]
    static object GetCollectionGroupRewardRecord(Player player) =>
        new
        {
            collectionGroupRewardRecord = player
                .GetCompletedTasks()
                .Select(static task => new
                {
                    group_id = task.Group,
                    quest_id = task.Task,
                    status = task.IsClaimed ? RewardStatus.Claimed : RewardStatus.Earned,
                }),
        };

    /// <summary>
    /// Claims the reward for a task with a group of stars. The command fails if the reward isn't due, because the game
    /// takes any other reply for a success.
    /// </summary>
    [Command("mission.getCollectionGroupReward")]
    static object GetCollectionGroupReward(Player player, int groupId, int taskId)
    {
        if (!player.GetCompletedTasks().Contains((groupId, taskId, false)))
            throw new CommandException(
                ErrorCodes.NotAvailable,
                $"The reward for the task {taskId} of the group {groupId} isn't due."
            );
        player.Put(new RewardedTask { GroupId = groupId, TaskId = taskId });
        var reward = player.Server.GameData.Tables.QuestManager.GetCollectionGroupQuestReward(groupId, taskId)?.Reward;
        return new
        {
            reward_list = reward == null
                ? []
                : new[] { player.Earn(reward.RewardType, reward.RewardId, reward.RewardValue) },
        };
    }

    static IReadOnlyList<DailyMission> GetDailyMissions(Player player) =>
        player.Server.GameData.Tables.QuestManager.DailyMissionMapper.GetMissionBaseList();
}
