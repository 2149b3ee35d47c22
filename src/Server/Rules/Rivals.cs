using Velmora.Data;

namespace Velmora.Server;

/// <summary>Who stands against a player, and who attacks her while she is away.</summary>
sealed class Rivals(Call call, Player player)
{
    const int Count = 6;
    const int MostAccounts = 3;
    const int Reach = 14;
    const int MostAttacks = 10;

    static readonly TimeSpan attackEvery = TimeSpan.FromHours(6);

    readonly People people = new(call);
    readonly ContestWeek week = ContestWeek.At(player.Now);

    World World => call.Server.World;
    IGhostPVPMapper Tiers => World.Tables.GhostPVPManager;

    /// <summary>Each week begins with others.</summary>
    public Duelist OfThisWeek()
    {
        if (player.Duelist is { } known && known.Week == week.Number)
            return known;
        Duel.LoseOpen(call, player); // its rival goes
        var duelist = player.Duelist;
        (duelist.Week, duelist.Refreshes) = (week.Number, 0);
        Choose(duelist);
        return duelist;
    }

    /// <summary>False when the player can't pay for others.</summary>
    public bool Refresh()
    {
        Duel.LoseOpen(call, player); // its rival goes
        var duelist = OfThisWeek();
        int met = player.All<Rival>().Count(static rival => rival.PlayStatus);
        if (
            !Tiers.GetRivalsPrice(World.Tables.ConfigManager, met, duelist.Refreshes, out var currency, out int price)
            || !player.Pay(currency, price)
        )
            return false;
        duelist.Refreshes++;
        Choose(duelist);
        return true;
    }

    /// <summary>Those who were invented attack as long as the player has a record.</summary>
    public void Attack()
    {
        var duelist = player.Duelist;
        var records = player.All<DuelRecord>();
        if (records.Count == 0)
            return;
        if (duelist.AttackedUntil == default)
            duelist.AttackedUntil = records.Min(static record => record.Time);
        int due = (int)Math.Min(MostAttacks, (player.Now - duelist.AttackedUntil) / attackEvery);
        duelist.AttackedUntil = due == MostAttacks ? player.Now : duelist.AttackedUntil + due * attackEvery;
        player.Put(duelist);
        for (int i = 0; i < due; i++)
            Attack(Pick(records), Pick(Near(player.DuelRating)));
    }

    void Attack(DuelRecord record, InventedPlayer attacker)
    {
        var attack = new Attack
        {
            SongId = record.SongId,
            Difficulty = record.Difficulty,
            MatchScore = attacker.ScoreOf(World.Chart(record.SongId, record.Difficulty), week),
            MatchDeckInfo = people.DeckOf(attacker),
        };
        attack.WinStatus = attack.MatchScore < record.Score;
        attack.Take(people.FaceOf(attacker.Guid)!);
        var (rating, own) = Ratings.After(people.Rated(attack).MatchElo, player.DuelRating, !attack.WinStatus);
        player.Rate(own, hasPlayed: false);
        player.RateOther(attacker.Guid, rating);
        player.Suffer(attack);
    }

    /// <summary>People come before those who were invented, and new faces before known ones.</summary>
    void Choose(Duelist duelist)
    {
        var known = player.All<Rival>();
        foreach (var rival in known)
            player.Remove<Rival>(rival.Sequence);
        bool IsKnown(int guid) => known.Exists(rival => rival.MatchGuid == guid);

        int rating = player.DuelRating;
        var ratings = people.Duelists(week.Number).ToDictionary();
        var accounts = people
            .Records(duelist.Preferred, player)
            .OrderBy(one => IsKnown(one.Key))
            .ThenBy(one => Math.Abs(ratings.GetValueOrDefault(one.Key, rating) - rating))
            .Take(MostAccounts)
            .Select(one =>
                (people.Account(one.Key)!, Record: people.Account(one.Key)!.Find<DuelRecord>(Pick([.. one]))!)
            )
            .ToList();
        foreach (var (other, record) in accounts)
            Add(record.SongId, record.Score, record.Deck, other.Guid);

        var invented = Near(rating);
        Random.Shared.Shuffle(invented);
        var songs = World.ContestSongs.ToArray();
        Random.Shared.Shuffle(songs);
        foreach (var (i, other) in invented.OrderBy(one => IsKnown(one.Guid)).Take(Count - accounts.Count).Index())
        {
            int song = songs[i % songs.Length].SongId;
            Add(song, other.ScoreOf(World.Chart(song, duelist.Preferred), week), people.DeckOf(other), other.Guid);
        }
        player.Put(duelist);

        void Add(int song, int score, ShownDeck deck, int guid)
        {
            var rival = new Rival
            {
                Sequence = ++duelist.LastRival,
                SongId = song,
                Difficulty = duelist.Preferred,
                MatchScore = score,
                MatchDeckInfo = deck,
            };
            rival.Take(people.FaceOf(guid)!);
            player.Put(people.Rated(rival));
        }
    }

    InventedPlayer[] Near(int rating)
    {
        var rated = player.RatedIn(week.Number);
        return [.. World.Players.OrderBy(other => Math.Abs(rated.RatingOf(other) - rating)).Take(Reach)];
    }

    static T Pick<T>(IReadOnlyList<T> from) => from[Random.Shared.Next(from.Count)];
}

/// <summary>What a duel does to ratings.</summary>
static class Ratings
{
    const int Factor = 32;
    const int Scale = 400;

    /// <summary>
    /// What one player wins the other loses: the more, the less it was to be expected. Nobody falls below 0.
    /// </summary>
    public static (int Own, int Other) After(int own, int other, bool isWon)
    {
        double expected = 1 / (1 + Math.Pow(10, (double)(other - own) / Scale));
        int gain = (int)Math.Round(Factor * ((isWon ? 1 : 0) - expected));
        return (Math.Max(0, own + gain), Math.Max(0, other - gain));
    }
}
