using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// Missions of the day, of adventures and of groups of stars, achievements, and the chain of missions that opens songs.
/// </summary>
static class MissionCommands
{
    [Command("mission.getDailyMissionList")]
    static object GetDailyMissionList(Player player) =>
        new
        {
            dailyMissionList = Today(player)
                .Select(static mission => new { daily_mission_id = mission.Id, sequence = mission.Sequence }),
            remain_time = player.SecondsToTomorrow,
        };

    [Command("mission.getDailyMissionRecord")]
    static object GetDailyMissionRecord(Player player) =>
        new
        {
            dailyMissionRecord = Today(player)
                .Select(player.Progress)
                .Where(static progress => progress.Count > 0)
                .Select(static progress => new
                {
                    daily_mission_id = progress.MissionId,
                    count = progress.Count,
                    status = progress.IsClaimed,
                }),
        };

    [Command("mission.getSongUnlockQuestRecord")]
    static object GetSongUnlockQuestRecord(Player player) => player.SongChain();

    [Command("mission.getAchievementRecord")]
    static object GetAchievementRecord(Player player) => new { achievementRecord = player.All<AchievementProgress>() };

    [Command("mission.getAchievementRewardRecord")]
    static object GetAchievementRewardRecord(Player player) =>
        new { achievementRewardRecord = player.All<ClaimedStep>() };

    /// <summary>
    /// The game adds what stands here to what it has: all that counts by itself is in the records already.
    /// </summary>
    [Command("mission.refreshAchievementRecord")]
    static object RefreshAchievementRecord(Player player) =>
        new { achievementRecord = Array.Empty<AchievementProgress>() };

    /// <summary>Songs need no claim: they come as soon as their mission is done.</summary>
    [Command("mission.getMissionReward")]
    static object GetMissionReward(Player player, string type, int missionId, int seasonId)
    {
        var rewards = player.Claim(new QuestTypeConverter().DoConvertFrom(type), missionId);
        return new { status = rewards != null, reward_list = rewards ?? [] };
    }

    [Command("mission.getAdventureMissionRecord")]
    static object GetAdventureMissionRecord(Player player, int[] seasons) =>
        new
        {
            adventureMissionRecord = player
                .All<AdventureProgress>()
                .Where(progress => seasons.Contains(progress.SeasonId)),
        };

    [Command("mission.getAdventureMissionRewardRecord")]
    static object GetAdventureMissionRewardRecord(Player player, int[] seasons) =>
        new
        {
            adventureMissionRewardRecord = player
                .All<ClaimedAdventureStep>()
                .Where(step => seasons.Contains(step.SeasonId)),
        };

    [Command("mission.getCollectionGroupRecord")]
    static object GetCollectionGroupRecord(Player player) =>
        new
        {
            collectionGroupRecord = player
                .GroupRecords()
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
                .GroupTasks()
                .Select(static task => new
                {
                    group_id = task.Group,
                    quest_id = task.Task,
                    status = task.IsTaken ? "Y" : "N",
                }),
        };

    /// <summary>The game takes any answer for a gift, so one that isn't due is refused.</summary>
    [Command("mission.getCollectionGroupReward")]
    static object GetCollectionGroupReward(Player player, int group, int task)
    {
        if (!player.GroupTasks().Contains((group, task, false)))
            throw new Refusal(Refusal.NotYet, "This gift isn't due.");
        player.Put(new RewardedTask { GroupId = group, TaskId = task });
        var gift = player.Server.World.Tables.QuestManager.GetCollectionGroupQuestReward(group, task)?.Reward;
        return new
        {
            reward_list = gift == null ? [] : new[] { player.Earn(gift.RewardType, gift.RewardId, gift.RewardValue) },
        };
    }

    static IReadOnlyList<DailyMission> Today(Player player) =>
        player.Server.World.Tables.QuestManager.DailyMissionMapper.GetMissionBaseList();
}
