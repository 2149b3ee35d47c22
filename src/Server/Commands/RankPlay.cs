using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// Commands for rank play, in which each day of a week has its own song. Each player chooses one difficulty for the
/// whole week, and each difficulty has its own ranking.
/// </summary>
static class RankPlayCommands
{
    const int TopRows = 50;

    [Command("rank.getRankStatus")]
    static GetRankStatusResponse GetRankStatus(Call call, Player player)
    {
        var contest = new RankContest(call);
        return new()
        {
            IsOpen = true,
            YearWeek = contest.Week.Number,
            Difficulty = contest.GetRankWeek(player).Difficulty,
            SongList =
            [
                .. from entry in contest.Week.GetRankSongs(player.Server.GameData).Index()
                let best = contest.GetRankDay(player, entry.Index + 1)
                select new SongItem
                {
                    Sequence = best.Day,
                    SongId = entry.Item.SongId,
                    Score = best.Score,
                    ClearType = best.ClearType,
                },
            ],
            Today = player.Now.FormatDate(),
            Day = contest.Week.GetDay(player.Now),
            RemainTime = player.SecondsToMidnight,
        };
    }

    [Command("rank.getMyRank")]
    static GetMyRankResponse GetMyRank(Call call, Player player)
    {
        var contest = new RankContest(call);
        var difficulty = contest.GetRankWeek(player).Difficulty;
        var ranking = contest.GetRanking(difficulty);
        return new()
        {
            YearWeek = contest.Week.Number,
            Difficulty = difficulty,
            Ranking = RankContest.GetPlace(player, ranking),
            Total = ranking.Count,
        };
    }

    /// <summary>Returns how precisely the player hits the notes of the song, which automatic plays imitate.</summary>
    [Command("rank.getRankUserPattern")]
    static GetRankUserPattern GetRankUserPattern(Call call, Player player, int sequence)
    {
        var contest = new RankContest(call);
        var best = contest.GetRankDay(player, sequence);
        return new GetRankUserPattern
        {
            Sequence = sequence,
            SongId = contest.GetSong(sequence).SongId,
            Difficulty = contest.GetRankWeek(player).Difficulty,
            Score = best.Score,
            ClearType = best.ClearType,
        }.WithJudgementsOf(best);
    }

    /// <summary>Starts a play. The first play of a week fixes the difficulty for the whole week.</summary>
    [Command("rank.rankPreview")]
    static PreviewResponse RankPreview(
        Call call,
        Player player,
        int sequence,
        StageDifficulty difficulty,
        int[][] deck,
        int leader,
        bool isAutoPlay,
        bool isRetry
    )
    {
        var contest = new RankContest(call);
        int today = contest.Week.GetDay(player.Now);
        if (today == ContestWeek.LastDay)
            throw new CommandException(ErrorCodes.NotAvailable, "Rank play is closed on the last day of the week.");
        if (sequence > today)
            throw CommandException.InvalidRequest($"The song of day {sequence} isn't open yet.");
        var song = contest.GetSong(sequence);
        var rankWeek = contest.GetRankWeek(player);
        bool isDifficultyFixed = rankWeek.Difficulty != StageDifficulty.SD_NONE;
        if (!ContestRules.Difficulties.Contains(difficulty) || isDifficultyFixed && rankWeek.Difficulty != difficulty)
            throw CommandException.InvalidRequest($"The player can't use the difficulty {difficulty} this week.");
        player.CheckDeck(deck);
        int cost = player.Server.GameData.Tables.ConfigManager.GetRankPlayCost(isTodaysSong: sequence == today);
        if (!player.PayDuelStamina(cost))
            throw new CommandException(ErrorCodes.NoStamina, "The player has too little duel stamina.");
        rankWeek.Difficulty = difficulty;
        player.Put(rankWeek);
        var chart = player.Server.GameData.GetChart(song.SongId, difficulty);
        return new()
        {
            PatternUrl = [QuickPlayCommands.CreateChartUrl(player, chart)],
            GameToken = player.OpenPlay(StageSubModeType.Rank_Normal, sequence, chart).Token,
        };
    }

    /// <summary>
    /// Ends a play. Only manual plays improve the score, and only if they end in the week in which they began.
    /// </summary>
    [Command("rank.rankResult")]
    static RankResultResponse RankResult(
        Call call,
        Player player,
        int sequence,
        StageDifficulty difficulty,
        Outcome outcome,
        bool isAutoPlay,
        int[] frames
    ) =>
        player.ClosePlay(
            outcome.Token,
            play => (play.Kind, play.Sequence, play.Difficulty) == (StageSubModeType.Rank_Normal, sequence, difficulty),
            play =>
            {
                var gameData = call.Server.GameData;
                var contest = new RankContest(call);
                var chart = gameData.GetChart(play.SongId, play.Difficulty);
                var stars = outcome.Check(player, chart);
                bool isCounted = !isAutoPlay && contest.GetSong(sequence).SongId == play.SongId;
                bool isHighScore = isCounted && contest.UpdateBest(player, sequence, outcome, stars);
                var reward = gameData.GetPlayReward(difficulty, chart.GetClassType(outcome.Tally.Score));
                int gold = reward.Gold * (100 + gameData.GetCostumeBonus(stars, CostumeBuffType.IncreaseGold)) / 100;
                player.Earn(RewardType.RT_GOLD, 0, gold);
                bool isNewLevel = player.AddExp(reward.Exp);
                var summary = outcome.Tally.CreateSummary(gameData, chart, stars.OfType<Star>()) with
                {
                    Mode = StageModeType.Rank,
                    IsAutoPlay = isAutoPlay,
                    IsContinued = play.IsContinued,
                    IsHighScore = isHighScore,
                };
                player.Report(summary.ToQuestConditions());
                var rankWeek = contest.GetRankWeek(player);
                player.Report(QuestEvents.WeeklyScoreReached(rankWeek.Total));
                return new RankResultResponse
                {
                    Gold = gold,
                    UserExp = player.Account.Exp,
                    LevelUp = isNewLevel,
                    Level = player.Account.Level,
                    IncExp = reward.Exp,
                    Ranking = RankContest.GetPlace(player, contest.GetRanking(rankWeek.Difficulty)),
                };
            }
        );

    [Command("rank.rankResultFail")]
    static StatusResponse RankResultFail(
        Player player,
        int sequence,
        StageDifficulty difficulty,
        string token,
        bool isAutoPlay
    ) =>
        new()
        {
            Status = player.AbandonPlay(
                token,
                play =>
                    (play.Kind, play.Sequence, play.Difficulty) == (StageSubModeType.Rank_Normal, sequence, difficulty)
            ),
        };

    /// <summary>
    /// Gives the reward for the last week in which the player took part, once. On the last day of a week, the game
    /// can't show the reward, so it isn't given before the next day.
    /// </summary>
    [Command("rank.getRankReward")]
    static GetRankRewardResponse GetRankReward(Call call, Player player)
    {
        var currentWeek = ContestWeek.At(player.Now);
        bool isLastDay = currentWeek.GetDay(player.Now) == ContestWeek.LastDay;
        var rankWeek = player.GetAll<RankWeek>().FindLast(past => past.Total > 0 && past.Week < currentWeek.Number);
        if (isLastDay || rankWeek is not { IsRewarded: false })
            return new();
        rankWeek.IsRewarded = true;
        player.Put(rankWeek);
        var week = ContestWeek.FromNumber(rankWeek.Week);
        var ranking = new RankContest(call, week).GetRanking(rankWeek.Difficulty);
        var tiers = call.Server.GameData.Tables.RankManager;
        var lastDay = week.End.AddDays(-1);
        int place = RankContest.GetPlace(player, ranking);
        int tier = tiers.GetTier(place, ranking.Count, lastDay);
        var rewards = tiers.GetRewardList(lastDay.FormatDate()).GetValueOrDefault(tier)?.RewardList ?? [];
        player.Report(QuestEvents.WeeklyRankReached(place));
        return new()
        {
            Status = true,
            RewardList =
            [
                .. rewards.Select(row =>
                    player.Earn(row.Reward.RewardType, row.Reward.RewardId, row.Reward.RewardValue)
                ),
            ],
            Ranking = place,
            Total = ranking.Count,
            Tier = tier,
        };
    }

    [Command("rank.getTopRankList")]
    static GetMyRankListResponse GetTopRankList(Call call, StageDifficulty difficulty) =>
        ContestRules.Difficulties.Contains(difficulty)
            ? CreateRankingReply(call, difficulty, static _ => (0, TopRows))
            : throw CommandException.InvalidRequest($"The difficulty {difficulty} has no ranking.");

    [Command("rank.getMyRankList")]
    static GetMyRankListResponse GetMyRankList(Call call, Player player) =>
        CreateRankingReply(
            call,
            new RankContest(call).GetRankWeek(player).Difficulty,
            ranking =>
                (
                    RankContest.GetPlace(player, ranking) - 1 - GhostPvpDefenseCommands.RowsAroundPlayer,
                    2 * GhostPvpDefenseCommands.RowsAroundPlayer + 1
                )
        );

    /// <summary>Returns the best plays of any player in this week, with the decks that they used.</summary>
    [Command("rank.getRankUserDeckInfoList")]
    static GetRankUserDeckInfoListResponse GetRankUserDeckInfoList(Call call, int guid)
    {
        var players = new ContestPlayers(call);
        var contest = new RankContest(call);
        var profile =
            players.FindProfile(guid) ?? throw CommandException.InvalidRequest($"The player {guid} doesn't exist.");
        IEnumerable<(int Day, int Score, DeckInfoResponse Deck)> days;
        StageDifficulty difficulty;
        if (players.FindInventedPlayer(guid) is { } inventedPlayer)
        {
            difficulty = inventedPlayer.GetRankDifficulty(contest.Week);
            days = contest.GetBestPlays(inventedPlayer);
        }
        else
        {
            var player = players.FindAccount(guid)!;
            difficulty = contest.GetRankWeek(player).Difficulty;
            days = contest.GetBestPlays(player);
        }
        return new()
        {
            Nickname = profile.Nickname,
            Level = profile.Level,
            Ranking = contest.GetRanking(difficulty).FindIndex(entry => entry.Guid == guid) + 1,
            UserDeckInfoList =
            [
                .. days.Select(static day => new RankUserDeckInfoResponse
                {
                    Sequence = day.Day,
                    Score = day.Score,
                    DeckInfo = day.Deck,
                }),
            ],
        };
    }

    /// <summary>Returns a part of a ranking. Rows before the first place are left out.</summary>
    /// <param name="selectRows">Returns the index of the first row, and the number of rows.</param>
    static GetMyRankListResponse CreateRankingReply(
        Call call,
        StageDifficulty difficulty,
        Func<List<(int Guid, int Score)>, (int Start, int Count)> selectRows
    )
    {
        var players = new ContestPlayers(call);
        var contest = new RankContest(call);
        var ranking = contest.GetRanking(difficulty);
        var (start, count) = selectRows(ranking);
        return new()
        {
            YearWeek = contest.Week.Number,
            StartDay = contest.Week.Start.FormatDate(),
            EndDay = contest.Week.End.AddDays(-1).FormatDate(),
            Difficulty = difficulty,
            RankList =
            [
                .. from entry in ranking.Index().Skip(Math.Max(0, start)).Take(count + Math.Min(0, start))
                let profile = players.FindProfile(entry.Item.Guid)!
                select new RankListRow
                {
                    Guid = profile.Guid,
                    Nickname = profile.Nickname,
                    CharacterId = profile.CharacterId,
                    CostumeId = profile.CostumeId,
                    Ranking = entry.Index + 1,
                    Score = entry.Item.Score,
                },
            ],
        };
    }
}
