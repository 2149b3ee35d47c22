using System.Globalization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// A week of duels and rank play, from Monday to Sunday on the server's clock. Its songs and all other random choices
/// stay the same for the whole week.
/// </summary>
public sealed record ContestWeek(DateTime Start)
{
    /// <summary>Sunday, on which rank play is closed. All other days have a song.</summary>
    public const int LastDay = 7;

    const int DaysPerWeek = 7;
    const int RehearsalCount = 5;

    // Different values, so that rank play and rehearsals have different songs.
    const int RankPurpose = 1;
    const int RehearsalPurpose = 2;

    /// <summary>Duels are open from Monday at midnight until Sunday at 22:00.</summary>
    static readonly TimeSpan duelDuration = new(6, 22, 0, 0);

    public static ContestWeek At(DateTime time) => new(CustomDayOfWeek.GetMonday(time));

    public static ContestWeek FromNumber(int number) =>
        new(ISOWeek.ToDateTime(number / 100, number % 100, DayOfWeek.Monday));

    /// <summary>The year and the number of the week, such as 202653. Later weeks have higher numbers.</summary>
    public int Number { get; } = ISOWeek.GetYear(Start) * 100 + ISOWeek.GetWeekOfYear(Start);

    public ContestWeek Previous => new(Start.AddDays(-DaysPerWeek));
    public DateTime End => Start.AddDays(DaysPerWeek);

    /// <summary>When the duels close. They open again with the next week.</summary>
    public DateTime DuelsEnd => Start + duelDuration;

    /// <summary>Returns the number of the day in the week, 1 for Monday.</summary>
    public int GetDay(DateTime time) => (time.Date - Start).Days + 1;

    /// <summary>Returns the songs of rank play, one for each day except Sunday.</summary>
    public IReadOnlyList<SongBase> GetRankSongs(GameData gameData) => ChooseSongs(gameData, LastDay - 1, RankPurpose);

    /// <summary>Returns the songs that players can rehearse in this week.</summary>
    public IReadOnlyList<SongBase> GetRehearsalSongs(GameData gameData) =>
        ChooseSongs(gameData, RehearsalCount, RehearsalPurpose);

    /// <summary>Returns a pseudorandom number that depends only on the week and the given values.</summary>
    public uint GetRandomNumber(params ReadOnlySpan<int> values)
    {
        // The factors and shifts spread each change of a value over all bits of the result.
        uint hash = (uint)Number;
        foreach (int value in values)
        {
            hash = (hash ^ (uint)value) * 0x9e3779b1;
            hash ^= hash >> 15;
        }
        hash *= 0x85ebca6b;
        return hash ^ (hash >> 13);
    }

    IReadOnlyList<SongBase> ChooseSongs(GameData gameData, int count, int purpose) =>
        [.. gameData.ContestSongs.OrderBy(song => GetRandomNumber(purpose, song.SongId)).Take(count)];
}
