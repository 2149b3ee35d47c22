/*
 * Keeps the three balances that refill over time and the countdown of the experience booster.
 * SetUserStamina binds each recharge timer to a value in the server's StaminaInfo, so these
 * balances live there, while Asset supplies their maximums. Spending goes through UseBalance,
 * which also informs the missions. RecalcTimers runs as a scheduled task, and changes reach
 * subscribers through the shared changeTracker.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Currencies that recharge over time, and the experience booster.
partial class VLUUserManager
{
    /// <summary>
    /// ReserveLocalPush and CancelLocalPush must use the same number, or the scheduled notification
    /// could not be cancelled.
    /// </summary>
    const int FullStaminaPushId = 100;
    const int SecondsPerDay = 86_400;

    readonly RechargeTimer staminaTimer = new();
    readonly RechargeTimer pvpStaminaTimer = new();
    readonly RechargeTimer actionPointTimer = new();
    readonly DefaultTimer expBoostTimer = new();

    public int Stamina => staminaTimer.Value;
    public int PvpStamina => pvpStaminaTimer.Value;
    public int ActionPoint => actionPointTimer.Value;
    public int StaminaRechargeRemainingSeconds => staminaTimer.GetRemainingTime();
    public int PvpStaminaRechargeRemainingSeconds => pvpStaminaTimer.GetRemainingTime();
    public int ActionPointRechargeRemainingSeconds => actionPointTimer.GetRemainingTime();
    public int ExpBoostRemainSeconds => (int)expBoostTimer.RemainTime;

    /// <summary>
    /// Starts the recharging timers. The account must be set before, because it contains the maximum values.
    /// </summary>
    public void SetUserStamina(StaminaInfo info)
    {
        // The lambdas capture info, so this object stays in use as the storage of the balances
        // after the method returns. Calling the method again with a new object moves all three
        // timers to that one.
        StartTimer(
            staminaTimer,
            "Stamina",
            getter: () => info.Stamina,
            setter: value => info.Stamina = value,
            maxValue: Asset.MaxStamina,
            intervalSeconds: configMapper?.GetStaminaInterval() ?? 0,
            remainingSeconds: info.RemainTime
        );
        StartTimer(
            pvpStaminaTimer,
            "PvpStamina",
            getter: () => info.PvpStamina,
            setter: value => info.PvpStamina = value,
            maxValue: Asset.MaxPvpStamina,
            intervalSeconds: configMapper?.GetDuelStaminaInterval() ?? 0,
            remainingSeconds: info.PvpRemainTime
        );
        // Action points come back once a day by the full maximum instead of one at a time: with a
        // maximum of 5, each 86,400 seconds bring 5 points.
        StartTimer(
            actionPointTimer,
            "ActionPoint",
            getter: () => info.ActionPoint,
            setter: value => info.ActionPoint = value,
            maxValue: Asset.MaxActionPoint,
            intervalSeconds: SecondsPerDay,
            remainingSeconds: info.ActionPointRemainTime,
            chargeAmount: Asset.MaxActionPoint,
            hasFixedChargeTimes: true
        );
    }

    /// <summary>
    /// Measures the room up to the MAX_STAMINA setting, not up to Asset.MaxStamina, which is the
    /// timer's maximum. The result can be negative: a setting of 900 and 910 stamina give -10,
    /// which ChangeBalance treats as 0.
    /// </summary>
    public int GetStaminaCapacity() => GetConfigValue("MAX_STAMINA") - Stamina;

    public bool CheckStamina(int amount) => Stamina >= amount;

    public bool CheckPvpStamina(int amount) => PvpStamina >= amount;

    public bool CheckActionPoint(int amount) => ActionPoint >= amount;

    public bool UseStamina(int amount) => UseBalance(staminaTimer, AssetType.Stamina, amount);

    public bool UsePvpStamina(int amount) => UseBalance(pvpStaminaTimer, AssetType.PvpStamina, amount);

    public bool UseActionPoint(int amount) => UseBalance(actionPointTimer, AssetType.ActionPoint, amount);

    /// <summary>Schedules a notification for the moment when the stamina is full, unless it is full already.</summary>
    public void ReserveLocalPush()
    {
        Debug.Log("VLUUserManager.ReserveLocalPush");
        WebRequest2.UI.ReservePush(
            FullStaminaPushId,
            staminaTimer.GetRemainingTimeToMax(),
            "PUSH_CLIENT_FULLSTAMINA".UiLocalize()
        );
    }

    public void CancelLocalPush()
    {
        Debug.Log("VLUUserManager.CancelLocalPush");
        WebRequest2.UI.CancelPush(FullStaminaPushId);
    }

    void StartTimer(
        RechargeTimer timer,
        string key,
        Func<int> getter,
        Action<int> setter,
        int maxValue,
        int intervalSeconds,
        int remainingSeconds,
        int chargeAmount = 1,
        bool hasFixedChargeTimes = false
    )
    {
        timer.InitializeContext(
            new()
            {
                Getter = getter,
                Setter = value =>
                {
                    // The value must be stored before the update, because the tracker reads the
                    // current balance when it is asked to update.
                    setter(value);
                    changeTracker.UpdateProperty(key);
                },
                MaxValue = maxValue,
                ChargeIntervalSeconds = intervalSeconds,
                RemainingTime = remainingSeconds,
                ChargeAmount = chargeAmount,
                HasFixedChargeTimes = hasFixedChargeTimes,
            }
        );
        changeTracker.UpdateProperty(key);
    }

    /// <summary>
    /// Lets the timer decide whether the amount can be spent and returns its answer. Missions hear
    /// only of successful spending, but subscribers are updated either way. The key from
    /// GetValueKey has to equal the name registered in Initialize, which for these three types is
    /// the name of the enum value.
    /// </summary>
    bool UseBalance(RechargeTimer timer, AssetType type, int amount)
    {
        bool used = timer.Use(amount);
        if (used)
            ReportToMissions(QuestEvents.CurrencySpent(type, amount));
        changeTracker.UpdateProperty(GetValueKey(type));
        return used;
    }

    /// <summary>
    /// Reads the booster's end from Asset, so Asset must be set first. If the expire time is below
    /// 1 or the date can't be parsed, the timer is left as it was.
    /// </summary>
    void StartExpBooster()
    {
        if (Asset.ExpBoosterExpireTime >= 1 && Asset.ExpBoosterExpireDate.TryParseDateTime() is { } end)
            expBoostTimer.Initialize("ExpBoost", end, Asset.ExpBoosterExpireTime);
    }

    void RecalcTimers()
    {
        staminaTimer.Recalc();
        pvpStaminaTimer.Recalc();
        actionPointTimer.Recalc();
        expBoostTimer.Update();
    }
}
