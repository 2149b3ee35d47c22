using Orrik.Foundation;

namespace Velmora.Data;

// Whether the package is on sale, by the time of the server.
partial class PackageCycleBase
{
    public bool IsOpen => IsOpenAt(ServerTimeHelper.GetTime());
    public bool IsPeriodOK => IsPeriodOKAt(ServerTimeHelper.GetTime());
    public bool IsDayOfWeekOK => IsDayOfWeekOKAt(ServerTimeHelper.GetTime());

    public bool IsOpenAt(DateTime now) => IsPeriodOKAt(now) && IsDayOfWeekOKAt(now);

    /// <summary>
    /// Returns whether the time is within the period. Without a start and an end, there is no limit; a sale that has
    /// only a start never opens.
    /// </summary>
    bool IsPeriodOKAt(DateTime now)
    {
        var start = StartDate.DateTime;
        var end = EndDate.DateTime;
        bool isUnlimited = start == default && end == default;
        return isUnlimited || start <= now && now < end;
    }

    /// <summary>
    /// Returns whether the package is sold on this day of the week. The days are seven letters such as "YYYYYNN",
    /// beginning with Monday. An empty text stands for every day.
    /// </summary>
    bool IsDayOfWeekOKAt(DateTime now) =>
        DayOfWeek.Length switch
        {
            0 => true,
            7 => DayOfWeek[CustomDayOfWeek.GetIndex(now)] is 'Y' or 'y' or '1',
            _ => false,
        };
}
