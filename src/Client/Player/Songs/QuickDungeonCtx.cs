using Orrik.Foundation;

namespace Velmora;

/// <summary>When a list of songs is open: for some hours on some days of the week, from its first day to its last.</summary>
public sealed class QuickDungeonCtx
{
    readonly DefaultTimer openRemainTimer = new(), closeRemainTimer = new();
    readonly CustomDayOfWeek openDays;

    /// <summary>How far the server's clock was ahead when the list came.</summary>
    readonly TimeSpan serverAhead;

    public QuickDungeonCtx(QuickDungeon dungeon, DateTime clientTimeStamp)
    {
        (Dungeon, openDays, serverAhead) = (dungeon, new(dungeon.DayOfWeek), dungeon.ServerTimeStamp - clientTimeStamp);
        double open = 0, close = 0;
        if (CalcNextOpenTime(clientTimeStamp) is { } next)
        {
            open = (next - dungeon.ServerTimeStamp).TotalSeconds;
            close = open + Duration.TotalSeconds;
        }
        openRemainTimer.Initialize($"{dungeon.Type}_Open", open);
        closeRemainTimer.Initialize($"{dungeon.Type}_Close", close);
    }

    public QuickDungeon Dungeon { get; }

    /// <summary>Whether there can be such days and hours at all. Those of one day don't reach into the next.</summary>
    public static bool MakesSense(QuickDungeon dungeon) =>
        dungeon.CycleStartDate <= dungeon.CycleEndDate && IsTime(dungeon.StartTime) && IsTime(dungeon.EndTime) && dungeon.StartTime < dungeon.EndTime;

    /// <summary>Seconds until it opens; 0 while it is open.</summary>
    public double OpenRemainingTime => Remaining(openRemainTimer);

    /// <summary>Seconds until it has closed again.</summary>
    public double CloseRemainingTime => Remaining(closeRemainTimer);

    /// <summary>It won't open any more.</summary>
    public bool IsLocked => CalcNextOpenTime(ServerTimeHelper.GetTime()) == null;

    public bool IsOpen => !IsLocked && OpenRemainingTime < 1 && CloseRemainingTime > 0;

    TimeSpan Duration => TimeOfDay(Dungeon.EndTime) - TimeOfDay(Dungeon.StartTime);

    /// <summary>The hours that run now or come next, by the server's clock; null when there are none.</summary>
    public DateTime? CalcNextOpenTime(DateTime currentClientTime)
    {
        var now = currentClientTime + serverAhead;
        if (now < Dungeon.CycleStartDate || now > Dungeon.CycleEndDate) return null;
        var start = now.Date + TimeOfDay(Dungeon.StartTime);
        if (IsOpenOn(now) && (now < start || now <= start + Duration)) return start;
        for (var day = 1; day <= 7; day++)
            if (IsOpenOn(now.AddDays(day))) return start.AddDays(day) is var next && next <= Dungeon.CycleEndDate ? next : null;
        return null;
    }

    /// <summary>When it opens from now to some day, and for how many seconds.</summary>
    public IReadOnlyList<(DateTime Start, double Seconds)> GetAllTimeUntil(DateTime currentServerTime, DateTime untilTimeStamp)
    {
        List<(DateTime, double)> times = [];
        if (currentServerTime > Dungeon.CycleEndDate) return times;
        var end = currentServerTime.Date + TimeOfDay(Dungeon.EndTime);
        for (var start = currentServerTime.Date + TimeOfDay(Dungeon.StartTime); start <= untilTimeStamp && start <= Dungeon.CycleEndDate; start = start.AddDays(1))
            if (start >= Dungeon.CycleStartDate && IsOpenOn(start) && (start >= currentServerTime || end > currentServerTime)) times.Add((start, Duration.TotalSeconds));
        return times;
    }

    bool IsOpenOn(DateTime day) => openDays[((int)day.DayOfWeek + 6) % 7];

    static bool IsTime(int time) => time is >= 0 and <= 240000 && time / 100 % 100 < 60 && time % 100 < 60;

    /// <summary>Of a number like 123000.</summary>
    static TimeSpan TimeOfDay(int time) => new(time / 10000 % 100, time / 100 % 100, time % 100);

    static double Remaining(DefaultTimer timer)
    {
        timer.Update();
        return timer.RemainTime;
    }
}
