using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// How an invented player behaves toward a new player: is a friend from the start, sends a friend request, or accepts
/// friend requests at once, after a minute, or never.
/// </summary>
public enum FirstMeeting
{
    Friend,
    Asks,
    AtOnce,
    Later,
    Never,
}

/// <summary>
/// An invented player, who appears in the chat, among friends and in contests. No real account has such an ID.
/// </summary>
public sealed class InventedPlayer
{
    /// <summary>The highest value of <see cref="Strength"/>. The lowest one is 1.</summary>
    public const int MaxStrength = 5;

    /// <summary>Time until <see cref="FirstMeeting.Later"/> accepts a friend request.</summary>
    static readonly TimeSpan acceptDelay = TimeSpan.FromMinutes(1);

    // csharpier-ignore-start
    [CsvColumn("number")] public int Guid { get; set; }
    [CsvColumn("name")] public string Name { get; set; } = "";
    [CsvColumn("level")] public int Level { get; set; }
    [CsvColumn("region")] public int Region { get; set; }

    /// <summary>Character ID of the star that represents the player.</summary>
    [CsvColumn("star")] public int Star { get; set; }

    /// <summary>
    /// Average rating in duels. <see cref="GetRatingChange"/> returns the difference to it on a certain day.
    /// </summary>
    [CsvColumn("rating")] public int Rating { get; set; }

    /// <summary>
    /// How far the player's stars have come, from 1 to <see cref="MaxStrength"/>. Determines their grades and levels,
    /// and thereby the player's scores.
    /// </summary>
    [CsvColumn("strength")] public int Strength { get; set; }

    // The character IDs of the stars in the deck, by the type of note that they play.
    [CsvColumn("tap")] public int Tap { get; set; }
    [CsvColumn("long")] public int Long { get; set; }
    [CsvColumn("slide")] public int Slide { get; set; }
    [CsvColumn("flick")] public int Flick { get; set; }

    /// <summary>Hour of the server's day at which the player comes online.</summary>
    [CsvColumn("comes")] public int Comes { get; set; }

    /// <summary>Hour of the server's day at which the player goes offline.</summary>
    [CsvColumn("goes")] public int Goes { get; set; }

    [CsvColumn("meeting")] public FirstMeeting Meeting { get; set; }
    [CsvColumn("greeting")] public string Greeting { get; set; } = "";
    [CsvColumn("first_answer")] public string FirstAnswer { get; set; } = "";
    [CsvColumn("second_answer")] public string SecondAnswer { get; set; } = "";
    // csharpier-ignore-end

    public int[] Deck => [Tap, Long, Slide, Flick];

    /// <summary>
    /// Returns the stars in the player's deck, in the order of <see cref="Deck"/>. Better players have stars with
    /// higher grades and levels.
    /// </summary>
    public IEnumerable<Star> CreateStars(GameData gameData) => Deck.Select(id => CreateStar(gameData, id));

    /// <summary>Returns the star that represents the player, with the same values as in the deck.</summary>
    public Star CreateRepresentativeStar(GameData gameData) => CreateStar(gameData, Star);

    Star CreateStar(GameData gameData, int id)
    {
        var characters = gameData.Tables.CharacterManager;
        var star = gameData.CreateStar(id);
        star.Grade = Math.Clamp(Strength + 1, star.Grade, characters.GetCharacterBase(id)!.MaxGrade);
        star.Level = Math.Max(1, characters.GetMaxLevel(star.Grade) * Strength / MaxStrength);
        star.SkillLevel = Strength;
        star.IsAwaken = star.Grade > StarGrowthCommands.MaxUnawakenedGrade;
        if (star.IsAwaken)
            star.CostumeId = GameData.AwakenedCostumeId;
        return star;
    }

    /// <summary>
    /// Returns the player's score for a chart, which stays the same for the whole week. It only depends on the stars in
    /// the deck and on chance, so players with equal stars can beat it at any difficulty.
    /// </summary>
    public int GetScore(GameData gameData, SongPatternBase chart, ContestWeek week)
    {
        if (chart.NoteCountBase is not { } counts)
            return 0;
        // In the order of the deck.
        int[] noteCounts = [counts.TapNoteCount, counts.LongNoteCount, counts.SlideNoteCount, counts.FlickNoteCount];
        int perfectScore = CreateStars(gameData)
            .Zip(noteCounts, (star, count) => gameData.GetNoteValue(star) * count)
            .Sum();
        // In a weak moment, anybody gets only half of the points.
        const int steps = 1000;
        long step = week.GetRandomNumber(Guid, chart.SongPatternId) % steps;
        return (int)(perfectScore * (steps + step) / (2 * steps));
    }

    /// <summary>
    /// Returns by how much the player's rating differs from <see cref="Rating"/> on a day, as if the player had won and
    /// lost a few duels against others in the two weeks before.
    /// </summary>
    public int GetRatingChange(DateTime day)
    {
        const int days = 14;
        const int maxChangePerDay = 12;
        return Enumerable.Range(0, days).Sum(daysAgo => GetChangeOfDay(day.AddDays(-daysAgo)));

        int GetChangeOfDay(DateTime past)
        {
            var week = ContestWeek.At(past);
            return (int)(week.GetRandomNumber(Guid, week.GetDay(past)) % (2 * maxChangePerDay + 1)) - maxChangePerDay;
        }
    }

    /// <summary>Returns the difficulty at which the player takes part in rank play in a week.</summary>
    public StageDifficulty GetRankDifficulty(ContestWeek week) =>
        ContestRules.Difficulties[(Guid + week.Number) % ContestRules.Difficulties.Count];

    /// <summary>The relation to players who have had no contact with this one yet.</summary>
    public Standing FirstStanding =>
        Meeting switch
        {
            FirstMeeting.Friend => Standing.Friend,
            FirstMeeting.Asks => Standing.RequestReceived,
            _ => Standing.None,
        };

    /// <summary>Whether the player is online.</summary>
    public bool IsOnline(DateTime now) => now.Hour >= Comes && now.Hour < Goes;

    /// <summary>
    /// Whether the player was already online today. Friends get their gifts when the player comes online.
    /// </summary>
    public bool WasOnlineToday(DateTime now) => now.Hour >= Comes;

    /// <summary>Returns when the player was last online.</summary>
    public DateTime GetLastSeen(DateTime now)
    {
        if (IsOnline(now))
            return now;
        var lastDay = WasOnlineToday(now) ? now.Date : now.Date.AddDays(-1);
        return lastDay.AddHours(Goes);
    }

    /// <summary>Whether the player has already accepted a friend request that was sent at a certain time.</summary>
    public bool HasAccepted(DateTime requested, DateTime now)
    {
        if (Meeting == FirstMeeting.Never)
            return false;
        var delay = Meeting == FirstMeeting.Later ? acceptDelay : TimeSpan.Zero;
        return now >= requested + delay;
    }
}
