using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// How a player appears to others in contests. The star's values are those of the player's representative star.
/// </summary>
public sealed record ContestProfile(
    int Guid,
    string Nickname,
    int Level,
    int CharacterId,
    int CostumeId,
    int Grade,
    bool IsAwaken
)
{
    /// <summary>Sets the name, the level and the star of an opponent to those of this player.</summary>
    public void CopyTo(PvpOpponent opponent)
    {
        opponent.OpponentGuid = Guid;
        opponent.Nickname = Nickname;
        opponent.Level = Level;
        opponent.CharacterId = CharacterId;
        opponent.CostumeId = CostumeId;
        opponent.IsAwaken = IsAwaken;
    }
}

/// <summary>Finds the players for contests: other accounts and invented players.</summary>
sealed class ContestPlayers(Call call)
{
    GameData GameData => call.Server.GameData;

    /// <summary>Returns the invented player with an account ID, or null.</summary>
    public InventedPlayer? FindInventedPlayer(int guid) => GameData.FindInventedPlayer(guid);

    /// <summary>
    /// Returns the account of a real player. Returns null for an invented player and for a deleted account.
    /// </summary>
    public Player? FindAccount(int guid)
    {
        var player = guid == call.Player.Guid ? call.Player : new(call.Server, call.Store, guid);
        return player.Has<Account>(0) ? player : null;
    }

    /// <summary>Returns how a player appears to others, or null if there is no such player.</summary>
    public ContestProfile? FindProfile(int guid)
    {
        if (FindInventedPlayer(guid) is { } invented)
            return CreateProfile(guid, invented.Name, invented.Level, invented.CreateRepresentativeStar(GameData));
        if (FindAccount(guid) is not { } player)
            return null;
        var star = player.Find<Star>(player.Account.RepresentativeStar);
        return CreateProfile(guid, player.Identity.Nickname, player.Account.Level, star);
    }

    static ContestProfile CreateProfile(int guid, string nickname, int level, Star? star) =>
        new(
            guid,
            nickname,
            level,
            star?.CharacterId ?? 0,
            star?.CostumeId ?? Star.DefaultCostumeId,
            star?.Grade ?? 0,
            star?.IsAwaken ?? false
        );

    /// <summary>Creates the deck of an invented player.</summary>
    public DeckInfoResponse CreateDeck(InventedPlayer player) =>
        ShownDeck.Create(player.CreateStars(GameData), Math.Max(0, Array.IndexOf(player.Deck, player.Star)) + 1);

    /// <summary>
    /// Updates the rating of an opponent, and returns the opponent. The rating stays unchanged if the account was
    /// deleted.
    /// </summary>
    public T UpdateRating<T>(T opponent)
        where T : PvpOpponent
    {
        var rating = FindInventedPlayer(opponent.OpponentGuid) is { } invented
            ? call.Player.GetRatedWeek(ContestWeek.At(call.Player.Now).Number).GetRating(invented, call.Player.Now)
            : FindAccount(opponent.OpponentGuid)?.DuelRating;
        if (rating is { } current)
        {
            opponent.OpponentElo = current;
            opponent.OpponentRankingGrade = GameData.Tables.GhostPVPManager.GetTier(current);
        }
        return opponent;
    }

    /// <summary>
    /// Returns all players who take part in duels, with their ratings at the end of a week, best first.
    /// </summary>
    /// <param name="includedPlayer">A player to include even without any duel so far.</param>
    public List<(int Guid, int Rating)> GetDuelRanking(int week, Player? includedPlayer = null)
    {
        // With max(), SQLite takes the other columns from the row with the maximum.
        var accounts = call.Store.Query(
            $"""
            SELECT guid, json_extract(value, '$.Rating'), max(id) FROM things
            WHERE kind = {IAccountRecord.GetKind<RatedWeek>()} AND id <= {week} GROUP BY guid
            """,
            static row => (Guid: row.GetInt32(0), Rating: row.GetInt32(1))
        );
        if (includedPlayer != null && !accounts.Exists(other => other.Guid == includedPlayer.Guid))
            accounts.Add((includedPlayer.Guid, includedPlayer.DuelRating));
        var rated = call.Player.GetRatedWeek(week);
        return
        [
            .. GameData
                .InventedPlayers.Select(player => (player.Guid, Rating: rated.GetRating(player, call.Player.Now)))
                .Concat(accounts)
                .OrderByDescending(static duelist => duelist.Rating)
                .ThenBy(static duelist => duelist.Guid),
        ];
    }

    /// <summary>Returns the record IDs of other players' duel records at a difficulty, by account ID.</summary>
    public ILookup<int, long> GetDuelRecordIds(StageDifficulty difficulty, Player player) =>
        call
            .Store.Query(
                $"""
                SELECT guid, id FROM things WHERE kind = {IAccountRecord.GetKind<DuelRecord>()}
                AND id % {ChartRecord.IdsPerSong} = {(int)difficulty} AND guid <> {player.Guid}
                """,
                static row => (Guid: row.GetInt32(0), RecordId: row.GetInt64(1))
            )
            .ToLookup(static row => row.Guid, static row => row.RecordId);

    /// <summary>
    /// Returns the players in a week of rank play at a difficulty with their total scores, best first.
    /// </summary>
    /// <param name="days">Number of songs that the invented players have already played in this week.</param>
    public List<(int Guid, int Score)> GetRankPlayRanking(ContestWeek week, StageDifficulty difficulty, int days)
    {
        var charts = week.GetRankSongs(GameData)
            .Take(days)
            .Select(song => GameData.GetChart(song.SongId, difficulty))
            .ToList();
        var accounts = call.Store.Query(
            $"""
            SELECT guid, json_extract(value, '$.Total') AS total FROM things
            WHERE kind = {IAccountRecord.GetKind<RankWeek>()} AND id = {week.Number}
            AND json_extract(value, '$.Difficulty') = {(int)difficulty} AND total > 0
            """,
            static row => (Guid: row.GetInt32(0), Score: row.GetInt32(1))
        );
        return
        [
            .. GameData
                .InventedPlayers.Where(player => player.GetRankDifficulty(week) == difficulty)
                .Select(player => (player.Guid, Score: charts.Sum(chart => player.GetScore(GameData, chart, week))))
                .Concat(accounts)
                .OrderByDescending(static entry => entry.Score)
                .ThenBy(static entry => entry.Guid),
        ];
    }
}
