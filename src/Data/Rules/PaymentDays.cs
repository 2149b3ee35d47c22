namespace Velmora.Data;

/// <summary>
/// One day of an event that rewards purchases, with the amount to spend and the amount spent. Day 0 stands for the
/// whole event.
/// </summary>
public interface IPaymentDay
{
    int Day { get; }
    int GoalCount { get; }
    int CurrentCount { get; set; }

    /// <summary>One of the constants in <see cref="RewardStatus"/>.</summary>
    string Status { get; set; }

    /// <summary>The number of this day once its goal is reached, and -1 before.</summary>
    int UserDay { get; set; }

    /// <summary>The date on which the goal was reached.</summary>
    DateTime CompleteDate { get; set; }
}

/// <summary>Assigns purchases to the days of an event. Shared by the game and the server.</summary>
public static class PaymentDays
{
    /// <summary>
    /// Returns the number of the day that purchases count for. After its goal is reached, the next day starts at
    /// midnight; until then, and after the last day, returns -1.
    /// </summary>
    public static int GetOpenDay(this IReadOnlyList<IPaymentDay> days, DateTime now)
    {
        if (days.GetLastCompleted() is not { } last)
            return 1;
        return now - last.CompleteDate >= TimeSpan.FromDays(1) && days.Any(day => day.Day > last.UserDay)
            ? last.UserDay + 1
            : -1;
    }

    /// <summary>Returns the last day whose goal was reached, or null if there is none.</summary>
    public static IPaymentDay? GetLastCompleted(this IReadOnlyList<IPaymentDay> days) =>
        days.LastOrDefault(static day => day is { Day: not 0, UserDay: not -1 });

    /// <summary>Adds a purchase to the current day. Returns true if the day's goal is reached by it.</summary>
    public static bool AddDailyPayment(this IReadOnlyList<IPaymentDay> days, int amount, DateTime now)
    {
        int openDay = days.GetOpenDay(now);
        var today = days.FirstOrDefault(day => day.Day == openDay);
        if (today == null || !today.AddAmount(amount))
            return false;
        today.Status = RewardStatus.Earned;
        today.UserDay = today.Day;
        today.CompleteDate = now.Date;
        return true;
    }

    /// <summary>
    /// Adds a purchase to the whole event. Returns true if the event's goal is reached by it, which also requires the
    /// goals of all days.
    /// </summary>
    public static bool AddTotalPayment(this IReadOnlyList<IPaymentDay> days, int amount)
    {
        var total = days.FirstOrDefault(static day => day.Day == 0);
        if (total == null || !total.AddAmount(amount))
            return false;
        if (days.Any(static day => day is { Day: not 0, Status: RewardStatus.Open }))
            return false;
        total.Status = RewardStatus.Earned;
        return true;
    }

    /// <summary>Adds an amount and returns whether the goal is reached and its reward not earned yet.</summary>
    static bool AddAmount(this IPaymentDay day, int amount)
    {
        day.CurrentCount += amount;
        return day.Status == RewardStatus.Open && day.CurrentCount >= day.GoalCount;
    }
}
