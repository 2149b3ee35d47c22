using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Settings of a <see cref="RechargeTimer"/>. The balance itself belongs to the caller, who provides access to it.
/// </summary>
public sealed record TimerCreateContext
{
    public required Func<int> Getter { get; init; }
    public required Action<int> Setter { get; init; }
    public int MaxValue { get; init; }
    public int ChargeIntervalSeconds { get; init; }

    /// <summary>Seconds until the next charge.</summary>
    public int RemainingTime { get; init; }

    /// <summary>Seconds to wait after each use, or 0 for no waiting time.</summary>
    public int CooltimeSeconds { get; init; }
    public int RemainingCooltime { get; init; }
    public int ChargeAmount { get; init; } = 1;

    /// <summary>
    /// Whether charges come at fixed times, such as midnight. Otherwise using a full balance starts a new interval.
    /// </summary>
    public bool HasFixedChargeTimes { get; init; }
}

/// <summary>
/// Recharges a balance over time, according to the server's clock. There is no timer in the background: the balance is
/// updated when it is read or when <see cref="Recalc()"/> is called. With an interval of 0 nothing is added, but the
/// setter is called at each update once the time is over.
/// </summary>
public sealed class RechargeTimer
{
    TimerCreateContext? context;
    DateTime nextChargeTime;
    DateTime? nextCooltimeClearTime;
    int maxValue;
    bool isRecalculating;

    public bool Initialized => context != null;

    public int Value
    {
        get
        {
            Recalc();
            return Current;
        }
    }

    int Current => context?.Getter() ?? 0;

    public void InitializeContext(TimerCreateContext context)
    {
        this.context = context;
        maxValue = context.MaxValue;
        nextChargeTime = GetTimeAfter(context.RemainingTime);
        nextCooltimeClearTime = context.CooltimeSeconds != 0 ? GetTimeAfter(context.RemainingCooltime) : null;
    }

    /// <summary>Adds the charges that are due.</summary>
    public void Recalc()
    {
        if (context == null || isRecalculating)
            return; // The setter may read the balance, which would start another update.
        isRecalculating = true;
        try
        {
            Recalc(context);
        }
        finally
        {
            isRecalculating = false;
        }
    }

    /// <summary>Restarts the time to the next charge.</summary>
    /// <param name="remainingTime">Seconds until the next charge, or 0 for a whole interval.</param>
    public void StartTimer(int remainingTime = 0) =>
        nextChargeTime = GetTimeAfter(remainingTime == 0 ? context?.ChargeIntervalSeconds ?? 0 : remainingTime);

    public void SetMaxValue(int maxValue) => this.maxValue = maxValue;

    /// <summary>Changes the maximum. If the balance is equal to it, the time to the next charge restarts.</summary>
    public void UpdateContext(int maxValue, int remainingTime)
    {
        this.maxValue = maxValue;
        if (Current == maxValue)
            StartTimer(remainingTime);
    }

    public void UpdateCooltime(int cooltime) => nextCooltimeClearTime = GetTimeAfter(cooltime);

    /// <summary>Adds to the balance, which may exceed the maximum. Always returns true.</summary>
    public bool Add(int value)
    {
        Recalc();
        context?.Setter(Current + value);
        return true;
    }

    /// <summary>
    /// Subtracts from the balance. Returns false if the balance is too low or the waiting time after the last use is
    /// not over.
    /// </summary>
    /// <param name="forceUpdate">
    /// Whether to ignore the waiting time, because the server has already allowed the use.
    /// </param>
    public bool Use(int value, bool forceUpdate = false)
    {
        Recalc();
        if (!forceUpdate && nextCooltimeClearTime > ServerTimeHelper.GetTime())
            return false;
        int current = Current;
        if (current < value)
            return false;
        if (current >= maxValue && context?.HasFixedChargeTimes != true)
            StartTimer();
        if (context is { CooltimeSeconds: not 0 })
            UpdateCooltime(context.CooltimeSeconds);
        context?.Setter(current - value);
        return true;
    }

    /// <summary>Returns the seconds until the next charge, or 0 if the balance is full.</summary>
    public int GetRemainingTime() => Current >= maxValue ? 0 : SecondsUntil(nextChargeTime);

    public int GetRemainingCooltime() => nextCooltimeClearTime is { } clear ? SecondsUntil(clear) : 0;

    /// <summary>
    /// Returns the seconds until the balance is full, or -1 before the timer is initialized. The result is negative if
    /// the balance exceeds the maximum. Each charge is assumed to add 1.
    /// </summary>
    public int GetRemainingTimeToMax()
    {
        if (context == null)
            return -1;
        int missing = maxValue - Current;
        return missing == 0 ? 0 : GetRemainingTime() + context.ChargeIntervalSeconds * (missing - 1);
    }

    void Recalc(TimerCreateContext context)
    {
        int value = Current;
        var now = ServerTimeHelper.GetTime();
        if (value > 0 && value < maxValue && nextCooltimeClearTime <= now)
        {
            // The waiting time is over. The balance is the same, but the setter may update a badge.
            nextCooltimeClearTime = null;
            context.Setter(value);
            return;
        }
        bool isDue = value < maxValue && now >= nextChargeTime;
        (value, nextChargeTime) = Recharge.Calculate(
            value,
            maxValue,
            nextChargeTime,
            now,
            context.ChargeIntervalSeconds,
            context.ChargeAmount,
            context.HasFixedChargeTimes
        );
        if (isDue)
            context.Setter(value);
    }

    static DateTime GetTimeAfter(int seconds) => ServerTimeHelper.GetTime().AddSeconds(seconds);

    static int SecondsUntil(DateTime time) => (int)Math.Max(0, (time - ServerTimeHelper.GetTime()).TotalSeconds);
}
