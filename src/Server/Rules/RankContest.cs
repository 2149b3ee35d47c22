using Velmora.Data;

namespace Velmora.Server;

/// <summary>A week of rank play: its songs, the best plays of its players, and a ranking for each difficulty.</summary>
sealed class RankContest(Call call, ContestWeek week)
{
    readonly GameData gameData = call.Server.GameData;

    /// <summary>Opens the contest of the current week.</summary>
    public RankContest(Call call)
        : this(call, ContestWeek.At(call.Player.Now)) { }

    public ContestWeek Week => week;

    /// <summary>The number of days that have begun, and whose songs are unlocked.</summary>
    int UnlockedSongCount => Math.Min(week.GetDay(call.Player.Now), ContestWeek.LastDay - 1);

    public SongBase GetSong(int day) =>
        week.GetRankSongs(gameData).ElementAtOrDefault(day - 1)
        ?? throw CommandException.InvalidRequest($"The day {day} has no song.");

    public RankWeek GetRankWeek(Player player) => player.Find<RankWeek>(week.Number) ?? new() { Week = week.Number };

    /// <summary>Returns the player's best play with the song of a day.</summary>
    public RankDay GetRankDay(Player player, int day) =>
        player.Find<RankDay>(RankDay.GetId(week.Number, day)) ?? new() { Week = week.Number, Day = day };

    /// <summary>
    /// Updates the player's best play of a day and their total score of the week. Returns whether the play was the best
    /// one.
    /// </summary>
    public bool UpdateBest(Player player, int day, Outcome outcome, IEnumerable<Star?> stars)
    {
        var best = GetRankDay(player, day);
        bool isBest = best.UpdateBest(outcome.Tally.Score, outcome.Tally.ClearType);
        if (isBest)
        {
            outcome.Tally.CopyJudgementsTo(best);
            best.Deck = ShownDeck.Create(stars, outcome.Leader);
        }
        player.Put(best);
        var rankWeek = GetRankWeek(player);
        rankWeek.Total = GetRankDays(player).Sum(static rankDay => rankDay.Score);
        player.Put(rankWeek);
        return isBest;
    }

    /// <summary>Returns the ranking at one difficulty, best score first.</summary>
    public List<(int Guid, int Score)> GetRanking(StageDifficulty difficulty) =>
        difficulty == StageDifficulty.SD_NONE
            ? []
            : new ContestPlayers(call).GetRankPlayRanking(week, difficulty, UnlockedSongCount);

    /// <summary>Returns the player's place in a ranking, from 1, or 0 if they aren't in it.</summary>
    public static int GetPlace(Player player, List<(int Guid, int Score)> ranking) =>
        ranking.FindIndex(entry => entry.Guid == player.Guid) + 1;

    /// <summary>Returns the best scores and decks of a player on the days on which they have played.</summary>
    public IEnumerable<(int Day, int Score, DeckInfoResponse Deck)> GetBestPlays(Player player) =>
        GetRankDays(player).Where(static day => day.Score > 0).Select(static day => (day.Day, day.Score, day.Deck));

    /// <summary>Returns the scores and decks of an invented player on the days of the week so far.</summary>
    public IEnumerable<(int Day, int Score, DeckInfoResponse Deck)> GetBestPlays(InventedPlayer player)
    {
        var players = new ContestPlayers(call);
        var difficulty = player.GetRankDifficulty(week);
        return week.GetRankSongs(gameData)
            .Take(UnlockedSongCount)
            .Select(
                (song, index) =>
                    (
                        Day: index + 1,
                        Score: player.GetScore(gameData, gameData.GetChart(song.SongId, difficulty), week),
                        Deck: players.CreateDeck(player)
                    )
            );
    }

    /// <summary>Returns the player's best play with each song of the week.</summary>
    IEnumerable<RankDay> GetRankDays(Player player) =>
        Enumerable.Range(1, ContestWeek.LastDay - 1).Select(day => GetRankDay(player, day));
}
