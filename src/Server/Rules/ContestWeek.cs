using System.Globalization;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// A week of duels and rank play, from Monday to Sunday by the server's clock. What is drawn for it stays the same all
/// week.
/// </summary>
public sealed record ContestWeek(DateTime Start)
{
    /// <summary>No song belongs to it: rank play is settled.</summary>
    public const int LastDay = 7;

    const int Rehearsals = 5;
    const int RankPurpose = 1;
    const int RehearsalPurpose = 2;

    static readonly TimeSpan duelTime = new(6, 22, 0, 0);

    public static ContestWeek At(DateTime time) => new(time.Date.AddDays(-(((int)time.DayOfWeek + 6) % 7)));

    public static ContestWeek Of(int number) => new(ISOWeek.ToDateTime(number / 100, number % 100, DayOfWeek.Monday));

    /// <summary>The year and the week in it; a later one is higher.</summary>
    public int Number { get; } = ISOWeek.GetYear(Start) * 100 + ISOWeek.GetWeekOfYear(Start);

    public ContestWeek Before => new(Start.AddDays(-LastDay));
    public DateTime End => Start.AddDays(LastDay);

    /// <summary>Then the duels close, until the next week begins.</summary>
    public DateTime DuelsEnd => Start + duelTime;

    /// <summary>1 for Monday.</summary>
    public int DayAt(DateTime time) => (time.Date - Start).Days + 1;

    /// <summary>A different one for each day but the last.</summary>
    public IReadOnlyList<SongBase> RankSongs(World world) => Songs(world, LastDay - 1, RankPurpose);

    public IReadOnlyList<SongBase> RehearsalSongs(World world) => Songs(world, Rehearsals, RehearsalPurpose);

    /// <summary>A number that looks like chance, but is the same for whoever asks in this week.</summary>
    public uint Draw(params ReadOnlySpan<int> about)
    {
        uint mixed = (uint)Number;
        foreach (int value in about)
        {
            mixed = (mixed ^ (uint)value) * 0x9e3779b1;
            mixed ^= mixed >> 15;
        }
        mixed *= 0x85ebca6b;
        return mixed ^ mixed >> 13;
    }

    IReadOnlyList<SongBase> Songs(World world, int count, int purpose) =>
        [.. world.ContestSongs.OrderBy(song => Draw(purpose, song.SongId)).Take(count)];
}
