using Orrik.Foundation;

namespace Velmora.Data;

// Whether the sale is on, by the server's clock.
partial class PackageCycleBase
{
    public bool IsOpen => IsOpenAt(ServerTimeHelper.GetTime());
    public bool IsPeriodOK => IsPeriodOKAt(ServerTimeHelper.GetTime());
    public bool IsDayOfWeekOK => IsDayOfWeekOKAt(ServerTimeHelper.GetTime());

    public bool IsOpenAt(DateTime now) => IsPeriodOKAt(now) && IsDayOfWeekOKAt(now);

    /// <summary>A sale that has a start needs an end as well, or it never opens.</summary>
    bool IsPeriodOKAt(DateTime now)
    {
        var (start, end) = (StartDate.DateTime, EndDate.DateTime);
        return start == default && end == default || start <= now && now < end;
    }

    /// <summary>The days stand as seven letters such as "YYYYYNN", Monday first. None stand for every day.</summary>
    bool IsDayOfWeekOKAt(DateTime now) =>
        DayOfWeek.Length switch
        {
            0 => true,
            7 => DayOfWeek[((int)now.DayOfWeek + 6) % 7] is 'Y' or 'y' or '1',
            _ => false,
        };
}
