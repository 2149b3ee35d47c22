using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Rank play: a song a day, one difficulty a week, and the boards.</summary>
static class RankPlayCommands
{
    const int TopRows = 50;

    [Command("rank.getRankStatus")]
    static object GetRankStatus(Player player)
    {
        var week = ContestWeek.At(player.Now);
        return new
        {
            openYN = "Y",
            yearweek = week.Number,
            difficulty = WeekOf(player, week).Difficulty,
            song_list = week.RankSongs(player.Server.World)
                .Select(
                    (song, i) =>
                    {
                        var best = DayOf(player, week, i + 1);
                        return new
                        {
                            sequence = best.Day,
                            song_id = song.SongId,
                            score = best.Score,
                            clear_type = best.ClearType,
                        };
                    }
                ),
            today = player.Now.ToDayDigits(),
            day = week.DayAt(player.Now),
            remain_time = player.SecondsToTomorrow,
        };
    }

    [Command("rank.getMyRank")]
    static object GetMyRank(Call call, Player player)
    {
        var week = ContestWeek.At(player.Now);
        var difficulty = WeekOf(player, week).Difficulty;
        var board = BoardOf(call, week, difficulty);
        return new
        {
            yearweek = week.Number,
            difficulty,
            ranking = PlaceOf(player, board),
            total_count = board.Count,
        };
    }

    /// <summary>How the player judges by hand, for plays that run by themselves.</summary>
    [Command("rank.getRankUserPattern")]
    static object GetRankUserPattern(Player player, int sequence)
    {
        var week = ContestWeek.At(player.Now);
        var (best, song) = (DayOf(player, week, sequence), SongOf(player, week, sequence));
        return new
        {
            awesome_plus = best.AwesomePlus,
            awesome = best.Awesome,
            good = best.Good,
            @break = best.Break,
            sequence,
            song_id = song.SongId,
            difficulty = WeekOf(player, week).Difficulty,
            score = best.Score,
            clear_type = best.ClearType,
        };
    }

    /// <summary>The first one of a week fixes its difficulty.</summary>
    [Command("rank.rankPreview")]
    static object RankPreview(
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
        int today = week.DayAt(player.Now);
        if (today == ContestWeek.LastDay)
            throw new Refusal(Refusal.NotYet, "Rank play is closed.");
        if (sequence > today)
            throw Refusal.Impossible("This day hasn't come.");
        var song = SongOf(player, week, sequence);
        var own = WeekOf(player, week);
        if (
            !Contests.Difficulties.Contains(difficulty)
            || own.Difficulty != StageDifficulty.SD_NONE && own.Difficulty != difficulty
        )
            throw Refusal.Impossible("The week has another difficulty.");
        player.Own(deck);
        if (!player.PayDuelStamina(player.Server.World.Tables.ConfigManager.RankCost(isToday: sequence == today)))
            throw new Refusal(Refusal.NoStamina, "There is too little duel stamina.");
        own.Difficulty = difficulty;
        player.Put(own);
        var chart = player.Server.World.Chart(song.SongId, difficulty);
        return new
        {
            pattern_url = new[] { QuickPlayCommands.AddressOf(player, chart) },
            game_token = player.OpenPlay(StageSubModeType.Rank_Normal, sequence, chart).Token,
        };
    }

    /// <summary>Only plays by hand raise a score, and only while their week lasts.</summary>
    [Command("rank.rankResult")]
    static object RankResult(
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
                var (world, week) = (call.Server.World, ContestWeek.At(player.Now));
                var chart = world.Chart(play.SongId, play.Difficulty);
                var stars = outcome.Check(player, chart);
                bool isHighScore =
                    !isAutoPlay
                    && SongOf(player, week, sequence).SongId == play.SongId
                    && Raise(player, week, sequence, outcome, stars);
                var earned = world.RewardFor(difficulty, chart.ClassOf(outcome.Tally.Score));
                int gold = earned.Gold * (100 + world.Dressed(stars, CostumeBuffType.IncreaseGold)) / 100;
                player.Earn(RewardType.RT_GOLD, 0, gold);
                bool isNewLevel = player.AddExp(earned.Exp);
                var facts = outcome.Tally.Facts(world, chart, stars.OfType<Star>()) with
                {
                    Mode = StageModeType.Rank,
                    IsAutoPlay = isAutoPlay,
                    IsContinued = play.IsContinued,
                    IsHighScore = isHighScore,
                };
                player.Report(facts.Goals());
                var own = WeekOf(player, week);
                player.Report(Deeds.ScoreInWeek(own.Total));
                return new
                {
                    reward_list = Array.Empty<Reward>(),
                    gold,
                    user_exp = player.Account.Exp,
                    level_up = isNewLevel,
                    level = player.Account.Level,
                    inc_exp = earned.Exp,
                    ranking = PlaceOf(player, BoardOf(call, week, own.Difficulty)),
                    CharacterExpList = Array.Empty<StarExp>(),
                };
            }
        );

    [Command("rank.rankResultFail")]
    static object RankResultFail(
        Player player,
        int sequence,
        StageDifficulty difficulty,
        string token,
        bool isAutoPlay
    ) =>
        new
        {
            status = player.LeavePlay(
                token,
                play =>
                    (play.Kind, play.Sequence, play.Difficulty) == (StageSubModeType.Rank_Normal, sequence, difficulty)
            ),
        };

    /// <summary>For the last week in which she took part, once. On the last day no screen would show it.</summary>
    [Command("rank.getRankReward")]
    static object GetRankReward(Call call, Player player)
    {
        var now = ContestWeek.At(player.Now);
        if (
            now.DayAt(player.Now) == ContestWeek.LastDay
            || player.All<RankWeek>().FindLast(week => week.Total > 0 && week.Week < now.Number)
                is not { IsRewarded: false } last
        )
            return new
            {
                status = false,
                reward_list = Array.Empty<Reward>(),
                ranking = 0,
                total_count = 0,
                tier = 0,
            };
        last.IsRewarded = true;
        player.Put(last);
        var week = ContestWeek.Of(last.Week);
        var (board, ranks, lastDay) = (
            BoardOf(call, week, last.Difficulty),
            call.Server.World.Tables.RankManager,
            week.End.AddDays(-1)
        );
        int place = PlaceOf(player, board);
        int tier = ranks.GetTier(place, board.Count, lastDay);
        var rewards = ranks.GetRewardList(lastDay.ToDayDigits()).GetValueOrDefault(tier)?.RewardList ?? [];
        player.Report(Deeds.EndWeek(place));
        return new
        {
            status = true,
            reward_list = rewards
                .Select(row => player.Earn(row.Reward.RewardType, row.Reward.RewardId, row.Reward.RewardValue))
                .ToList(),
            ranking = place,
            total_count = board.Count,
            tier,
        };
    }

    [Command("rank.getTopRankList")]
    static object GetTopRankList(Call call, StageDifficulty difficulty) =>
        Contests.Difficulties.Contains(difficulty)
            ? Show(call, ContestWeek.At(call.Player.Now), difficulty, static _ => (0, TopRows))
            : throw Refusal.Impossible("There is no such board.");

    [Command("rank.getMyRankList")]
    static object GetMyRankList(Call call, Player player)
    {
        var week = ContestWeek.At(player.Now);
        return Show(
            call,
            week,
            WeekOf(player, week).Difficulty,
            board =>
                (PlaceOf(player, board) - 1 - GhostPvpDefenceCommands.Around, 2 * GhostPvpDefenceCommands.Around + 1)
        );
    }

    /// <summary>The best plays of somebody's week, with the decks as they were.</summary>
    [Command("rank.getRankUserDeckInfoList")]
    static object GetRankUserDeckInfoList(Call call, int guid)
    {
        var (people, week, world) = (new People(call), ContestWeek.At(call.Player.Now), call.Server.World);
        var face = people.FaceOf(guid) ?? throw Refusal.Impossible("There is no such player.");
        var days = people.Invented(guid) is { } invented
            ? week.RankSongs(world)
                .Take(DaysSoFar(call, week))
                .Select(
                    (song, i) =>
                        (
                            Day: i + 1,
                            Score: invented.ScoreOf(world.Chart(song.SongId, invented.RankDifficulty(week)), week),
                            Deck: people.DeckOf(invented)
                        )
                )
            : DaysOf(people.Account(guid)!, week)
                .Where(static day => day.Score > 0)
                .Select(static day => (day.Day, day.Score, day.Deck));
        var difficulty = people.Invented(guid)?.RankDifficulty(week) ?? WeekOf(people.Account(guid)!, week).Difficulty;
        return new
        {
            nickname = face.Nickname,
            level = face.Level,
            ranking = BoardOf(call, week, difficulty).FindIndex(place => place.Guid == guid) + 1,
            deck_list = days.Select(static day => new
            {
                sequence = day.Day,
                score = day.Score,
                deck_info = day.Deck,
            }),
        };
    }

    static RankWeek WeekOf(Player player, ContestWeek week) =>
        player.Find<RankWeek>(week.Number) ?? new() { Week = week.Number };

    static RankDay DayOf(Player player, ContestWeek week, int day) =>
        player.Find<RankDay>(RankDay.IdOf(week.Number, day)) ?? new() { Week = week.Number, Day = day };

    static IEnumerable<RankDay> DaysOf(Player player, ContestWeek week) =>
        Enumerable.Range(1, ContestWeek.LastDay - 1).Select(day => DayOf(player, week, day));

    static SongBase SongOf(Player player, ContestWeek week, int day) =>
        week.RankSongs(player.Server.World).ElementAtOrDefault(day - 1)
        ?? throw Refusal.Impossible("No song belongs to this day.");

    /// <summary>Of a week that is over, all of its songs have been played.</summary>
    static int DaysSoFar(Call call, ContestWeek week) => Math.Min(week.DayAt(call.Player.Now), ContestWeek.LastDay - 1);

    static List<(int Guid, int Score)> BoardOf(Call call, ContestWeek week, StageDifficulty difficulty) =>
        difficulty == StageDifficulty.SD_NONE ? [] : new People(call).Ranked(week, difficulty, DaysSoFar(call, week));

    /// <summary>0 for nobody there.</summary>
    static int PlaceOf(Player player, List<(int Guid, int Score)> board) =>
        board.FindIndex(place => place.Guid == player.Guid) + 1;

    /// <summary>Answers whether the score did rise.</summary>
    static bool Raise(Player player, ContestWeek week, int day, Outcome outcome, IEnumerable<Star?> stars)
    {
        var (best, tally) = (DayOf(player, week, day), outcome.Tally);
        bool isBest = best.Raise(tally.Score, tally.ClearType);
        if (isBest)
            (best.AwesomePlus, best.Awesome, best.Good, best.Break, best.Deck) = (
                tally.AwesomePlus,
                tally.Awesome,
                tally.Good,
                tally.Break,
                new(stars, outcome.Leader)
            );
        player.Put(best);
        var own = WeekOf(player, week);
        own.Total = DaysOf(player, week).Sum(static other => other.Score);
        player.Put(own);
        return isBest;
    }

    static object Show(
        Call call,
        ContestWeek week,
        StageDifficulty difficulty,
        Func<List<(int Guid, int Score)>, (int Start, int Count)> choose
    )
    {
        var (people, board) = (new People(call), BoardOf(call, week, difficulty));
        var (start, count) = choose(board);
        return new
        {
            yearweek = week.Number,
            start_day = week.Start.ToDayDigits(),
            end_day = week.End.AddDays(-1).ToDayDigits(),
            difficulty,
            rank_list = board
                .Index()
                .Skip(Math.Max(0, start))
                .Take(count + Math.Min(0, start))
                .Select(place => (Place: place.Index + 1, place.Item.Score, Face: people.FaceOf(place.Item.Guid)!))
                .Select(static place => new
                {
                    guid = place.Face.Guid,
                    nickname = place.Face.Nickname,
                    character_id = place.Face.CharacterId,
                    costume_id = place.Face.CostumeId,
                    ranking = place.Place,
                    score = place.Score,
                }),
        };
    }
}
