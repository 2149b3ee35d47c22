using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// Commands for daily missions, missions of adventures and of collected stars, achievements, and the chain of missions
/// that unlocks songs.
/// </summary>
static class MissionCommands
{
    [Command("mission.getDailyMissionList")]
    static GetDailyMissionList GetDailyMissionList(Player player) =>
        new()
        {
            userDailyMissionRecordList =
            [
                .. GetDailyMissions(player)
                    .Select(static mission => new UserDailyMissionRecord
                    {
                        Id = mission.Id,
                        Sequence = mission.Sequence,
                    }),
            ],
            RemainTimeSecond = player.SecondsToMidnight,
        };

    /// <summary>
    /// Returns today's progress. The game requests it at each login and at midnight, so this also sends the rewards
    /// that the player has not claimed in time.
    /// </summary>
    [Command("mission.getDailyMissionRecord")]
    static GetDailyMissionRecord GetDailyMissionRecord(Player player)
    {
        player.SettlePastDays();
        return new()
        {
            userDailyMissionRewardRecordList =
            [
                .. GetDailyMissions(player)
                    .Select(player.GetDailyProgress)
                    .Where(static progress => progress.Count > 0)
                    .Select(static progress => new UserDailyMissionRewardRecord(progress.MissionId, progress.Count)
                    {
                        Status = progress.IsClaimed,
                    }),
            ],
        };
    }

    /// <summary>
    /// Returns the current mission of the chain that unlocks songs. The game requests it at each login and after each
    /// new song, and unlocks the songs of all missions before that one.
    /// </summary>
    [Command("mission.getSongUnlockQuestRecord")]
    static UserSongUnlockMissionRecord GetSongUnlockQuestRecord(Player player)
    {
        player.CompleteReachedSongMissions();
        return player.GetSongChain();
    }

    [Command("mission.getAchievementRecord")]
    static GetAchievementRecord GetAchievementRecord(Player player) =>
        new() { userAchievementRecordList = [.. player.GetAll<AchievementProgress>()] };

    [Command("mission.getAchievementRewardRecord")]
    static GetAchievementRewardRecord GetAchievementRewardRecord(Player player) =>
        new() { userAchievementRewardRecordList = [.. player.GetAll<ClaimedStep>()] };

    /// <summary>
    /// Returns no changes. The game would add them to its own counts, and those already include everything.
    /// </summary>
    [Command("mission.refreshAchievementRecord")]
    static GetAchievementRecord RefreshAchievementRecord(Player player) => new();

    /// <summary>
    /// Claims the reward of a mission. Missions that unlock songs are not claimed: the player gets the song
    /// immediately.
    /// </summary>
    [Command("mission.getMissionReward")]
    static GetMissionRewardResponse GetMissionReward(Player player, string type, int missionId, int seasonId)
    {
        var rewards = player.ClaimMission(new QuestTypeConverter().DoConvertFrom(type), missionId);
        return new() { Status = rewards != null, Rewards = rewards ?? [] };
    }

    [Command("mission.getAdventureMissionRecord")]
    static GetAdventureMissionRecordResponse GetAdventureMissionRecord(Player player, int[] seasons) =>
        new()
        {
            AdventureMissionRecordList =
            [
                .. player.GetAll<AdventureProgress>().Where(progress => seasons.Contains(progress.SeasonId)),
            ],
        };

    [Command("mission.getAdventureMissionRewardRecord")]
    static GetAdventureMissionRewardRecordResponse GetAdventureMissionRewardRecord(Player player, int[] seasons) =>
        new()
        {
            AdventureMissionRewardRecordList =
            [
                .. player.GetAll<ClaimedAdventureStep>().Where(step => seasons.Contains(step.SeasonId)),
            ],
        };

    [Command("mission.getCollectionGroupRecord")]
    static GetCollectionGroupRecordResponse GetCollectionGroupRecord(Player player) =>
        new()
        {
            RecordList = player
                .GetCollectionProgress()
                .ConvertAll(static record => new CollectionGroupQuestRecord
                {
                    GroupId = record.Mission.GroupId,
                    QuestId = record.Mission.QuestId,
                    CharacterId = record.Mission.Goal.GoalId,
                    Count = record.IsDone ? record.Mission.Goal.GoalCount : 0,
                    Value = record.Value,
                }),
        };

    [Command("mission.getCollectionGroupRewardRecord")]
    static GetCollectionGroupRewardRecordResponse GetCollectionGroupRewardRecord(Player player) =>
        new()
        {
            RecordList = player
                .GetCompletedTasks()
                .ConvertAll(static task => new CollectionGroupQuestRewardRecord
                {
                    GroupId = task.Group,
                    QuestId = task.Task,
                    Status = task.IsClaimed,
                }),
        };

    /// <summary>
    /// Claims the reward for a task with a group of stars. The command fails if the reward isn't due, because the game
    /// takes any other reply for a success.
    /// </summary>
    [Command("mission.getCollectionGroupReward")]
    static GetCollectionGroupRewardResponse GetCollectionGroupReward(Player player, int groupId, int taskId)
    {
        if (!player.GetCompletedTasks().Contains((groupId, taskId, false)))
            throw new CommandException(
                ErrorCodes.NotAvailable,
                $"The reward for the task {taskId} of the group {groupId} isn't due."
            );
        player.Put(new RewardedTask { GroupId = groupId, TaskId = taskId });
        var reward = player.Server.GameData.Tables.QuestManager.GetCollectionGroupQuestReward(groupId, taskId)?.Reward;
        return new()
        {
            Rewards = reward == null ? [] : [player.Earn(reward.RewardType, reward.RewardId, reward.RewardValue)],
        };
    }

    static IReadOnlyList<DailyMission> GetDailyMissions(Player player) =>
        player.Server.GameData.Tables.QuestManager.DailyMissionMapper.GetMissionBaseList();
}
