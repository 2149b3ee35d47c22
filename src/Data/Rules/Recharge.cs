namespace Velmora.Data;

/// <summary>Calculates how a balance such as the stamina recharges over time.</summary>
public static class Recharge
{
    /// <summary>
    /// Returns the balance at a given time, and the time of its next charge. While the balance is full, the next charge
    /// is always a whole interval away.
    /// </summary>
    /// <param name="hasFixedTimes">
    /// Whether charges occur at fixed times, such as midnight, even while the balance is full.
    /// </param>
    /// <param name="amount">Amount of one charge.</param>
    public static (int Value, DateTime NextCharge) Calculate(
        int value,
        int max,
        DateTime nextCharge,
        DateTime now,
        int intervalSeconds,
        int amount,
        bool hasFixedTimes = false
    )
    {
        if (value >= max && !hasFixedTimes)
            return (value, now.AddSeconds(intervalSeconds));
        if (now < nextCharge)
            return (value, nextCharge);
        // Without an interval, the balance cannot recharge.
        if (intervalSeconds <= 0)
            return (value, nextCharge);
        long charges = (long)((now - nextCharge).TotalSeconds / intervalSeconds) + 1;
        return (
            (int)Math.Max(value, Math.Min(max, value + amount * charges)),
            nextCharge.AddSeconds(intervalSeconds * charges)
        );
    }
}
