using System.Security.Cryptography;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>The rivals that wait before a quick play, one after another.</summary>
static class Challenges
{
    /// <summary>Null once all are beaten.</summary>
    public static Challenge? OpenChallenge(this Player player)
    {
        var (world, last) = (player.Server.World, player.Find<Challenge>(0));
        if (last is { Rival: not 0 })
            return last;
        var next = Missions(world).FirstOrDefault(mission => mission.Id > (last?.MissionId ?? 0));
        if (next == null || world.Players.Count == 0)
            return null;
        var challenge = new Challenge
        {
            MissionId = next.Id,
            Rival = world.Players[RandomNumberGenerator.GetInt32(world.Players.Count)].Guid,
        };
        player.Put(challenge);
        return challenge;
    }

    /// <summary>The play has beaten the rival who was shown: gives the reward.</summary>
    public static void Settle(Player player, Tally tally, QuickResult result)
    {
        if (
            player.Find<Challenge>(0) is not { Rival: not 0 } open
            || Missions(player.Server.World).FirstOrDefault(mission => mission.Id == open.MissionId) is not { } mission
        )
            return;
        if (Challenge.ReachedOf(mission.Goal.goalType, tally) < mission.Goal.GoalValue)
            return;
        open.Rival = 0;
        player.Put(open);
        result.SuddenMissionId = mission.Id;
        if (mission.Reward?.Reward is { } reward)
            result.SuddenMissionReward.Add(player.Earn(reward.RewardType, reward.RewardId, reward.RewardValue));
    }

    static IEnumerable<SuddenMission> Missions(World world) =>
        world.Tables.QuestManager.SuddenMissionMapper.GetMissionBaseList().OrderBy(static mission => mission.Id);
}
