namespace Velmora.Data;

/// <summary>
/// A day of an event that rewards purchases: what was paid for it, and what has to be. Number 0 stands for the whole
/// event.
/// </summary>
public interface IPaymentDay
{
    int Day { get; }
    int GoalCount { get; }
    int CurrentCount { get; set; }

    /// <summary>One of <see cref="PaymentDays"/>' texts.</summary>
    string? Status { get; set; }

    /// <summary>The same number as the day's once its goal was reached; -1 before.</summary>
    int UserDay { get; set; }

    /// <summary>When that was.</summary>
    DateTime CompleteDate { get; set; }
}

/// <summary>Which day purchases count for, and what they reach. Game and server count alike.</summary>
public static class PaymentDays
{
    /// <summary>How a day stands: on its way, with a gift to take, and taken.</summary>
    public const string Open = "E";
    public const string Earned = "N";
    public const string Claimed = "Y";

    /// <summary>The next one opens at midnight; -1 until then, and after the last.</summary>
    public static int GetOpenDay(this IReadOnlyList<IPaymentDay> days, DateTime now)
    {
        if (days.GetLastCompleted() is not { } last)
            return 1;
        return now - last.CompleteDate >= TimeSpan.FromDays(1) && days.Any(day => day.Day > last.UserDay)
            ? last.UserDay + 1
            : -1;
    }

    /// <summary>The last day whose goal was reached; null before the first.</summary>
    public static IPaymentDay? GetLastCompleted(this IReadOnlyList<IPaymentDay> days) =>
        days.LastOrDefault(static day => day is { Day: not 0, UserDay: not -1 });

    /// <summary>Counts a purchase for the open day; true when that reached the day's goal.</summary>
    public static bool AddDailyPayment(this IReadOnlyList<IPaymentDay> days, int amount, DateTime now)
    {
        int openDay = days.GetOpenDay(now);
        if (days.FirstOrDefault(day => day.Day == openDay) is not { } today || !today.AddAmount(amount))
            return false;
        (today.Status, today.UserDay, today.CompleteDate) = (Earned, today.Day, now.Date);
        return true;
    }

    /// <summary>Counts it for the whole event, whose goal also asks for all days.</summary>
    public static bool AddTotalPayment(this IReadOnlyList<IPaymentDay> days, int amount)
    {
        if (
            days.FirstOrDefault(static day => day.Day == 0) is not { } total
            || !total.AddAmount(amount)
            || days.Any(static day => day is { Day: not 0, Status: Open })
        )
            return false;
        total.Status = Earned;
        return true;
    }

    static bool AddAmount(this IPaymentDay day, int amount)
    {
        day.CurrentCount += amount;
        return day.Status == Open && day.CurrentCount >= day.GoalCount;
    }
}
