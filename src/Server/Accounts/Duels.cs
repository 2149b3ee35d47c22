using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>What the player is in duels.</summary>
public sealed class Duelist : IAccountRecord
{
    static string IAccountRecord.Kind => "duelist";
    long IAccountRecord.Id => 0;

    /// <summary>At which she wants her rivals.</summary>
    public StageDifficulty Preferred { get; set; } = StageDifficulty.SD_NORMAL;

    /// <summary>For which her rivals were chosen, and how often she has asked for others since.</summary>
    public int Week { get; set; }
    public int Refreshes { get; set; }

    /// <summary>The numbers of the newest rival and the newest attack. They aren't given again.</summary>
    public int LastRival { get; set; }
    public int LastAttack { get; set; }

    /// <summary>The duel that has begun, until its result is told; 0 without one.</summary>
    public int OpenDuel { get; set; }
    public bool IsOpenRevenge { get; set; }

    /// <summary>Until then those who were invented have attacked her.</summary>
    public DateTime AttackedUntil { get; set; }
}

/// <summary>The player's rating in a week in which it changed. The newest one holds.</summary>
public sealed class RatedWeek : IAccountRecord
{
    static string IAccountRecord.Kind => "rated week";
    long IAccountRecord.Id => Week;

    public int Week { get; set; }
    public int Rating { get; set; }

    /// <summary>She took part herself.</summary>
    public bool HasPlayed { get; set; }
    public bool IsRewarded { get; set; }

    /// <summary>
    /// What duels with the player have made of those who were invented. They begin each week anew, so that none of them
    /// sinks for good.
    /// </summary>
    public Dictionary<int, int> Others { get; set; } = [];

    public int GetRating(InventedPlayer other) => Others.GetValueOrDefault(other.Guid, other.Rating);
}

/// <summary>The best play of a chart with which the player meets others.</summary>
public sealed class DuelRecord : IAccountRecord
{
    /// <summary>Longer ones aren't kept; then the game estimates how the score grew.</summary>
    const int MaxLogLength = 4096;

    static string IAccountRecord.Kind => "duel record";
    long IAccountRecord.Id => ChartRecord.GetId(SongId, Difficulty);

    public int SongId { get; set; }
    public StageDifficulty Difficulty { get; set; }
    public int Score { get; set; }
    public ShownDeck Deck { get; set; } = new();
    public string Log
    {
        get;
        set => field = value.Length <= MaxLogLength ? value : "";
    } = "";
    public DateTime Time { get; set; }
}

/// <summary>Another player in a duel, with what she scored.</summary>
[SnakeCase]
public abstract class Opponent
{
    public int SongId { get; set; }
    public StageDifficulty Difficulty { get; set; }
    public int MatchGuid { get; set; }
    public int MatchElo { get; set; }
    public int MatchRankingGrade { get; set; }
    public int MatchScore { get; set; }
    public ShownDeck? MatchDeckInfo { get; set; }

    /// <summary>The player has won, or her record has.</summary>
    public bool WinStatus { get; set; }
    public int PlayCount { get; set; }
    public int CharacterId { get; set; }
    public int CostumeId { get; set; } = 1;

    [YesNo]
    public bool IsAwakening { get; set; }
    public string Nickname { get; set; } = "";
    public int Level { get; set; }

    /// <summary>Puts somebody into her place, as she shows herself now.</summary>
    public void SetPlayer(ContestProfile profile) =>
        (MatchGuid, Nickname, Level, CharacterId, CostumeId, IsAwakening) = (
            profile.Guid,
            profile.Nickname,
            profile.Level,
            profile.CharacterId,
            profile.CostumeId,
            profile.IsAwakening
        );
}

/// <summary>A rival of the week.</summary>
[SnakeCase]
public sealed class Rival : Opponent, IAccountRecord
{
    static string IAccountRecord.Kind => "rival";
    long IAccountRecord.Id => Sequence;

    public int Sequence { get; set; }

    /// <summary>The player has met her.</summary>
    public bool PlayStatus { get; set; }
}

/// <summary>Somebody has played against a record of the player, who may take revenge once.</summary>
[SnakeCase]
public sealed class Attack : Opponent, IAccountRecord
{
    public const int MaxCount = 20;

    static string IAccountRecord.Kind => "attack";
    long IAccountRecord.Id => PvpDefenseSequence;

    public int PvpDefenseSequence { get; set; }
    public bool RevengeStatus { get; set; }
    public bool RevengeWin { get; set; }
}

/// <summary>The songs of a week that the player has rehearsed.</summary>
public sealed class Rehearsal : IAccountRecord
{
    static string IAccountRecord.Kind => "rehearsal";
    long IAccountRecord.Id => 0;

    public int Week { get; set; }

    /// <summary>By the number of the song within the week.</summary>
    public Dictionary<int, Song> Songs { get; set; } = [];

    public sealed record Song(StageDifficulty Difficulty, int Score);
}

// What duels change in an account.
partial class Player
{
    const int InitialRating = 1000;

    public Duelist Duelist => Find<Duelist>(0) ?? new();
    public int DuelRating =>
        GetAll<RatedWeek>().FindLast(week => week.Week <= ContestWeek.At(Now).Number)?.Rating ?? InitialRating;

    public RatedWeek GetRatedWeek(int week) => Find<RatedWeek>(week) ?? new() { Week = week, Rating = DuelRating };

    /// <param name="hasPlayed">She did it herself, and takes part in the week.</param>
    public void SetDuelRating(int rating, bool hasPlayed)
    {
        var week = GetRatedWeek(ContestWeek.At(Now).Number);
        (week.Rating, week.HasPlayed) = (rating, week.HasPlayed || hasPlayed);
        Put(week);
    }

    /// <summary>Keeps the rating of somebody who has no account.</summary>
    public void SetOpponentRating(int other, int rating)
    {
        var week = GetRatedWeek(ContestWeek.At(Now).Number);
        week.Others[other] = rating;
        Put(week);
    }

    /// <summary>
    /// Others may meet this play from now on, if it is the best of its chart. One without points is no rival.
    /// </summary>
    public void SaveDuelRecord(SongPatternBase chart, Outcome outcome, IEnumerable<Star?> stars, string log)
    {
        if (outcome.Tally.Score <= (Find<DuelRecord>(ChartRecord.GetId(chart.SongId, chart.Difficulty))?.Score ?? 0))
            return;
        Put(
            new DuelRecord
            {
                SongId = chart.SongId,
                Difficulty = chart.Difficulty,
                Score = outcome.Tally.Score,
                Deck = new(stars, outcome.Leader),
                Log = log,
                Time = Now,
            }
        );
    }

    /// <summary>Only the newest stay, and the one for which she is taking revenge.</summary>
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

    /// <summary>False when the player has too little of it.</summary>
    public bool PayDuelStamina(int cost)
    {
        var stamina = GetRefilledAccount().PvpStamina;
        if (stamina.Value < cost)
            return false;
        stamina.Value -= cost;
        Report(QuestEvents.CurrencySpent(AssetType.PvpStamina, cost));
        return true;
    }
}
