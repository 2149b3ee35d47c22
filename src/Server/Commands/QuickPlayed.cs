using Velmora.Data;

namespace Velmora.Server;

/// <summary>A finished quick play, and what it changes: records, missions of the song, gold and experience.</summary>
sealed class QuickPlayed(Player player, SongPatternBase chart, Tally tally, bool isClear, bool isAutoPlay, bool isContinued)
{
    readonly World world = player.Server.World;
    readonly ClassType reached = chart.ClassOf(tally.Score);
    readonly List<Reward> rewards = [];

    public QuickResult Keep(int[] deck, int leader)
    {
        var earned = world.RewardFor(chart.Difficulty, reached);
        var slots = deck.Select(id => id != 0 ? player.Find<Star>(id) : null).ToList();
        bool isHighScore = Rank(isBestByHand: Remember(slots, leader));
        var stars = slots.OfType<Star>().ToList();
        foreach (var star in stars) player.Teach(star, earned.StarExp);
        var (progressed, completed, isComplete) = CountMissions();

        player.Account.QuickClearCount++;
        player.Earn(RewardType.RT_GOLD, 0, earned.Gold);
        bool levelUp = player.AddExp(earned.Exp);
        foreach (var goal in Facts(stars, isHighScore).Goals()) player.Report(goal);
        player.SaveAccount();
        return new()
        {
            Judgment = reached,
            RewardList = rewards,
            Gold = earned.Gold,
            UserExp = player.Account.Exp,
            CharacterExpList = [.. stars.Select(star => new StarExp { CharacterInvenId = star.CharacterInvenId, Exp = earned.StarExp })],
            LevelUp = levelUp,
            Level = player.Account.Level,
            IncExp = earned.Exp,
            ProcessQuickMissionId = progressed,
            CompleteQuickMissionId = completed,
            AllCompleteQuickMission = isComplete,
        };
    }

    PlayFacts Facts(List<Star> stars, bool isHighScore) => new()
    {
        Mode = StageModeType.Quick,
        SongId = chart.SongId,
        SongElement = world.Tables.SongManager.GetSongBase(chart.SongId)?.Element ?? ElementType.EL_NONE,
        Difficulty = chart.Difficulty,
        Stars = from star in stars
                let row = world.Tables.CharacterManager.GetCharacterBase(star.CharacterId)
                select (row?.Element ?? ElementType.EL_NONE, row == null ? null : world.Tables.SkillManager.GetSkill(row.SkillId)),
        IsAutoPlay = isAutoPlay,
        IsContinued = isContinued,
        IsHighScore = isHighScore,
        IsFirstClear = player.All<ChartRecord>().Where(record => record.SongId == chart.SongId).Sum(static record => record.ClearCount) == 1,
        Score = tally.Score,
        MaxCombo = tally.MaxCombo,
        PerfectPlus = tally.AwesomePlus,
        Perfect = tally.Awesome,
        Good = tally.Good,
        Break = tally.Break,
        NormalNotes = tally.NormalNotes,
        LongNotes = tally.LongNotes,
        FlickNotes = tally.FlickNotes,
        SlideNotes = tally.SlideNotes,
    };

    /// <summary>The best only rises, whatever a later play comes to. Answers whether the score did.</summary>
    bool Rank(bool isBestByHand)
    {
        var record = player.Find<ChartRecord>(ChartRecord.IdOf(chart.SongId, chart.Difficulty)) ?? new() { SongId = chart.SongId, Difficulty = chart.Difficulty };
        record.ClearCount++;
        bool isHighScore = tally.Score > record.Score;
        record.Score = Math.Max(record.Score, tally.Score);
        record.Judgment = (ClassType)Math.Max((int)record.Judgment, (int)reached);
        record.ClearType = Math.Max(record.ClearType, tally.ClearType);
        if (isBestByHand) (record.AwesomePlus, record.Awesome, record.Good, record.Break) = (tally.AwesomePlus, tally.Awesome, tally.Good, tally.Break);
        player.Put(record);
        return isHighScore;
    }

    /// <summary>Answers whether no other play by hand was as good.</summary>
    bool Remember(List<Star?> stars, int leader)
    {
        var history = player.Find<ChartHistory>(ChartRecord.IdOf(chart.SongId, chart.Difficulty)) ?? new() { SongId = chart.SongId, Difficulty = chart.Difficulty, BestScoreByHand = -1 };
        var play = new PastPlay
        {
            IsAutoPlay = isAutoPlay, Score = tally.Score, IsClear = isClear, RegDate = player.Now, LeaderCharacter = leader, Grade = (int)reached + 1, Stars = stars,
        };
        bool isBestByHand = !isAutoPlay && tally.Score > history.BestScoreByHand;
        if (isBestByHand) history.BestScoreByHand = tally.Score;
        if (history.Best == null || tally.Score > history.Best.Score) history.Best = play;
        history.Plays = [play, .. history.Plays.Take(ChartHistory.Kept - 1)];
        player.Put(history);
        return isBestByHand;
    }

    (List<MissionCount> Progressed, List<MissionCount> Completed, bool IsComplete) CountMissions()
    {
        List<MissionCount> progressed = [], completed = [];
        var quickPlay = world.Tables.QuickPlayManager;
        var missions = quickPlay.GetQuickPlayMissions(chart.SongId);
        int open = missions.Count;
        foreach (var mission in missions)
        {
            var record = player.Find<SongMission>(SongMission.IdOf(chart.SongId, mission.SongMissionId)) ?? new() { SongId = chart.SongId, QuickMissionId = mission.SongMissionId };
            int count = record.Status ? record.Count : CountOf(mission, record.Count);
            if (count > record.Count)
            {
                (record.Count, record.Status) = (count, count >= mission.GoalCount);
                player.Put(record);
                (record.Status ? completed : progressed).Add(new() { QuickMissionId = record.QuickMissionId, Count = count });
                if (record.Status) rewards.AddRange(mission.Rewards.Where(static reward => reward.RewardType != RewardType.RT_NONE).Select(reward => player.Earn(reward.RewardType, reward.Id, reward.Value)));
            }
            if (record.Status) open--;
        }
        bool isComplete = missions.Count > 0 && open == 0;
        if (isComplete && completed.Count > 0 && quickPlay.GetQuickPlayMissionCompleteRewardBase(chart.SongId)?.Reward is { } last)
            rewards.Add(player.Earn(last.RewardType, last.RewardId, last.RewardValue));
        return (progressed, completed, isComplete);
    }

    /// <summary>How far a mission is after this play. It counts on its own difficulty, and only for who comes to the end.</summary>
    int CountOf(QuickPlayMissionBase mission, int before)
    {
        if (!isClear || mission.Difficulty != chart.Difficulty) return before;
        if (mission.GoalType is QuickPlaySongMissionGoalType.HIGHSCORE or QuickPlaySongMissionGoalType.SCOREMORE) return Math.Max(before, tally.Score);
        return before + (mission.GoalType switch
        {
            QuickPlaySongMissionGoalType.CLEAR or QuickPlaySongMissionGoalType.FIRSTPLAY => true,
            QuickPlaySongMissionGoalType.BRANK => reached >= ClassType.ClassB,
            QuickPlaySongMissionGoalType.ARANK => reached >= ClassType.ClassA,
            QuickPlaySongMissionGoalType.SRANK => reached >= ClassType.ClassS,
            QuickPlaySongMissionGoalType.SSRANK => reached >= ClassType.ClassSS,
            QuickPlaySongMissionGoalType.ALLCOMBO => tally.ClearType >= 1,
            QuickPlaySongMissionGoalType.PERFECT => tally.ClearType >= 2,
            _ => false,
        } ? 1 : 0);
    }
}
