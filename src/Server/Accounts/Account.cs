using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>The level, the balances and the settings of an account.</summary>
public sealed class Account : IAccountRecord
{
    static string IAccountRecord.Kind => "account";
    long IAccountRecord.Id => 0;

    public int Level { get; set; } = 1;
    public int Exp { get; set; }

    /// <summary>Number of stars that the account can hold.</summary>
    public int StarPlaces { get; set; }

    /// <summary>How often the player has bought more places for stars.</summary>
    public int StarPlacesBought { get; set; }

    /// <summary>Number of teachers that the account can hold.</summary>
    public int StaffPlaces { get; set; }

    /// <summary>Inventory ID of the star that represents the player.</summary>
    public int RepresentativeStar { get; set; }
    public int QuickClearCount { get; set; }

    // csharpier-ignore-start
    /// <summary>First day of the month to which the player's event items belong.</summary>
    [ServerDate] public DateTime Month { get; set; }

    /// <summary>Inventory ID of the newest star. IDs are never reused, even after the star has left.</summary>
    public int LastStar { get; set; }

    /// <summary>Inventory ID of the newest teacher. IDs are never reused.</summary>
    public int LastTeacher { get; set; }

    /// <summary>ID of the newest mail. IDs are never reused.</summary>
    public int LastMail { get; set; }

    [ServerDate] public DateTime LastLogin { get; set; }

    /// <summary>Offset of the server's clock from the real time at the last login.</summary>
    public TimeSpan ClockAhead { get; set; }

    /// <summary>When the experience booster ends.</summary>
    [ServerDate] public DateTime BoostEnd { get; set; }

    /// <summary>Additional experience that stars get from songs until <see cref="BoostEnd"/>, in percent.</summary>
    public int BoostPercent { get; set; }

    /// <summary>When the player last disconnected from the chat.</summary>
    [ServerDate] public DateTime LastLeave { get; set; }

    [JsonIgnore] public DateTime LastSeen => LastLeave > LastLogin ? LastLeave : LastLogin;
    // csharpier-ignore-end

    public int Gold;
    public int Cash;
    public int ChargedCash;
    public int Mileage;
    public int SocialPoint;
    public int PvpPoint;
    public int NormalGacha;
    public int SuperGacha;
    public int PeakPoint;
    public RechargingBalance Stamina = new();
    public RechargingBalance PvpStamina = new();
    public RechargingBalance ActionPoint = new();

    /// <summary>
    /// Returns when any player was last online, or the earliest possible date if there are no accounts.
    /// </summary>
    public static DateTime GetLastSeen(Store store) =>
        store
            .Query(
                $"SELECT value FROM things WHERE kind = {IAccountRecord.GetKind<Account>()}",
                static row => Json.Read<Account>(row.GetString(0))!.LastSeen
            )
            .DefaultIfEmpty()
            .Max();

    /// <summary>Returns a reference to the balance of a currency that doesn't recharge over time.</summary>
    public ref int GetBalance(AssetType type)
    {
        // csharpier-ignore
        switch (type)
        {
            case AssetType.Gold: return ref Gold;
            case AssetType.Cash: return ref Cash;
            case AssetType.ChargedCash: return ref ChargedCash;
            case AssetType.Mileage: return ref Mileage;
            case AssetType.SocialPoint: return ref SocialPoint;
            case AssetType.PvpPoint: return ref PvpPoint;
            case AssetType.GachaAssetNormal: return ref NormalGacha;
            case AssetType.GachaAssetSuper: return ref SuperGacha;
            case AssetType.PeakPoint: return ref PeakPoint;
            default: throw new ArgumentException($"{type} has no balance of its own.");
        }
    }
}

/// <summary>A balance that recharges over time, such as the stamina. Contains the state at its last change.</summary>
public sealed class RechargingBalance
{
    public int Value { get; set; }
    public int Max { get; set; }

    /// <summary>
    /// When the next charge is added. Unset while the balance is full: otherwise, each request that reads the balance
    /// would change the account.
    /// </summary>
    public DateTime NextCharge
    {
        get => Value < Max ? nextCharge : default;
        set => nextCharge = value;
    }

    DateTime nextCharge;

    /// <summary>Adds all charges that have become due.</summary>
    /// <param name="seconds">Seconds between two charges.</param>
    /// <param name="amount">Amount that each charge adds.</param>
    public void AddDueCharges(DateTime now, int seconds, int amount = 1) =>
        (Value, nextCharge) = Recharge.Calculate(Value, Max, nextCharge, now, seconds, amount);

    /// <summary>Moves the next charge to an earlier time.</summary>
    public void AdvanceNextCharge(TimeSpan by) => nextCharge = nextCharge.Earlier(by);

    /// <summary>
    /// Returns the seconds until the next charge. Never returns 0, which would make the game repeat its request at
    /// once.
    /// </summary>
    public int GetSecondsToNextCharge(DateTime now) => Math.Max(1, (int)Math.Ceiling((nextCharge - now).TotalSeconds));
}

/// <summary>
/// The version of the rules to which the account was adapted. Accounts from before the first change lack this record.
/// It is not a part of <see cref="Account"/>, because older versions of the server keep unknown records, but no unknown
/// properties.
/// </summary>
public sealed class AppliedRules : IAccountRecord
{
    static string IAccountRecord.Kind => "applied rules";
    long IAccountRecord.Id => 0;

    /// <summary>
    /// 1 since the quests of the story are spread over more levels, and new songs have to be earned by other missions. 2
    /// since songs come sooner and in another order.
    /// </summary>
    public int Version { get; set; } = Current;

    public const int Current = 2;
}
