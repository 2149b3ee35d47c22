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

    const int RehearsalCount = 5;
    const int RankPurpose = 1;
    const int RehearsalPurpose = 2;

    static readonly TimeSpan duelDuration = new(6, 22, 0, 0);

    public static ContestWeek At(DateTime time) => new(time.Date.AddDays(-(((int)time.DayOfWeek + 6) % 7)));

    public static ContestWeek FromNumber(int number) =>
        new(ISOWeek.ToDateTime(number / 100, number % 100, DayOfWeek.Monday));

    /// <summary>The year and the week in it; a later one is higher.</summary>
    public int Number { get; } = ISOWeek.GetYear(Start) * 100 + ISOWeek.GetWeekOfYear(Start);

    public ContestWeek Previous => new(Start.AddDays(-LastDay));
    public DateTime End => Start.AddDays(LastDay);

    /// <summary>Then the duels close, until the next week begins.</summary>
    public DateTime DuelsEnd => Start + duelDuration;

    /// <summary>1 for Monday.</summary>
    public int GetDay(DateTime time) => (time.Date - Start).Days + 1;

    /// <summary>A different one for each day but the last.</summary>
    public IReadOnlyList<SongBase> GetRankSongs(GameData gameData) => ChooseSongs(gameData, LastDay - 1, RankPurpose);

    public IReadOnlyList<SongBase> GetRehearsalSongs(GameData gameData) =>
        ChooseSongs(gameData, RehearsalCount, RehearsalPurpose);

    /// <summary>A number that looks like chance, but is the same for whoever asks in this week.</summary>
    public uint GetRandomNumber(params ReadOnlySpan<int> values)
    {
        uint hash = (uint)Number;
        foreach (int value in values)
        {
            hash = (hash ^ (uint)value) * 0x9e3779b1;
            hash ^= hash >> 15;
        }
        hash *= 0x85ebca6b;
        return hash ^ hash >> 13;
    }

    IReadOnlyList<SongBase> ChooseSongs(GameData gameData, int count, int purpose) =>
        [.. gameData.ContestSongs.OrderBy(song => GetRandomNumber(purpose, song.SongId)).Take(count)];
}
