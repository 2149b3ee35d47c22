using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Calculates the opening times of an event dungeon. Within a period of days, it opens on certain weekdays at the same
/// time.
/// </summary>
/// <param name="clientTimeStamp">
/// <see cref="ServerTimeHelper.GetTime"/> at the moment when the server's list was received.
/// </param>
public sealed class QuickDungeonCtx(QuickDungeon dungeon, DateTime clientTimeStamp)
{
    readonly CustomDayOfWeek openDays = new(dungeon.DayOfWeek);

    /// <summary>
    /// The difference between the time in the server's list and the local estimate of the server time.
    /// </summary>
    readonly TimeSpan serverTimeOffset = dungeon.ServerTimeStamp - clientTimeStamp;

    public QuickDungeon Dungeon => dungeon;

    /// <summary>
    /// Returns whether the opening times are valid. They must start and end on the same day, or end at midnight.
    /// </summary>
    public static bool IsValid(QuickDungeon dungeon) =>
        dungeon.CycleStartDate <= dungeon.CycleEndDate
        && IsValidTime(dungeon.StartTime)
        && IsValidTime(dungeon.EndTime)
        && dungeon.StartTime < dungeon.EndTime;

    /// <summary>Seconds until the event dungeon opens. 0 while it is open, or if it won't open again.</summary>
    public double OpenRemainingTime => Math.Max(0, (NextOpenTime - Now)?.TotalSeconds ?? 0);

    /// <summary>
    /// Seconds until the event dungeon closes, or 0 while it is closed. If it is open all day, consecutive days count
    /// as one opening.
    /// </summary>
    public double CloseRemainingTime
    {
        get
        {
            if (NextOpenTime is not { } start || start > Now)
                return 0;
            var end = start + Duration;
            bool isOpenAllDay = Duration == TimeSpan.FromDays(1);
            if (isOpenAllDay)
                for (int day = 1; day < 7 && end <= Dungeon.CycleEndDate && openDays.Contains(end); day++)
                    end += Duration;
            return (end - Now).TotalSeconds;
        }
    }

    /// <summary>Whether the event dungeon is closed and won't open again.</summary>
    public bool IsLocked => NextOpenTime == null;

    public bool IsOpen => CloseRemainingTime > 0;

    DateTime Now => ServerTimeHelper.GetTime() + serverTimeOffset;
    DateTime? NextOpenTime => CalcNextOpenTime(ServerTimeHelper.GetTime());
    TimeSpan Duration => ToTimeOfDay(Dungeon.EndTime) - ToTimeOfDay(Dungeon.StartTime);

    /// <summary>
    /// Returns the start of the current opening, or of the next one if the event dungeon is closed. Returns null if
    /// there is none.
    /// </summary>
    /// <param name="currentClientTime">The current result of <see cref="ServerTimeHelper.GetTime"/>.</param>
    public DateTime? CalcNextOpenTime(DateTime currentClientTime)
    {
        var now = currentClientTime + serverTimeOffset;
        if (now < Dungeon.CycleStartDate || now > Dungeon.CycleEndDate)
            return null;
        var start = now.Date + ToTimeOfDay(Dungeon.StartTime);
        if (openDays.Contains(now) && now < start + Duration)
            return start;
        for (int day = 1; day <= 7; day++)
        {
            var nextStart = start.AddDays(day);
            if (openDays.Contains(nextStart))
                return nextStart <= Dungeon.CycleEndDate ? nextStart : null;
        }
        return null;
    }

    /// <summary>
    /// Returns the start and the duration in seconds of all openings until a given time, including the current one.
    /// </summary>
    /// <param name="currentServerTime">
    /// The current time on the clock of <see cref="QuickDungeon.ServerTimeStamp"/>.
    /// </param>
    public IReadOnlyList<(DateTime Start, double Seconds)> GetAllTimeUntil(
        DateTime currentServerTime,
        DateTime untilTimeStamp
    )
    {
        List<(DateTime, double)> openings = [];
        if (currentServerTime > Dungeon.CycleEndDate)
            return openings;
        var start = currentServerTime.Date + ToTimeOfDay(Dungeon.StartTime);
        for (; start <= untilTimeStamp && start <= Dungeon.CycleEndDate; start = start.AddDays(1))
        {
            bool hasEnded = start + Duration <= currentServerTime;
            if (start >= Dungeon.CycleStartDate && openDays.Contains(start) && !hasEnded)
                openings.Add((start, Duration.TotalSeconds));
        }
        return openings;
    }

    static bool IsValidTime(int time) => time is >= 0 and <= 240000 && time / 100 % 100 < 60 && time % 100 < 60;

    /// <summary>Converts a number such as 123000, which stands for 12:30:00.</summary>
    static TimeSpan ToTimeOfDay(int time) => new(time / 10000 % 100, time / 100 % 100, time % 100);
}
