using Velmora.Data;

namespace Velmora.Tests;

using Velmora.Server; // Inside the namespace, because the game has classes of the same names.

/// <summary>
/// Adds a week of duels and rank play to the sample account: one rival who has won, one who is beaten and two open
/// ones, records that others can attack, and a place in the ranking.
/// </summary>
static class SampleContests
{
    const StageDifficulty Hard = StageDifficulty.SD_HARD;
    const int Rating = 1231;

    static readonly (int Plays, bool IsWon)[] rivals = [(2, false), (0, false), (1, true), (0, false)];

    public static void Fill(Player player)
    {
        var gameData = player.Server.GameData;
        var week = ContestWeek.At(player.Now);
        var stars = player.Find<Deck>((int)DeckMode.Tour)!.Stars.Select(invenId => player.Find<Star>(invenId)).ToList();
        int GetScore(int song, StageDifficulty difficulty) =>
            gameData.GetChart(song, difficulty).scoreBaseForA + 41_375;

        player.Put(
            new RatedWeek
            {
                Week = week.Number,
                Rating = Rating,
                HasPlayed = true,
            }
        );
        player.Put(
            new Rehearsal
            {
                Week = week.Number,
                Songs =
                {
                    [1] = new(Hard, GetScore(week.GetRehearsalSongs(gameData)[0].SongId, Hard)),
                    [3] = new(StageDifficulty.SD_NORMAL, 388_100),
                },
            }
        );
        foreach (int song in (int[])[1, 2, 3])
            player.Put(
                new DuelRecord
                {
                    SongId = song,
                    Difficulty = Hard,
                    Score = GetScore(song, Hard),
                    Deck = ShownDeck.Create(stars, 1),
                    Time = player.Now.AddHours(-31),
                }
            );

        var duelist = new Duelist { Preferred = Hard, Week = week.Number };
        var nearestPlayers = gameData.InventedPlayers.OrderBy(static other => Math.Abs(other.Rating - Rating)).ToList();
        foreach (var (index, (plays, isWon)) in rivals.Index())
        {
            var other = nearestPlayers[index];
            int song = gameData.ContestSongs.ElementAt(index).SongId;
            var rival = new Rival
            {
                Sequence = ++duelist.LastRival,
                SongId = song,
                Difficulty = Hard,
                OpponentScore = GetScore(song, Hard),
                OpponentElo = other.Rating,
                OpponentRankingGrade = gameData.Tables.GhostPVPManager.GetTier(other.Rating),
                OpponentDeckInfo = ShownDeck.Create(
                    other.Deck.Select(gameData.CreateStar),
                    Array.IndexOf(other.Deck, other.Star) + 1
                ),
                PlayStatus = plays > 0,
                PlayCount = plays,
                WinStatus = isWon,
            };
            new ContestProfile(
                other.Guid,
                other.Name,
                other.Level,
                other.Star,
                CostumeId: 1,
                Grade: 3,
                IsAwaken: false
            ).CopyTo(rival);
            player.Put(rival);
        }
        player.Put(duelist);

        int total = 0;
        for (int day = 1; day <= Math.Min(week.GetDay(player.Now), ContestWeek.LastDay - 1); day++)
        {
            int score = GetScore(week.GetRankSongs(gameData)[day - 1].SongId, Hard);
            player.Put(
                new RankDay
                {
                    Week = week.Number,
                    Day = day,
                    Score = score,
                    ClearType = 1,
                    Deck = ShownDeck.Create(stars, 1),
                }
            );
            total += score;
        }
        player.Put(
            new RankWeek
            {
                Week = week.Number,
                Difficulty = Hard,
                Total = total,
            }
        );
    }
}
