using Velmora.Data;

namespace Velmora.Server;

/// <summary>Missions of the day, achievements, and the chain of missions that opens songs.</summary>
static class MissionCommands
{
    [Command("mission.getDailyMissionList")]
    static object GetDailyMissionList(Player player) => new
    {
        dailyMissionList = Today(player).Select(static mission => new { daily_mission_id = mission.Id, sequence = mission.Sequence }),
        remain_time = player.SecondsToTomorrow,
    };

    [Command("mission.getDailyMissionRecord")]
    static object GetDailyMissionRecord(Player player) => new
    {
        dailyMissionRecord = Today(player).Select(player.Progress).Where(static progress => progress.Count > 0)
            .Select(static progress => new { daily_mission_id = progress.MissionId, count = progress.Count, status = progress.IsClaimed }),
    };

    [Command("mission.getSongUnlockQuestRecord")]
    static object GetSongUnlockQuestRecord(Player player) => player.SongChain();

    [Command("mission.getAchievementRecord")]
    static object GetAchievementRecord(Player player) => new { achievementRecord = player.All<AchievementProgress>() };

    [Command("mission.getAchievementRewardRecord")]
    static object GetAchievementRewardRecord(Player player) => new { achievementRewardRecord = player.All<ClaimedStep>() };

    /// <summary>The game adds what stands here to what it has: all that counts by itself is in the records already.</summary>
    [Command("mission.refreshAchievementRecord")]
    static object RefreshAchievementRecord(Player player) => new { achievementRecord = Array.Empty<AchievementProgress>() };

    /// <summary>Songs need no claim: they come as soon as their mission is done.</summary>
    [Command("mission.getMissionReward")]
    static object GetMissionReward(Player player, string type, int missionId, int seasonId)
    {
        var rewards = player.Claim(new QuestTypeConverter().DoConvertFrom(type), missionId);
        return new { status = rewards != null, reward_list = rewards ?? [] };
    }

    static IReadOnlyList<DailyMission> Today(Player player) => player.Server.World.Tables.QuestManager.DailyMissionMapper.GetMissionBaseList();
}
