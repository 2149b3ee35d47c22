using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Values of the player that notify subscribers of changes.</summary>
public interface IObservableValues
{
    /// <summary>
    /// Subscribes to changes of one value by its key, such as "Gold". A callback can be subscribed only once.
    /// </summary>
    void RegisterSubscriber(OnPropertyChangedCallback<int> callback, string key);
    void RemoveSubscriber(OnPropertyChangedCallback<int> callback);

    /// <summary>Subscribes to changes of several values until the owner is destroyed.</summary>
    void Observe(Component owner, OnPropertyChangedCallback<int> callback, params ReadOnlySpan<string> keys);
}

/// <summary>Gives screens access to the player's account.</summary>
public interface IUserStatusMapper : IUserStaminaMapper, IObservableValues
{
    int Guid { get; }
    int Level { get; }

    /// <summary>Progress within the current level, from 0 to 1.</summary>
    float ExpRatio { get; }

    /// <summary>Experience points that are missing for the next level.</summary>
    int RemainExp { get; }

    /// <summary>Health points with which the player starts a play.</summary>
    int HP { get; }

    /// <summary>The current account. The record is immutable, so read this property again after a change.</summary>
    GameAsset Asset { get; }

    bool IsNickNameEmpty { get; }
    void SetNickName(string nickname);
    int GetAssetCount(AssetType type);
    int GetAssetCount(int assetId);

    /// <summary>Adds experience points and sets the new level.</summary>
    /// <param name="exp">Ignored. The new value is calculated from <paramref name="deltaExp"/>.</param>
    AddExpToUserResult AddExp(int level, int exp, bool levelUp, int deltaExp);

    /// <summary>Registers a callback for each new level. It stays registered until the account is reset.</summary>
    void RegisterOnLevelUpCallback(Action<int> callback);
}

/// <summary>The currencies that recharge over time, and the experience booster.</summary>
public interface IUserStaminaMapper
{
    int Stamina { get; }
    int StaminaRechargeRemainingSeconds { get; }
    int PvpStamina { get; }
    int PvpStaminaRechargeRemainingSeconds { get; }
    int ActionPoint { get; }
    int ActionPointRechargeRemainingSeconds { get; }
    int ExpBoostRemainSeconds { get; }

    /// <summary>Returns how much more stamina the player can hold.</summary>
    int GetStaminaCapacity();

    bool CheckStamina(int amount);
    bool UseStamina(int amount);
    bool CheckPvpStamina(int amount);
    bool UsePvpStamina(int amount);
    bool CheckActionPoint(int amount);
    bool UseActionPoint(int amount);
}

/// <summary>
/// The premium currency, of which one part was bought and the other was free. Both parts are -1 until the server has
/// sent them.
/// </summary>
public interface IUserPrismPointMapper
{
    int PrismPoint { get; }
    int ChargedPrismPoint { get; }
    int FreePrismPoint { get; }

    /// <summary>Returns how many more friendship points the player can hold.</summary>
    int GetSocialPointCapacity();
    bool CheckPrismPoint(int amount);
    bool UsePrismPoint(int amount);
}

/// <summary>A manager that notifies the player of events while the game is not running.</summary>
public interface ILocalPushReserveDataMapper
{
    void ReserveLocalPush();
    void CancelLocalPush();
}
