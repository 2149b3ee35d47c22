using Orrik.Foundation;

namespace Velmora.Server;

// What the player waits for.
partial class Player
{
    /// <summary>
    /// She has moved to the west, or her clock was ahead and is set right: for the time that it doesn't show nobody
    /// waits again.
    /// </summary>
    void AdjustWaitingTimes()
    {
        var (moved, setBack) = (Account.ClockAhead - server.ClockOffset, Account.LastSeen - Now);
        var excess = moved > setBack ? moved : setBack;
        if (moved < -clockTolerance)
            Account.BoostEnd -= moved; // to the east, or into summer time: she loses nothing of it
        if (excess <= clockTolerance)
            return;

        Account.Stamina.AdvanceNextCharge(excess);
        Account.PvpStamina.AdvanceNextCharge(excess);
        Account.BoostEnd = Account.BoostEnd.Earlier(excess);
        foreach (var boxes in GetAll<LuckyBoxes>())
            ShortenWait(boxes, excess);
        foreach (var draws in GetAll<FreeDraws>())
            ShortenWait(draws, excess);
        foreach (var tour in GetAll<ActiveTour>())
        {
            tour.Start = tour.Start.Earlier(excess);
            Put(tour);
        }
        foreach (var star in GetAll<Star>().Where(static star => star.IsInClass))
        {
            (star.StaffTrainingStartDate, star.StaffTrainingEndDate) = (
                Earlier(star.StaffTrainingStartDate),
                Earlier(star.StaffTrainingEndDate)
            );
            Put(star);
        }

        string Earlier(string date) => date.TryParseDateTime()?.Earlier(excess).FormatDateTime() ?? date;
    }

    void ShortenWait<T>(T turns, TimeSpan by)
        where T : FreeTurns, IAccountRecord
    {
        turns.Left.AdvanceNextCharge(by);
        turns.ClosedUntil = turns.ClosedUntil.Earlier(by);
        Put(turns);
    }
}

static class DateTimeExtensions
{
    /// <summary>Never before the calendar begins.</summary>
    public static DateTime Earlier(this DateTime moment, TimeSpan by) =>
        moment - DateTime.MinValue > by ? moment - by : default;
}
