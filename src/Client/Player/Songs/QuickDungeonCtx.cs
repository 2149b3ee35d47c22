using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// When a list of songs is open: for some hours on some days of the week, from its first day to its last.
/// </summary>
/// <param name="clientTimeStamp">When the list came.</param>
public sealed class QuickDungeonCtx(QuickDungeon dungeon, DateTime clientTimeStamp)
{
    readonly CustomDayOfWeek openDays = new(dungeon.DayOfWeek);

    /// <summary>How far the server's clock was ahead then.</summary>
    readonly TimeSpan serverTimeOffset = dungeon.ServerTimeStamp - clientTimeStamp;

    public QuickDungeon Dungeon => dungeon;

    /// <summary>Whether there can be such days and hours at all. Those of one day don't reach into the next.</summary>
    public static bool IsValid(QuickDungeon dungeon) =>
        dungeon.CycleStartDate <= dungeon.CycleEndDate
        && IsValidTime(dungeon.StartTime)
        && IsValidTime(dungeon.EndTime)
        && dungeon.StartTime < dungeon.EndTime;

    /// <summary>Seconds until it opens; 0 while it is open.</summary>
    public double OpenRemainingTime => Math.Max(0, (NextOpenTime - Now)?.TotalSeconds ?? 0);

    /// <summary>
    /// Seconds until it closes; 0 while it is closed. Hours that end at midnight go on where the next day's begin then.
    /// </summary>
    public double CloseRemainingTime
    {
        get
        {
            if (NextOpenTime is not { } start || start > Now)
                return 0;
            var end = start + Duration;
            for (
                int day = 1;
                day < 7 && end == start.AddDays(day) && end <= Dungeon.CycleEndDate && IsOpenOn(end);
                day++
            )
                end += Duration;
            return (end - Now).TotalSeconds;
        }
    }

    /// <summary>It won't open any more.</summary>
    public bool IsLocked => NextOpenTime == null;

    public bool IsOpen => CloseRemainingTime > 0;

    DateTime Now => ServerTimeHelper.GetTime() + serverTimeOffset;
    DateTime? NextOpenTime => CalcNextOpenTime(ServerTimeHelper.GetTime());
    TimeSpan Duration => ToTimeOfDay(Dungeon.EndTime) - ToTimeOfDay(Dungeon.StartTime);

    /// <summary>The hours that run now or come next, by the server's clock; null when there are none.</summary>
    public DateTime? CalcNextOpenTime(DateTime currentClientTime)
    {
        var now = currentClientTime + serverTimeOffset;
        if (now < Dungeon.CycleStartDate || now > Dungeon.CycleEndDate)
            return null;
        var start = now.Date + ToTimeOfDay(Dungeon.StartTime);
        if (IsOpenOn(now) && now < start + Duration)
            return start;
        for (var day = 1; day <= 7; day++)
            if (IsOpenOn(now.AddDays(day)))
                return start.AddDays(day) is var next && next <= Dungeon.CycleEndDate ? next : null;
        return null;
    }

    /// <summary>When it opens from now to some day, and for how many seconds.</summary>
    public IReadOnlyList<(DateTime Start, double Seconds)> GetAllTimeUntil(
        DateTime currentServerTime,
        DateTime untilTimeStamp
    )
    {
        List<(DateTime, double)> openings = [];
        if (currentServerTime > Dungeon.CycleEndDate)
            return openings;
        var end = currentServerTime.Date + ToTimeOfDay(Dungeon.EndTime);
        for (
            var start = currentServerTime.Date + ToTimeOfDay(Dungeon.StartTime);
            start <= untilTimeStamp && start <= Dungeon.CycleEndDate;
            start = start.AddDays(1)
        )
            if (
                start >= Dungeon.CycleStartDate
                && IsOpenOn(start)
                && (start >= currentServerTime || end > currentServerTime)
            )
                openings.Add((start, Duration.TotalSeconds));
        return openings;
    }

    bool IsOpenOn(DateTime day) => openDays[((int)day.DayOfWeek + 6) % 7];

    static bool IsValidTime(int time) => time is >= 0 and <= 240000 && time / 100 % 100 < 60 && time % 100 < 60;

    /// <summary>Of a number like 123000.</summary>
    static TimeSpan ToTimeOfDay(int time) => new(time / 10000 % 100, time / 100 % 100, time % 100);
}
