namespace Velmora.Data;

/// <summary>How a balance such as the stamina refills by itself.</summary>
public static class Recharge
{
    /// <summary>The balance and its next charge at a moment. A full one waits a whole interval from then on.</summary>
    /// <param name="hasFixedTimes">Charges come at their own times, such as midnight, whenever something was used.</param>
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
        // Without an interval there is nothing to add; it is only due.
        if (intervalSeconds <= 0)
            return (value, nextCharge);
        long charges = (long)((now - nextCharge).TotalSeconds / intervalSeconds) + 1;
        return (
            (int)Math.Max(value, Math.Min(max, value + amount * charges)),
            nextCharge.AddSeconds(intervalSeconds * charges)
        );
    }
}
