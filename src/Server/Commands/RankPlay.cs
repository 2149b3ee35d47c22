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
    static GetRankStatusResponse GetRankStatus(Player player)
    {
        var week = ContestWeek.At(player.Now);
        return new()
        {
            IsOpen = true,
            YearWeek = week.Number,
            Difficulty = GetRankWeek(player, week).Difficulty,
            SongList =
            [
                .. from entry in week.GetRankSongs(player.Server.GameData).Index()
                let best = GetRankDay(player, week, entry.Index + 1)
                select new SongItem
                {
                    Sequence = best.Day,
                    SongId = entry.Item.SongId,
                    Score = best.Score,
                    ClearType = best.ClearType,
                },
            ],
            Today = player.Now.FormatDate(),
            Day = week.GetDay(player.Now),
            RemainTime = player.SecondsToMidnight,
        };
    }

    [Command("rank.getMyRank")]
    static GetMyRankResponse GetMyRank(Call call, Player player)
    {
        var week = ContestWeek.At(player.Now);
        var difficulty = GetRankWeek(player, week).Difficulty;
        var ranking = GetRanking(call, week, difficulty);
        return new()
        {
            YearWeek = week.Number,
            Difficulty = difficulty,
            Ranking = GetPlace(player, ranking),
            Total = ranking.Count,
        };
    }

    /// <summary>Returns how precisely the player hits the notes of the song, which automatic plays imitate.</summary>
    [Command("rank.getRankUserPattern")]
    static GetRankUserPattern GetRankUserPattern(Player player, int sequence)
    {
        var week = ContestWeek.At(player.Now);
        var best = GetRankDay(player, week, sequence);
        var song = GetSong(player, week, sequence);
        return new()
        {
            AwesomePlus = best.AwesomePlus,
            Awesome = best.Awesome,
            Good = best.Good,
            Break = best.Break,
            Sequence = sequence,
            SongId = song.SongId,
            Difficulty = GetRankWeek(player, week).Difficulty,
            Score = best.Score,
            ClearType = best.ClearType,
        };
    }

    /// <summary>Starts a play. The first play of a week fixes the difficulty for the whole week.</summary>
    [Command("rank.rankPreview")]
    static PreviewResponse RankPreview(
        Player player,
        int sequence,
        StageDifficulty difficulty,
        int[][] deck,
        int leader,
        bool isAutoPlay,
        bool isRetry
    )
    {
        var week = ContestWeek.At(player.Now);
        int today = week.GetDay(player.Now);
        if (today == ContestWeek.LastDay)
            throw new CommandException(ErrorCodes.NotAvailable, "Rank play is closed on the last day of the week.");
        if (sequence > today)
            throw CommandException.InvalidRequest($"The song of day {sequence} isn't open yet.");
        var song = GetSong(player, week, sequence);
        var rankWeek = GetRankWeek(player, week);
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
                var week = ContestWeek.At(player.Now);
                var chart = gameData.GetChart(play.SongId, play.Difficulty);
                var stars = outcome.Check(player, chart);
                bool isCounted = !isAutoPlay && GetSong(player, week, sequence).SongId == play.SongId;
                bool isHighScore = isCounted && UpdateBest(player, week, sequence, outcome, stars);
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
                var rankWeek = GetRankWeek(player, week);
                player.Report(QuestEvents.WeeklyScoreReached(rankWeek.Total));
                return new RankResultResponse
                {
                    Gold = gold,
                    UserExp = player.Account.Exp,
                    LevelUp = isNewLevel,
                    Level = player.Account.Level,
                    IncExp = reward.Exp,
                    Ranking = GetPlace(player, GetRanking(call, week, rankWeek.Difficulty)),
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
        var ranking = GetRanking(call, week, rankWeek.Difficulty);
        var tiers = call.Server.GameData.Tables.RankManager;
        var lastDay = week.End.AddDays(-1);
        int place = GetPlace(player, ranking);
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
            ? CreateRankingReply(call, ContestWeek.At(call.Player.Now), difficulty, static _ => (0, TopRows))
            : throw CommandException.InvalidRequest($"The difficulty {difficulty} has no ranking.");

    [Command("rank.getMyRankList")]
    static GetMyRankListResponse GetMyRankList(Call call, Player player)
    {
        var week = ContestWeek.At(player.Now);
        return CreateRankingReply(
            call,
            week,
            GetRankWeek(player, week).Difficulty,
            ranking =>
                (
                    GetPlace(player, ranking) - 1 - GhostPvpDefenseCommands.RowsAroundPlayer,
                    2 * GhostPvpDefenseCommands.RowsAroundPlayer + 1
                )
        );
    }

    /// <summary>Returns the best plays of any player in this week, with the decks that they used.</summary>
    [Command("rank.getRankUserDeckInfoList")]
    static GetRankUserDeckInfoListResponse GetRankUserDeckInfoList(Call call, int guid)
    {
        var players = new ContestPlayers(call);
        var week = ContestWeek.At(call.Player.Now);
        var profile =
            players.FindProfile(guid) ?? throw CommandException.InvalidRequest($"The player {guid} doesn't exist.");
        IEnumerable<(int Day, int Score, DeckInfoResponse Deck)> days;
        StageDifficulty difficulty;
        if (players.FindInventedPlayer(guid) is { } inventedPlayer)
        {
            difficulty = inventedPlayer.GetRankDifficulty(week);
            days = GetInventedDays(call, inventedPlayer, week);
        }
        else
        {
            var player = players.FindAccount(guid)!;
            difficulty = GetRankWeek(player, week).Difficulty;
            days = GetRankDays(player, week)
                .Where(static day => day.Score > 0)
                .Select(static day => (day.Day, day.Score, day.Deck));
        }
        return new()
        {
            Nickname = profile.Nickname,
            Level = profile.Level,
            Ranking = GetRanking(call, week, difficulty).FindIndex(entry => entry.Guid == guid) + 1,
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

    /// <summary>Returns the scores and decks of an invented player on the days of the week so far.</summary>
    static IEnumerable<(int Day, int Score, DeckInfoResponse Deck)> GetInventedDays(
        Call call,
        InventedPlayer player,
        ContestWeek week
    )
    {
        var players = new ContestPlayers(call);
        var gameData = call.Server.GameData;
        var difficulty = player.GetRankDifficulty(week);
        return week.GetRankSongs(gameData)
            .Take(GetUnlockedSongCount(call, week))
            .Select(
                (song, index) =>
                    (
                        Day: index + 1,
                        Score: player.GetScore(gameData.GetChart(song.SongId, difficulty), week),
                        Deck: players.CreateDeck(player)
                    )
            );
    }

    static RankWeek GetRankWeek(Player player, ContestWeek week) =>
        player.Find<RankWeek>(week.Number) ?? new() { Week = week.Number };

    static RankDay GetRankDay(Player player, ContestWeek week, int day) =>
        player.Find<RankDay>(RankDay.GetId(week.Number, day)) ?? new() { Week = week.Number, Day = day };

    /// <summary>Returns the player's best play with each song of the week.</summary>
    static IEnumerable<RankDay> GetRankDays(Player player, ContestWeek week) =>
        Enumerable.Range(1, ContestWeek.LastDay - 1).Select(day => GetRankDay(player, week, day));

    static SongBase GetSong(Player player, ContestWeek week, int day) =>
        week.GetRankSongs(player.Server.GameData).ElementAtOrDefault(day - 1)
        ?? throw CommandException.InvalidRequest($"The day {day} has no song.");

    /// <summary>Returns how many songs of the week have been unlocked.</summary>
    static int GetUnlockedSongCount(Call call, ContestWeek week) =>
        Math.Min(week.GetDay(call.Player.Now), ContestWeek.LastDay - 1);

    /// <summary>Returns the ranking of a week at one difficulty, best score first.</summary>
    static List<(int Guid, int Score)> GetRanking(Call call, ContestWeek week, StageDifficulty difficulty) =>
        difficulty == StageDifficulty.SD_NONE
            ? []
            : new ContestPlayers(call).GetRankPlayRanking(week, difficulty, GetUnlockedSongCount(call, week));

    /// <summary>Returns the player's place in the ranking, from 1, or 0 if they aren't in it.</summary>
    static int GetPlace(Player player, List<(int Guid, int Score)> ranking) =>
        ranking.FindIndex(entry => entry.Guid == player.Guid) + 1;

    /// <summary>
    /// Updates the player's best play of a day and their total score of the week. Returns whether the play was the best
    /// one.
    /// </summary>
    static bool UpdateBest(Player player, ContestWeek week, int day, Outcome outcome, IEnumerable<Star?> stars)
    {
        var best = GetRankDay(player, week, day);
        var tally = outcome.Tally;
        bool isBest = best.UpdateBest(tally.Score, tally.ClearType);
        if (isBest)
        {
            best.AwesomePlus = tally.AwesomePlus;
            best.Awesome = tally.Awesome;
            best.Good = tally.Good;
            best.Break = tally.Break;
            best.Deck = ShownDeck.Create(stars, outcome.Leader);
        }
        player.Put(best);
        var rankWeek = GetRankWeek(player, week);
        rankWeek.Total = GetRankDays(player, week).Sum(static rankDay => rankDay.Score);
        player.Put(rankWeek);
        return isBest;
    }

    /// <summary>Returns a part of a ranking. Rows before the first place are left out.</summary>
    /// <param name="selectRows">Returns the index of the first row, and the number of rows.</param>
    static GetMyRankListResponse CreateRankingReply(
        Call call,
        ContestWeek week,
        StageDifficulty difficulty,
        Func<List<(int Guid, int Score)>, (int Start, int Count)> selectRows
    )
    {
        var players = new ContestPlayers(call);
        var ranking = GetRanking(call, week, difficulty);
        var (start, count) = selectRows(ranking);
        return new()
        {
            YearWeek = week.Number,
            StartDay = week.Start.FormatDate(),
            EndDay = week.End.AddDays(-1).FormatDate(),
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
