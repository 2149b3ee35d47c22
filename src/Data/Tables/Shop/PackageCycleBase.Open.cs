using Orrik.Foundation;

namespace Velmora.Data;

// Whether the sale is on, by the server's clock.
partial class PackageCycleBase
{
    public bool IsOpen => IsPeriodOK && IsDayOfWeekOK;

    /// <summary>A sale that has a start needs an end as well, or it never opens.</summary>
    public bool IsPeriodOK
    {
        get
        {
            var (start, end, now) = (StartDate.DateTime, EndDate.DateTime, ServerTimeHelper.GetTime());
            return start == default && end == default || start <= now && now < end;
        }
    }

    /// <summary>The days stand as seven letters such as "YYYYYNN", Monday first. None stand for every day.</summary>
    public bool IsDayOfWeekOK => DayOfWeek.Length switch
    {
        0 => true,
        7 => DayOfWeek[((int)ServerTimeHelper.GetTime().DayOfWeek + 6) % 7] is 'Y' or 'y' or '1',
        _ => false,
    };
}
