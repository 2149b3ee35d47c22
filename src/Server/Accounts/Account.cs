using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>The level and the balances of an account.</summary>
public sealed class Account : IAccountRecord
{
    static string IAccountRecord.Kind => "account";
    long IAccountRecord.Id => 0;

    public int Level { get; set; } = 1;
    public int Exp { get; set; }
    public int StarPlaces { get; set; }

    /// <summary>How often the player has bought more of them.</summary>
    public int StarPlacesBought { get; set; }
    public int StaffPlaces { get; set; }
    public int RepresentativeStar { get; set; }
    public int QuickClearCount { get; set; }
    // csharpier-ignore-start

    /// <summary>For whose events the player collects now.</summary>
    [ServerDate] public DateTime Month { get; set; }

    /// <summary>The number of the newest star. It isn't given again, though she may be gone.</summary>
    public int LastStar { get; set; }

    /// <summary>The same for the newest teacher.</summary>
    public int LastTeacher { get; set; }

    /// <summary>The same for the newest mail.</summary>
    public int LastMail { get; set; }

    [ServerDate] public DateTime LastLogin { get; set; }

    /// <summary>By so much the server's clock differed from the world's then.</summary>
    public TimeSpan ClockAhead { get; set; }

    /// <summary>Until then songs teach the stars more, by so many percent.</summary>
    [ServerDate] public DateTime BoostEnd { get; set; }
    public int BoostPercent { get; set; }

    /// <summary>When the player was last seen to go.</summary>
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
    public RefillingBalance Stamina = new();
    public RefillingBalance PvpStamina = new();
    public RefillingBalance ActionPoint = new();

    /// <summary>When any player was last seen; the earliest moment for nobody.</summary>
    public static DateTime GetLastSeen(Store store) =>
        store
            .Query(
                $"SELECT value FROM things WHERE kind = {"account"}",
                static row => Json.Read<Account>(row.GetString(0))!.LastSeen
            )
            .DefaultIfEmpty()
            .Max();

    /// <summary>The balance of a currency that doesn't refill by itself.</summary>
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

/// <summary>A balance that refills by itself: what it was at its last change, and when the next charge comes.</summary>
public sealed class RefillingBalance
{
    public int Value { get; set; }
    public int Max { get; set; }

    /// <summary>None while it is full, or each look at it would be a change.</summary>
    public DateTime NextCharge
    {
        get => Value < Max ? nextCharge : default;
        set => nextCharge = value;
    }

    DateTime nextCharge;

    /// <summary>Brings it to the moment.</summary>
    /// <param name="amount">What a charge adds.</param>
    public RefillingBalance AddDueCharges(DateTime now, int seconds, int amount = 1)
    {
        (Value, nextCharge) = Recharge.Calculate(Value, Max, nextCharge, now, seconds, amount);
        return this;
    }

    public void AdvanceNextCharge(TimeSpan by) => nextCharge = nextCharge.Earlier(by);

    /// <summary>Seconds, and never 0: the game would ask again at once.</summary>
    public int GetSecondsToNextCharge(DateTime now) => Math.Max(1, (int)Math.Ceiling((nextCharge - now).TotalSeconds));
}
