using Velmora.Data;

namespace Velmora.Server;

/// <summary>Chooses a player's rivals for duels, and the invented players who attack the player's records.</summary>
sealed class Rivals(Call call, Player player)
{
    const int RivalCount = 4;
    const int MaxRealPlayers = 3;

    /// <summary>Number of invented players to choose from, those with the most similar ratings.</summary>
    const int CandidateCount = 14;

    /// <summary>
    /// Maximum number of attacks that are added at once. After a long absence, the others are left out.
    /// </summary>
    const int MaxAttacks = 10;

    /// <summary>Time between two attacks by invented players.</summary>
    static readonly TimeSpan attackInterval = TimeSpan.FromHours(6);

    readonly ContestPlayers players = new(call);
    readonly ContestWeek week = ContestWeek.At(player.Now);

    GameData GameData => call.Server.GameData;
    IGhostPVPMapper Tiers => GameData.Tables.GhostPVPManager;

    /// <summary>Returns the player's state in duels. If a new week has begun, new rivals are chosen first.</summary>
    public Duelist GetDuelist()
    {
        var duelist = player.Duelist;
        if (duelist.Week == week.Number)
            return duelist;
        // The rival of an open duel is about to be replaced.
        Duel.LoseOpenDuel(call, player);
        duelist = player.Duelist;
        duelist.Week = week.Number;
        duelist.Refreshes = 0;
        ChooseRivals(duelist);
        return duelist;
    }

    /// <summary>Replaces the player's rivals. Returns false if the player can't pay for it.</summary>
    public bool Refresh()
    {
        // The rival of an open duel is about to be replaced.
        Duel.LoseOpenDuel(call, player);
        var duelist = GetDuelist();
        int playedRivals = player.GetAll<Rival>().Count(static rival => rival.PlayStatus);
        var config = GameData.Tables.ConfigManager;
        bool canRefresh = Tiers.GetRivalRefreshCost(
            config,
            playedRivals,
            duelist.Refreshes,
            out var currency,
            out int price
        );
        if (!canRefresh || !player.Pay(currency, price))
            return false;
        duelist.Refreshes++;
        ChooseRivals(duelist);
        return true;
    }

    /// <summary>
    /// Adds the attacks by invented players that have become due. Nobody attacks a player without a record.
    /// </summary>
    public void AddAttacks()
    {
        var duelist = player.Duelist;
        var records = player.GetAll<DuelRecord>();
        if (records.Count == 0)
            return;
        if (duelist.AttackedUntil == default)
            duelist.AttackedUntil = records.Min(static record => record.Time);
        int due = (int)Math.Min(MaxAttacks, (player.Now - duelist.AttackedUntil) / attackInterval);
        duelist.AttackedUntil = due == MaxAttacks ? player.Now : duelist.AttackedUntil + due * attackInterval;
        player.Put(duelist);
        for (int i = 0; i < due; i++)
            AddAttack(ChooseRandom(records), ChooseRandom(FindClosest(player.DuelRating)));
    }

    void AddAttack(DuelRecord record, InventedPlayer attacker)
    {
        var attack = new Attack
        {
            SongId = record.SongId,
            Difficulty = record.Difficulty,
            OpponentScore = attacker.GetScore(GameData, GameData.GetChart(record.SongId, record.Difficulty), week),
            OpponentDeckInfo = players.CreateDeck(attacker),
        };
        attack.WinStatus = attack.OpponentScore < record.Score;
        players.FindProfile(attacker.Guid)!.CopyTo(attack);
        var (attackerRating, playerRating) = DuelRatings.GetNewRatings(
            players.UpdateRating(attack).OpponentElo,
            player.DuelRating,
            isWon: !attack.WinStatus
        );
        player.SetDuelRating(playerRating, hasPlayed: false);
        player.SetOpponentRating(attacker, attackerRating);
        player.ReceiveAttack(attack);
    }

    /// <summary>
    /// Replaces the rivals. Real players are preferred over invented ones, and new rivals over previous ones.
    /// </summary>
    void ChooseRivals(Duelist duelist)
    {
        var previousRivals = player.GetAll<Rival>();
        foreach (var rival in previousRivals)
            player.Remove<Rival>(rival.Sequence);

        int rating = player.DuelRating;
        var ratings = players.GetDuelRanking(week.Number).ToDictionary();
        var accounts = players
            .GetDuelRecordIds(duelist.Preferred, player)
            .OrderBy(recordIds => WasRival(recordIds.Key))
            .ThenBy(recordIds => Math.Abs(ratings.GetValueOrDefault(recordIds.Key, rating) - rating))
            .Take(MaxRealPlayers)
            .ToList();
        foreach (var recordIds in accounts)
        {
            var record = players.FindAccount(recordIds.Key)!.Find<DuelRecord>(ChooseRandom([.. recordIds]))!;
            Add(record.SongId, record.Score, record.Deck, recordIds.Key);
        }

        var invented = FindClosest(rating);
        Random.Shared.Shuffle(invented);
        var songs = GameData.ContestSongs.ToArray();
        Random.Shared.Shuffle(songs);
        var others = invented.OrderBy(other => WasRival(other.Guid)).Take(RivalCount - accounts.Count);
        foreach (var (index, other) in others.Index())
        {
            int songId = songs[index % songs.Length].SongId;
            int score = other.GetScore(GameData, GameData.GetChart(songId, duelist.Preferred), week);
            Add(songId, score, players.CreateDeck(other), other.Guid);
        }
        player.Put(duelist);

        bool WasRival(int guid) => previousRivals.Exists(rival => rival.OpponentGuid == guid);

        void Add(int songId, int score, DeckInfoResponse deck, int guid)
        {
            var rival = new Rival
            {
                Sequence = ++duelist.LastRival,
                SongId = songId,
                Difficulty = duelist.Preferred,
                OpponentScore = score,
                OpponentDeckInfo = deck,
            };
            players.FindProfile(guid)!.CopyTo(rival);
            player.Put(players.UpdateRating(rival));
        }
    }

    /// <summary>Returns the invented players whose ratings are closest to the given one.</summary>
    InventedPlayer[] FindClosest(int rating)
    {
        var rated = player.GetRatedWeek(week.Number);
        return
        [
            .. GameData
                .InventedPlayers.OrderBy(other => Math.Abs(rated.GetRating(other, player.Now) - rating))
                .Take(CandidateCount),
        ];
    }

    static T ChooseRandom<T>(IReadOnlyList<T> from) => from[Random.Shared.Next(from.Count)];
}

/// <summary>Calculates how duels change the players' ratings.</summary>
static class DuelRatings
{
    const int MaxGain = 32;

    /// <summary>
    /// Difference between the ratings at which the better player wins ten times as often as the other.
    /// </summary>
    const int Scale = 400;

    /// <summary>
    /// Returns both ratings after a duel. One player gains what the other loses, which is more for a less likely
    /// result. Ratings never fall below 0.
    /// </summary>
    public static (int Own, int Other) GetNewRatings(int own, int other, bool isWon)
    {
        double expected = 1 / (1 + Math.Pow(10, (double)(other - own) / Scale));
        int gain = (int)Math.Round(MaxGain * ((isWon ? 1 : 0) - expected));
        return (Math.Max(0, own + gain), Math.Max(0, other - gain));
    }
}
