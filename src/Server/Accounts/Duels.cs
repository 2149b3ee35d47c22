using Velmora.Data;

namespace Velmora.Server;

/// <summary>The player's state in duels.</summary>
public sealed class Duelist : IAccountRecord
{
    static string IAccountRecord.Kind => "duelist";
    long IAccountRecord.Id => 0;

    /// <summary>The difficulty at which the player wants to duel.</summary>
    public StageDifficulty Preferred { get; set; } = StageDifficulty.SD_NORMAL;

    /// <summary>The week for which the current rivals were chosen.</summary>
    public int Week { get; set; }

    /// <summary>How often the player has replaced the rivals in this week.</summary>
    public int Refreshes { get; set; }

    /// <summary>Number of the newest rival. Numbers are never reused.</summary>
    public int LastRival { get; set; }

    /// <summary>Number of the newest attack. Numbers are never reused.</summary>
    public int LastAttack { get; set; }

    /// <summary>
    /// Number of the rival or attack in the duel that the player has started but not finished; 0 for none.
    /// </summary>
    public int OpenDuel { get; set; }

    /// <summary>Whether the open duel is the revenge for an attack.</summary>
    public bool IsOpenRevenge { get; set; }

    /// <summary>Time until which the attacks by invented players were already added.</summary>
    public DateTime AttackedUntil { get; set; }
}

/// <summary>
/// The player's rating in a week in which it changed. It stays valid until the next week with such a record.
/// </summary>
public sealed class RatedWeek : IAccountRecord
{
    static string IAccountRecord.Kind => "rated week";
    long IAccountRecord.Id => Week;

    public int Week { get; set; }
    public int Rating { get; set; }

    /// <summary>Whether the player has fought a duel in this week, and was not only attacked.</summary>
    public bool HasPlayed { get; set; }
    public bool IsRewarded { get; set; }

    /// <summary>
    /// The average ratings of invented players after duels with this player, by account ID. They start again each week,
    /// so that no invented player stays weak forever.
    /// </summary>
    public Dictionary<int, int> Others { get; set; } = [];

    /// <summary>Returns the rating of an invented player, at the end of the week if it is over.</summary>
    public int GetRating(InventedPlayer other, DateTime now) =>
        Others.GetValueOrDefault(other.Guid, other.Rating) + GetRatingChange(other, now);

    /// <summary>Sets the current rating of an invented player after a duel with this player.</summary>
    public void SetRating(InventedPlayer other, int rating, DateTime now) =>
        Others[other.Guid] = rating - GetRatingChange(other, now);

    int GetRatingChange(InventedPlayer other, DateTime now)
    {
        var lastDay = ContestWeek.FromNumber(Week).End.AddDays(-1);
        return other.GetRatingChange(now < lastDay ? now.Date : lastDay);
    }
}

/// <summary>The player's best play of a chart, which others compete against in duels.</summary>
public sealed class DuelRecord : IAccountRecord
{
    /// <summary>Longer logs are discarded. The game then estimates how the score grew.</summary>
    const int MaxLogLength = 4096;

    static string IAccountRecord.Kind => "duel record";
    long IAccountRecord.Id => ChartRecord.GetId(SongId, Difficulty);

    public int SongId { get; set; }
    public StageDifficulty Difficulty { get; set; }
    public int Score { get; set; }
    public DeckInfoResponse Deck { get; set; } = new();

    /// <summary>How the score grew during the play, in a format of the game.</summary>
    public string Log
    {
        get;
        set => field = value.Length <= MaxLogLength ? value : "";
    } = "";
    public DateTime Time { get; set; }
}

/// <summary>A player whose record the owner of this one can compete against in the current week.</summary>
public sealed class Rival : PvpMatchInfo, IAccountRecord
{
    static string IAccountRecord.Kind => "rival";
    long IAccountRecord.Id => Sequence;
}

/// <summary>A duel that another player has fought against a record of this player, who may take revenge once.</summary>
public sealed class Attack : PvpDefenseInfo, IAccountRecord
{
    /// <summary>Number of attacks to keep.</summary>
    public const int MaxCount = 20;

    static string IAccountRecord.Kind => "attack";
    long IAccountRecord.Id => PvpDefenseSequence;
}

/// <summary>The songs of a week that the player has rehearsed.</summary>
public sealed class Rehearsal : IAccountRecord
{
    static string IAccountRecord.Kind => "rehearsal";
    long IAccountRecord.Id => 0;

    public int Week { get; set; }

    /// <summary>The rehearsed songs, by their position in the week's list, from 1.</summary>
    public Dictionary<int, Song> Songs { get; set; } = [];

    public sealed record Song(StageDifficulty Difficulty, int Score);
}

// Duels: the player's rating and records, and attacks by others.
partial class Player
{
    const int InitialRating = 1000;

    public Duelist Duelist => Find<Duelist>(0) ?? new();
    public int DuelRating =>
        GetAll<RatedWeek>().FindLast(week => week.Week <= ContestWeek.At(Now).Number)?.Rating ?? InitialRating;

    /// <summary>Returns the player's rating in a week. Without a record for it, the current rating is used.</summary>
    public RatedWeek GetRatedWeek(int week) => Find<RatedWeek>(week) ?? new() { Week = week, Rating = DuelRating };

    /// <summary>Saves the player's new rating for the current week.</summary>
    /// <param name="hasPlayed">Whether the player has fought the duel, and therefore takes part in the week.</param>
    public void SetDuelRating(int rating, bool hasPlayed)
    {
        var week = GetRatedWeek(ContestWeek.At(Now).Number);
        week.Rating = rating;
        week.HasPlayed |= hasPlayed;
        Put(week);
    }

    /// <summary>Saves the new rating of an invented player. It only applies to duels with this player.</summary>
    public void SetOpponentRating(InventedPlayer opponent, int rating)
    {
        var week = GetRatedWeek(ContestWeek.At(Now).Number);
        week.SetRating(opponent, rating, Now);
        Put(week);
    }

    /// <summary>
    /// Saves a play for duels with others if it is the player's best one of the chart. A play without points is never
    /// saved.
    /// </summary>
    public void SaveDuelRecord(SongPatternBase chart, Outcome outcome, IEnumerable<Star?> stars, string log)
    {
        int bestScore = Find<DuelRecord>(ChartRecord.GetId(chart.SongId, chart.Difficulty))?.Score ?? 0;
        if (outcome.Tally.Score <= bestScore)
            return;
        Put(
            new DuelRecord
            {
                SongId = chart.SongId,
                Difficulty = chart.Difficulty,
                Score = outcome.Tally.Score,
                Deck = ShownDeck.Create(stars, outcome.Leader),
                Log = log,
                Time = Now,
            }
        );
    }

    /// <summary>
    /// Adds an attack on this player. Only the newest attacks are kept, and the one for which the player is taking
    /// revenge.
    /// </summary>
    public void ReceiveAttack(Attack attack)
    {
        var duelist = Duelist;
        attack.PvpDefenseSequence = ++duelist.LastAttack;
        Put(duelist);
        Put(attack);
        int avenged = duelist.IsOpenRevenge ? duelist.OpenDuel : 0;
        foreach (var old in GetAll<Attack>().SkipLast(Attack.MaxCount).Where(old => old.PvpDefenseSequence != avenged))
            Remove<Attack>(old.PvpDefenseSequence);
    }

    /// <summary>Takes duel stamina from the player. Returns false if there is too little.</summary>
    public bool PayDuelStamina(int cost)
    {
        var stamina = GetRechargedAccount().PvpStamina;
        if (stamina.Value < cost)
            return false;
        stamina.Value -= cost;
        Report(QuestEvents.CurrencySpent(AssetType.PvpStamina, cost));
        return true;
    }
}
