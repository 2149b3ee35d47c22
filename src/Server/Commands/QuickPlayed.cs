using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// A finished quick play or live duel, and what it changes: records, stars, missions of the song, gold and experience.
/// </summary>
sealed class QuickPlayed(Player player, SongPatternBase chart, Tally tally, bool isClear, bool isAutoPlay, Play play)
{
    readonly World world = player.Server.World;
    readonly ClassType reached = chart.ClassOf(tally.Score);

    /// <summary>It may have closed while the song played.</summary>
    readonly SongChannel? channel = player.Server.World.Channels.FirstOrDefault(channel => channel.Id == play.Sequence);

    /// <param name="slots">The deck, null for an empty slot.</param>
    /// <param name="leader">The slot that led, from 1.</param>
    public QuickResult Keep(List<Star?> slots, int leader)
    {
        var earned = world.RewardFor(chart.Difficulty, reached);
        int gold = earned.Gold * (100 + world.Dressed(slots, CostumeBuffType.IncreaseGold)) / 100;
        var result = new QuickResult
        {
            Judgment = reached,
            Gold = gold,
            IncExp = earned.Exp,
            CharacterExpBooster = player.Boost > 0,
        };

        // The stars as they were. Live duels keep no record.
        bool isHighScore = play.Mode == StageModeType.Quick && Rank(isBestByHand: Remember(slots, leader));
        var stars = slots.OfType<Star>().ToList();
        int starExp =
            (earned.StarExp + (channel?.StarExp ?? 0))
            * (100 + player.Boost + world.Dressed(slots, CostumeBuffType.IncreaseStarExp))
            / 100;
        result.CharacterExpList.AddRange(stars.Select(star => player.Teach(star, starExp)));
        if (channel is { RewardType: not RewardType.RT_NONE })
            result.RewardList.Add(player.Earn(channel.RewardType, channel.RewardId, channel.RewardValue));
        CountMissions(result);
        result.RewardList.AddRange(player.PlayForEvents(reached));
        if (isClear)
            Challenges.Settle(player, tally, result);

        player.Account.QuickClearCount++;
        player.Earn(RewardType.RT_GOLD, 0, gold);
        result.LevelUp = player.AddExp(earned.Exp);
        player.Report(Facts(stars, isHighScore).Goals());
        (result.Level, result.UserExp) = (player.Account.Level, player.Account.Exp);
        return result;
    }

    /// <summary>Answers whether no other play by hand was as good.</summary>
    bool Remember(List<Star?> stars, int leader)
    {
        var history =
            player.Find<ChartHistory>(ChartRecord.IdOf(chart.SongId, chart.Difficulty))
            ?? new()
            {
                SongId = chart.SongId,
                Difficulty = chart.Difficulty,
                BestScoreByHand = -1,
            };
        var past = new PastPlay
        {
            IsAutoPlay = isAutoPlay,
            Score = tally.Score,
            IsClear = isClear,
            RegDate = player.Now,
            LeaderCharacter = leader,
            Grade = (int)reached + 1,
            Stars = stars,
        };
        bool isBestByHand = !isAutoPlay && tally.Score > history.BestScoreByHand;
        if (isBestByHand)
            history.BestScoreByHand = tally.Score;
        if (history.Best == null || tally.Score > history.Best.Score)
            history.Best = past;
        history.Plays = [past, .. history.Plays.Take(ChartHistory.Kept - 1)];
        player.Put(history);
        return isBestByHand;
    }

    /// <summary>The best only rises, whatever a later play comes to. Answers whether the score did.</summary>
    bool Rank(bool isBestByHand)
    {
        var record =
            player.Find<ChartRecord>(ChartRecord.IdOf(chart.SongId, chart.Difficulty))
            ?? new() { SongId = chart.SongId, Difficulty = chart.Difficulty };
        record.ClearCount++;
        bool isHighScore = record.Raise(tally.Score, tally.ClearType);
        record.Judgment = (ClassType)Math.Max((int)record.Judgment, (int)reached);
        if (isBestByHand)
            record.Judge(tally);
        player.Put(record);
        return isHighScore;
    }

    /// <summary>
    /// Those of the song. What they bring is part of the result, and so is the gift for the last of them.
    /// </summary>
    void CountMissions(QuickResult result)
    {
        var quickPlay = world.Tables.QuickPlayManager;
        var missions = quickPlay.GetQuickPlayMissions(chart.SongId);
        int open = missions.Count;
        foreach (var mission in missions)
        {
            var record =
                player.Find<SongMission>(SongMission.IdOf(chart.SongId, mission.SongMissionId))
                ?? new() { SongId = chart.SongId, QuickMissionId = mission.SongMissionId };
            int count = record.Status ? record.Count : CountOf(mission, record.Count);
            if (count > record.Count)
            {
                (record.Count, record.Status) = (count, count >= mission.GoalCount);
                player.Put(record);
                (record.Status ? result.CompleteQuickMissionId : result.ProcessQuickMissionId).Add(
                    new() { QuickMissionId = record.QuickMissionId, Count = count }
                );
                if (record.Status)
                    result.RewardList.AddRange(player.Earn(mission.Rewards));
            }
            if (record.Status)
                open--;
        }
        result.AllCompleteQuickMission = missions.Count > 0 && open == 0;
        if (
            result is { AllCompleteQuickMission: true, CompleteQuickMissionId.Count: > 0 }
            && quickPlay.GetQuickPlayMissionCompleteRewardBase(chart.SongId)?.Reward is { } last
        )
            result.RewardList.Add(player.Earn(last.RewardType, last.RewardId, last.RewardValue));
    }

    /// <summary>
    /// How far a mission is after this play. It counts on its own difficulty, and only for who comes to the end.
    /// </summary>
    int CountOf(QuickPlayMissionBase mission, int before)
    {
        if (!isClear || mission.Difficulty != chart.Difficulty)
            return before;
        if (mission.GoalType is QuickPlaySongMissionGoalType.HIGHSCORE or QuickPlaySongMissionGoalType.SCOREMORE)
            return Math.Max(before, tally.Score);
        return before
            + (
                mission.GoalType switch
                {
                    QuickPlaySongMissionGoalType.CLEAR or QuickPlaySongMissionGoalType.FIRSTPLAY => true,
                    QuickPlaySongMissionGoalType.BRANK => reached >= ClassType.ClassB,
                    QuickPlaySongMissionGoalType.ARANK => reached >= ClassType.ClassA,
                    QuickPlaySongMissionGoalType.SRANK => reached >= ClassType.ClassS,
                    QuickPlaySongMissionGoalType.SSRANK => reached >= ClassType.ClassSS,
                    QuickPlaySongMissionGoalType.ALLCOMBO => tally.ClearType >= Records.AllCombo,
                    QuickPlaySongMissionGoalType.PERFECT => tally.ClearType >= Records.Perfect,
                    _ => false,
                }
                    ? 1
                    : 0
            );
    }

    PlayFacts Facts(List<Star> stars, bool isHighScore) =>
        tally.Facts(world, chart, stars) with
        {
            Mode = play.Mode,
            IsAutoPlay = isAutoPlay,
            IsContinued = play.IsContinued,
            IsHighScore = isHighScore,
            IsFirstClear =
                player
                    .All<ChartRecord>()
                    .Where(record => record.SongId == chart.SongId)
                    .Sum(static record => record.ClearCount) == 1,
        };
}
