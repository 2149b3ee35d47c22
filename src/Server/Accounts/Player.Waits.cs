using Orrik.Foundation;

namespace Velmora.Server;

// What the player waits for.
partial class Player
{
    /// <summary>
    /// She has moved to the west, or her clock was ahead and is set right: for the time that it doesn't show nobody
    /// waits again.
    /// </summary>
    void CatchUp()
    {
        var (moved, back) = (Account.ClockAhead - server.ClockAhead, Account.LastSeen - Now);
        var missed = moved > back ? moved : back;
        if (moved < -tolerance)
            Account.BoostEnd -= moved; // to the east, or into summer time: she loses nothing of it
        if (missed <= tolerance)
            return;

        Account.Stamina.Hasten(missed);
        Account.PvpStamina.Hasten(missed);
        Account.BoostEnd = Account.BoostEnd.Earlier(missed);
        foreach (var boxes in All<LuckyBoxes>())
            Hasten(boxes, missed);
        foreach (var draws in All<FreeDraws>())
            Hasten(draws, missed);
        foreach (var tour in All<SentTour>())
        {
            tour.Start = tour.Start.Earlier(missed);
            Put(tour);
        }
        foreach (var star in All<Star>().Where(static star => star.IsInClass))
        {
            (star.StaffTrainingStartDate, star.StaffTrainingEndDate) = (
                Earlier(star.StaffTrainingStartDate),
                Earlier(star.StaffTrainingEndDate)
            );
            Put(star);
        }

        string Earlier(string date) => date.TryParseDateTime()?.Earlier(missed).ToDateDigits() ?? date;
    }

    void Hasten<T>(T turns, TimeSpan by)
        where T : FreeTurns, IThing
    {
        turns.Left.Hasten(by);
        turns.ClosedUntil = turns.ClosedUntil.Earlier(by);
        Put(turns);
    }
}

static class Moments
{
    /// <summary>Never before the calendar begins.</summary>
    public static DateTime Earlier(this DateTime moment, TimeSpan by) =>
        moment - DateTime.MinValue > by ? moment - by : default;
}
