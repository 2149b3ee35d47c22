using Orrik.Foundation;

namespace Velmora.Server;

// Corrects the player's waiting times when the server's clock was changed.
partial class Player
{
    /// <summary>
    /// Shortens all waiting times if the server's clock was set back since the last visit, for example after a journey
    /// to the west. Otherwise, the player would have to wait again for time that has already passed.
    /// </summary>
    void AdjustWaitingTimes()
    {
        // How far the clock was set back since the last visit; negative if it was set forward.
        var setBack = Account.ClockAhead - server.ClockOffset;
        // How long it takes until the clock shows the time of the last visit again.
        var repeated = Account.LastSeen - Now;
        var excess = setBack > repeated ? setBack : repeated;
        // The clock was set forward, for example after a journey to the east: the booster still lasts its full time.
        if (setBack < -clockTolerance)
            Account.BoostEnd -= setBack;
        if (excess <= clockTolerance)
            return;

        Account.Stamina.AdvanceNextCharge(excess);
        Account.PvpStamina.AdvanceNextCharge(excess);
        Account.BoostEnd = Account.BoostEnd.Earlier(excess);
        foreach (var boxes in GetAll<LuckyBoxes>())
        {
            boxes.ShortenWait(Now, excess);
            Put(boxes);
        }
        foreach (var draws in GetAll<FreeDraws>())
        {
            draws.ShortenWait(Now, excess);
            Put(draws);
        }
        foreach (var tour in GetAll<ActiveTour>())
        {
            tour.Start = tour.Start.Earlier(excess);
            Put(tour);
        }
        foreach (var star in GetAll<Star>().Where(static star => star.IsInClass))
        {
            star.StaffTrainingStartDate = Earlier(star.StaffTrainingStartDate);
            star.StaffTrainingEndDate = Earlier(star.StaffTrainingEndDate);
            Put(star);
        }

        string Earlier(string date) => date.TryParseDateTime()?.Earlier(excess).FormatDateTime() ?? date;
    }
}

static class DateTimeExtensions
{
    /// <summary>Returns a time that is earlier by a duration, but never before the earliest possible date.</summary>
    public static DateTime Earlier(this DateTime moment, TimeSpan by) =>
        moment - DateTime.MinValue > by ? moment - by : default;
}
