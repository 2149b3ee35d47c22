using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>What a recharging balance is made of. Whoever owns the balance keeps it; times are seconds.</summary>
public sealed record TimerCreateContext
{
    public required Func<int> Getter { get; init; }
    public required Action<int> Setter { get; init; }
    public int MaxValue { get; init; }
    public int ChargeIntervalSeconds { get; init; }
    public int RemainingTime { get; init; }

    /// <summary>How long to wait after each use; 0 for not at all.</summary>
    public int CooltimeSeconds { get; init; }
    public int RemainingCooltime { get; init; }
    public int ChargeAmount { get; init; } = 1;

    /// <summary>A use begins no new interval: the charges have times of their own.</summary>
    public bool HasFixedChargeTimes { get; init; }
}

/// <summary>
/// Refills a balance by the server's clock. It doesn't run by itself: every read looks what is due. Without an interval
/// it only tells that its time has come, again and again.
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
        (this.context, maxValue) = (context, context.MaxValue);
        nextChargeTime = GetTimeAfter(context.RemainingTime);
        nextCooltimeClearTime = context.CooltimeSeconds != 0 ? GetTimeAfter(context.RemainingCooltime) : null;
    }

    public void Recalc()
    {
        if (context == null || isRecalculating)
            return; // the owner may read the balance while she takes it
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

    /// <summary>Begins a whole interval unless a time is named.</summary>
    public void StartTimer(int remainingTime = 0) =>
        nextChargeTime = GetTimeAfter(remainingTime == 0 ? context?.ChargeIntervalSeconds ?? 0 : remainingTime);

    public void SetMaxValue(int maxValue) => this.maxValue = maxValue;

    public void UpdateContext(int maxValue, int remainingTime)
    {
        this.maxValue = maxValue;
        if (Current == maxValue)
            StartTimer(remainingTime);
    }

    public void UpdateCooltime(int cooltime) => nextCooltimeClearTime = GetTimeAfter(cooltime);

    /// <summary>Also beyond the maximum.</summary>
    public bool Add(int value)
    {
        Recalc();
        context?.Setter(Current + value);
        return true;
    }

    /// <summary>False when there is too little, or when the last use was just now.</summary>
    /// <param name="forceUpdate">The server has allowed it already.</param>
    public bool Use(int value, bool forceUpdate = false)
    {
        Recalc();
        if (!forceUpdate && nextCooltimeClearTime > ServerTimeHelper.GetTime())
            return false;
        var current = Current;
        if (current < value)
            return false;
        if (current >= maxValue && context?.HasFixedChargeTimes != true)
            StartTimer();
        if (context?.CooltimeSeconds is { } cooltime and not 0)
            UpdateCooltime(cooltime);
        context?.Setter(current - value);
        return true;
    }

    /// <summary>Seconds to the next charge; 0 when it is full.</summary>
    public int GetRemainingTime() => Current >= maxValue ? 0 : SecondsUntil(nextChargeTime);

    public int GetRemainingCooltime() => nextCooltimeClearTime is { } clear ? SecondsUntil(clear) : 0;

    /// <summary>-1 before anything is known, and below 0 for more than the maximum.</summary>
    public int GetRemainingTimeToMax()
    {
        if (context == null)
            return -1;
        var missing = maxValue - Current;
        return missing == 0 ? 0 : GetRemainingTime() + context.ChargeIntervalSeconds * (missing - 1);
    }

    void Recalc(TimerCreateContext context)
    {
        var value = Current;
        var now = ServerTimeHelper.GetTime();
        if (value > 0 && value < maxValue && nextCooltimeClearTime <= now)
        {
            nextCooltimeClearTime = null;
            context.Setter(value);
            return;
        }
        var isDue = value < maxValue && now >= nextChargeTime;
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
