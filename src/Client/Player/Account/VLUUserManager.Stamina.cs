using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// What recharges by itself, and the booster that runs out.
partial class VLUUserManager
{
    const int FullStaminaPush = 100;
    const int Minute = 60;
    const int Day = 86_400;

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

    /// <summary>The account must be there: it says how much the player can hold.</summary>
    public void SetUserStamina(StaminaInfo info)
    {
        Start(
            staminaTimer,
            "Stamina",
            () => info.Stamina,
            value => info.Stamina = value,
            Asset.MaxStamina,
            Config("STAMINA_COOLTIME") * Minute,
            info.RemainTime
        );
        Start(
            pvpStaminaTimer,
            "PvpStamina",
            () => info.PvpStamina,
            value => info.PvpStamina = value,
            Asset.MaxPvpStamina,
            Config("PVP_STAMINA_COOLTIME") * Minute,
            info.PvpRemainTime
        );
        Start(
            actionPointTimer,
            "ActionPoint",
            () => info.ActionPoint,
            value => info.ActionPoint = value,
            Asset.MaxActionPoint,
            Day,
            info.ActionPointRemainTime,
            Asset.MaxActionPoint,
            keepsTime: true
        );
    }

    public int GetStaminaCapacity() => Config("MAX_STAMINA") - Stamina;

    public bool CheckStamina(int amount) => Stamina >= amount;

    public bool CheckPvpStamina(int amount) => PvpStamina >= amount;

    public bool CheckActionPoint(int amount) => ActionPoint >= amount;

    public bool UseStamina(int amount) => Use(staminaTimer, AssetType.Stamina, amount);

    public bool UsePvpStamina(int amount) => Use(pvpStaminaTimer, AssetType.PvpStamina, amount);

    public bool UseActionPoint(int amount) => Use(actionPointTimer, AssetType.ActionPoint, amount);

    /// <summary>Tells the player when the stamina is full again, if it isn't.</summary>
    public void ReserveLocalPush()
    {
        Debug.Log("VLUUserManager.ReserveLocalPush");
        WebRequest2.Front.ReservePush(
            FullStaminaPush,
            staminaTimer.GetRemainingTimeToMax(),
            "PUSH_CLIENT_FULLSTAMINA".UiLocalize()
        );
    }

    public void CancelLocalPush()
    {
        Debug.Log("VLUUserManager.CancelLocalPush");
        WebRequest2.Front.CancelPush(FullStaminaPush);
    }

    void Start(
        RechargeTimer timer,
        string key,
        Func<int> getter,
        Action<int> setter,
        int max,
        int interval,
        int remaining,
        int charge = 1,
        bool keepsTime = false
    )
    {
        timer.InitializeContext(
            new()
            {
                Getter = getter,
                Setter = value =>
                {
                    setter(value);
                    changeTracker.UpdateProperty(key);
                },
                MaxValue = max,
                ChargeIntervalSeconds = interval,
                RemainingTime = remaining,
                ChargeAmount = charge,
                KeepsTime = keepsTime,
            }
        );
        changeTracker.UpdateProperty(key);
    }

    bool Use(RechargeTimer timer, AssetType type, int amount)
    {
        var used = timer.Use(amount);
        if (used)
            Report(Deeds.Spend(type, amount));
        changeTracker.UpdateProperty(KeyOf(type));
        return used;
    }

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
