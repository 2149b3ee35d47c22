namespace Velmora.Data;

/// <summary>How a balance such as the stamina refills by itself.</summary>
public static class Recharge
{
    /// <summary>The balance and its next charge at a moment. A full one waits a whole interval from then on.</summary>
    public static (int Value, DateTime NextCharge) Step(int value, int max, DateTime nextCharge, DateTime now, int intervalSeconds, int amount)
    {
        if (value >= max) return (value, now.AddSeconds(intervalSeconds));
        if (now < nextCharge) return (value, nextCharge);
        // Without an interval there is nothing to add; it is only due.
        if (intervalSeconds <= 0) return (value, nextCharge);
        long charges = (long)((now - nextCharge).TotalSeconds / intervalSeconds) + 1;
        return ((int)Math.Min(max, value + amount * charges), nextCharge.AddSeconds(intervalSeconds * charges));
    }
}
