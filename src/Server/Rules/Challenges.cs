using System.Security.Cryptography;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>The challenges in quick play: missions to beat a rival, one after another.</summary>
static class Challenges
{
    /// <summary>
    /// Returns the player's current challenge. If the last one is completed, starts the next one. Returns null when all
    /// are completed, and before the first song of a new player, who has enough to read there.
    /// </summary>
    public static Challenge? GetOrStartChallenge(this Player player)
    {
        var gameData = player.Server.GameData;
        var last = player.Find<Challenge>(0);
        if (last is { Rival: not 0 })
            return last;
        if (player.Account.QuickClearCount == 0)
            return null;
        int lastMissionId = last?.MissionId ?? 0;
        var next = GetMissions(gameData).FirstOrDefault(mission => mission.Id > lastMissionId);
        if (next == null || gameData.InventedPlayers.Count == 0)
            return null;
        var challenge = new Challenge
        {
            MissionId = next.Id,
            Rival = gameData.InventedPlayers[RandomNumberGenerator.GetInt32(gameData.InventedPlayers.Count)].Guid,
        };
        player.Put(challenge);
        return challenge;
    }

    /// <summary>
    /// Completes the player's current challenge and gives its reward, if a play has reached its goal.
    /// </summary>
    public static void CompleteIfReached(Player player, Tally tally, QuickResultResponse result)
    {
        if (player.Find<Challenge>(0) is not { Rival: not 0 } challenge)
            return;
        var mission = GetMissions(player.Server.GameData).FirstOrDefault(row => row.Id == challenge.MissionId);
        if (mission == null || Challenge.GetResult(mission.Goal.goalType, tally) < mission.Goal.GoalValue)
            return;
        challenge.Rival = 0;
        player.Put(challenge);
        result.SuddenMissionId = mission.Id;
        if (mission.Reward?.Reward is { } reward)
            result.SuddenMissionRewards.Add(player.Earn(reward.RewardType, reward.RewardId, reward.RewardValue));
    }

    static IEnumerable<SuddenMission> GetMissions(GameData gameData) =>
        gameData.Tables.QuestManager.SuddenMissionMapper.GetMissionBaseList().OrderBy(static mission => mission.Id);
}
