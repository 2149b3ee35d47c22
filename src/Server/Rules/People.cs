using Velmora.Data;

namespace Velmora.Server;

/// <summary>How somebody shows herself to others.</summary>
public sealed record Face(
    int Guid,
    string Nickname,
    int Level,
    int CharacterId,
    int CostumeId,
    int Grade,
    bool IsAwakening
);

/// <summary>Whom a player meets in contests: other accounts, and those who were invented.</summary>
sealed class People(Call call)
{
    World World => call.Server.World;

    public InventedPlayer? Invented(int guid) => World.Players.FirstOrDefault(player => player.Guid == guid);

    /// <summary>Null for an invented player, and for one who is gone.</summary>
    public Player? Account(int guid) => Open(guid) is var player && player.Has<Account>(0) ? player : null;

    /// <summary>Null for nobody.</summary>
    public Face? FaceOf(int guid)
    {
        if (Invented(guid) is { } invented)
            return new(
                guid,
                invented.Name,
                invented.Level,
                invented.Star,
                1,
                World.NewStar(invented.Star).Grade,
                IsAwakening: false
            );
        if (Account(guid) is not { } player)
            return null;
        var star = player.Find<Star>(player.Account.RepresentativeStar);
        return new(
            guid,
            player.Identity.Nickname,
            player.Account.Level,
            star?.CharacterId ?? 0,
            star?.CostumeId ?? 1,
            star?.Grade ?? 0,
            star?.IsAwakening ?? false
        );
    }

    /// <summary>The deck of somebody who was invented. The better she plays, the further her stars are.</summary>
    public ShownDeck DeckOf(InventedPlayer player)
    {
        var tables = World.Tables.CharacterManager;
        return new(
            player.Deck.Select(id =>
            {
                var star = World.NewStar(id);
                star.Grade = Math.Clamp(player.Strength + 1, star.Grade, tables.GetCharacterBase(id)!.MaxGrade);
                (star.Level, star.SkillLevel) = (
                    Math.Max(1, tables.GetMaxLevel(star.Grade) * player.Strength / 5),
                    player.Strength
                );
                return star;
            }),
            Math.Max(0, Array.IndexOf(player.Deck, player.Star)) + 1
        );
    }

    /// <summary>With the rating that she has by now. Who is gone keeps her last one.</summary>
    public T Rated<T>(T opponent)
        where T : Opponent
    {
        var rating = Invented(opponent.MatchGuid) is { } invented
            ? call.Player.RatedIn(ContestWeek.At(call.Player.Now).Number).RatingOf(invented)
            : Account(opponent.MatchGuid)?.DuelRating;
        if (rating != null)
            (opponent.MatchElo, opponent.MatchRankingGrade) = (
                rating.Value,
                World.Tables.GhostPVPManager.GetTier(rating.Value)
            );
        return opponent;
    }

    /// <summary>All who duel with their ratings as they were at the end of a week, the best first.</summary>
    /// <param name="asking">She is among them, also before her first duel.</param>
    public List<(int Guid, int Rating)> Duelists(int week, Player? asking = null)
    {
        // Of the columns beside max() SQLite answers those of the row that has it.
        var accounts = call.Store.All(
            $"SELECT guid, json_extract(value, '$.Rating'), max(id) FROM things WHERE kind = {KindOf<RatedWeek>()} AND id <= {week} GROUP BY guid",
            static row => (Guid: row.GetInt32(0), Rating: row.GetInt32(1))
        );
        if (asking != null && !accounts.Exists(other => other.Guid == asking.Guid))
            accounts.Add((asking.Guid, asking.DuelRating));
        var rated = call.Player.RatedIn(week);
        return
        [
            .. World
                .Players.Select(player => (player.Guid, Rating: rated.RatingOf(player)))
                .Concat(accounts)
                .OrderByDescending(static one => one.Rating)
                .ThenBy(static one => one.Guid),
        ];
    }

    /// <summary>Everybody else who has a record at a difficulty, with the numbers of her charts.</summary>
    public ILookup<int, long> Records(StageDifficulty difficulty, Player asking) =>
        call
            .Store.All(
                $"SELECT guid, id FROM things WHERE kind = {KindOf<DuelRecord>()} AND id % {ChartRecord.OfSong} = {(int)difficulty} AND guid <> {asking.Guid}",
                static row => (Guid: row.GetInt32(0), Chart: row.GetInt64(1))
            )
            .ToLookup(static row => row.Guid, static row => row.Chart);

    /// <summary>All who take part in a week of rank play at a difficulty, the best first.</summary>
    /// <param name="days">Those who were invented have played so many of its songs.</param>
    public List<(int Guid, int Score)> Ranked(ContestWeek week, StageDifficulty difficulty, int days)
    {
        var songs = week.RankSongs(World).Take(days).Select(song => World.Chart(song.SongId, difficulty)).ToList();
        var accounts = call.Store.All(
            $"SELECT guid, json_extract(value, '$.Total') AS total FROM things WHERE kind = {KindOf<RankWeek>()} AND id = {week.Number} AND json_extract(value, '$.Difficulty') = {(int)difficulty} AND total > 0",
            static row => (Guid: row.GetInt32(0), Score: row.GetInt32(1))
        );
        return
        [
            .. World
                .Players.Where(player => player.RankDifficulty(week) == difficulty)
                .Select(player => (player.Guid, Score: songs.Sum(chart => player.ScoreOf(chart, week))))
                .Concat(accounts)
                .OrderByDescending(static one => one.Score)
                .ThenBy(static one => one.Guid),
        ];
    }

    Player Open(int guid) => guid == call.Player.Guid ? call.Player : new(call.Server, call.Store, guid);

    static string KindOf<T>()
        where T : IThing => T.Kind;
}
