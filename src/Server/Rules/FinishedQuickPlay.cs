using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// Applies the result of a single song or a live duel to the account: records, stars, missions of the song, gold and
/// experience.
/// </summary>
sealed class FinishedQuickPlay(
    Player player,
    SongPatternBase chart,
    Tally tally,
    bool isClear,
    bool isAutoPlay,
    Play play
)
{
    readonly GameData gameData = player.Server.GameData;
    readonly ClassType reachedClass = chart.GetClassType(tally.Score);

    /// <summary>
    /// The song list from which the song was started, or null. Its rewards are given even if it has closed since.
    /// </summary>
    readonly SongChannel? channel = player.Server.GameData.Channels.FirstOrDefault(candidate =>
        candidate.Id == play.Sequence
    );

    /// <summary>Saves all changes and returns the reply to the game.</summary>
    /// <param name="slots">The deck, with null for an empty slot.</param>
    /// <param name="leader">The leader's slot, from 1.</param>
    public QuickResultResponse Save(List<Star?> slots, int leader)
    {
        var reward = gameData.GetPlayReward(chart.Difficulty, reachedClass);
        int gold = reward.Gold * (100 + gameData.GetCostumeBonus(slots, CostumeBuffType.IncreaseGold)) / 100;
        var result = new QuickResultResponse
        {
            Judgement = reachedClass,
            Gold = gold,
            IncExp = reward.Exp,
            IsCharacterExpBoost = player.ExpBoostPercent > 0,
        };

        // The history contains the stars as they were during the play, so it is saved before they change.
        // Live duels are not recorded.
        bool isHighScore = false;
        if (play.Mode == StageModeType.Quick)
        {
            bool isBestManualPlay = SaveHistory(slots, leader);
            isHighScore = UpdateRecord(isBestManualPlay);
        }

        var stars = slots.OfType<Star>().ToList();
        int starExp =
            (reward.StarExp + (channel?.StarExp ?? 0))
            * (100 + player.ExpBoostPercent + gameData.GetCostumeBonus(slots, CostumeBuffType.IncreaseStarExp))
            / 100;
        result.CharacterExpList.AddRange(stars.Select(star => player.Teach(star, starExp)));
        if (channel is { RewardType: not RewardType.RT_NONE })
            result.RewardList.Add(player.Earn(channel.RewardType, channel.RewardId, channel.RewardValue));
        CountMissions(result);
        result.RewardList.AddRange(player.CountSongForEvents(chart.Difficulty, reachedClass));
        if (isClear)
            Challenges.CompleteIfReached(player, tally, result);

        player.Account.QuickClearCount++;
        player.Earn(RewardType.RT_GOLD, 0, gold);
        result.LevelUp = player.AddExp(reward.Exp);
        player.Report(CreateSummary(stars, isHighScore).ToQuestConditions());
        result.Level = player.Account.Level;
        result.UserExp = player.Account.Exp;
        return result;
    }

    /// <summary>
    /// Adds the play to the chart's history. Returns whether it has the highest score of all manual plays.
    /// </summary>
    bool SaveHistory(List<Star?> stars, int leader)
    {
        var history =
            player.Find<ChartHistory>(ChartRecord.GetId(chart.SongId, chart.Difficulty))
            ?? new()
            {
                SongId = chart.SongId,
                Difficulty = chart.Difficulty,
                BestScoreByHand = -1,
            };
        var finishedPlay = new PlaySongHistory
        {
            IsAutoPlay = isAutoPlay,
            Score = tally.Score,
            IsClear = isClear,
            RegisterDate = player.Now,
            LeaderCharacter = leader,
            Grade = (int)reachedClass + 1,
            CharacterInvenList = [.. stars],
        };
        bool isBestManualPlay = !isAutoPlay && tally.Score > history.BestScoreByHand;
        if (isBestManualPlay)
            history.BestScoreByHand = tally.Score;
        if (history.Best == null || tally.Score > history.Best.Score)
            history.Best = finishedPlay;
        history.Plays = [finishedPlay, .. history.Plays.Take(ChartHistory.MaxPlays - 1)];
        player.Put(history);
        return isBestManualPlay;
    }

    /// <summary>
    /// Updates the record of the chart. Its best values never decrease. Returns whether the play has set a new high
    /// score.
    /// </summary>
    bool UpdateRecord(bool isBestManualPlay)
    {
        var record =
            player.Find<ChartRecord>(ChartRecord.GetId(chart.SongId, chart.Difficulty))
            ?? new() { SongId = chart.SongId, Difficulty = chart.Difficulty };
        record.ClearCount++;
        bool isHighScore = record.UpdateBest(tally.Score, tally.ClearType);
        record.Class = (ClassType)Math.Max((int)record.Class, (int)reachedClass);
        if (isBestManualPlay)
            tally.CopyJudgementsTo(record);
        player.Put(record);
        return isHighScore;
    }

    /// <summary>
    /// Updates the missions of the song. Adds their rewards to the result, and the one for completing all of them.
    /// </summary>
    void CountMissions(QuickResultResponse result)
    {
        var quickPlay = gameData.Tables.QuickPlayManager;
        var missions = quickPlay.GetQuickPlayMissions(chart.SongId);
        int openCount = missions.Count;
        foreach (var mission in missions)
        {
            var record =
                player.Find<SongMission>(SongMission.GetId(chart.SongId, mission.SongMissionId))
                ?? new() { SongId = chart.SongId, QuickMissionId = mission.SongMissionId };
            int count = record.Status ? record.Count : GetNewCount(mission, record.Count);
            // The goal may have become lower than the player's score.
            if (count > record.Count || !record.Status && count >= mission.GoalCount)
            {
                record.Count = count;
                record.Status = count >= mission.GoalCount;
                player.Put(record);
                var changedMissions = record.Status ? result.CompleteQuickMissionIds : result.ProcessQuickMissionIds;
                changedMissions.Add(new() { MissionId = record.QuickMissionId, Count = count });
                if (record.Status)
                    result.RewardList.AddRange(player.Earn(mission.Rewards));
            }
            if (record.Status)
                openCount--;
        }
        result.AllCompleteQuickMission = missions.Count > 0 && openCount == 0;
        if (
            result is { AllCompleteQuickMission: true, CompleteQuickMissionIds.Count: > 0 }
            && quickPlay.GetQuickPlayMissionCompleteRewardBase(chart.SongId)?.Reward is { } reward
        )
            result.RewardList.Add(player.Earn(reward.RewardType, reward.RewardId, reward.RewardValue));
    }

    /// <summary>
    /// Returns the count of a mission after this play. Only a completed play on the mission's own difficulty changes
    /// it.
    /// </summary>
    int GetNewCount(QuickPlayMissionBase mission, int oldCount)
    {
        if (!isClear || mission.Difficulty != chart.Difficulty)
            return oldCount;
        if (mission.GoalType is QuickPlaySongMissionGoalType.HIGHSCORE or QuickPlaySongMissionGoalType.SCOREMORE)
            return Math.Max(oldCount, tally.Score);
        bool isCounted = mission.GoalType switch
        {
            QuickPlaySongMissionGoalType.CLEAR or QuickPlaySongMissionGoalType.FIRSTPLAY => true,
            QuickPlaySongMissionGoalType.BRANK => reachedClass >= ClassType.ClassB,
            QuickPlaySongMissionGoalType.ARANK => reachedClass >= ClassType.ClassA,
            QuickPlaySongMissionGoalType.SRANK => reachedClass >= ClassType.ClassS,
            QuickPlaySongMissionGoalType.SSRANK => reachedClass >= ClassType.ClassSS,
            QuickPlaySongMissionGoalType.ALLCOMBO => tally.ClearType >= PlayRecordRules.FullCombo,
            QuickPlaySongMissionGoalType.PERFECT => tally.ClearType >= PlayRecordRules.Perfect,
            _ => false,
        };
        return isCounted ? oldCount + 1 : oldCount;
    }

    /// <summary>Returns what the player's other missions can count.</summary>
    PlaySummary CreateSummary(List<Star> stars, bool isHighScore) =>
        tally.CreateSummary(gameData, chart, stars) with
        {
            Mode = play.Mode,
            IsAutoPlay = isAutoPlay,
            IsContinued = play.IsContinued,
            IsHighScore = isHighScore,
            IsFirstClear =
                player
                    .GetAll<ChartRecord>()
                    .Where(record => record.SongId == chart.SongId)
                    .Sum(static record => record.ClearCount) == 1,
        };
}
