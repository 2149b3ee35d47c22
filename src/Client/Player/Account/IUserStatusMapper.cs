using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Values of the player's that tell when they change.</summary>
public interface IObservableValues
{
    /// <summary>Tells changes of a value by its key, such as "Gold".</summary>
    void RegisterSubscriber(OnPropertyChangedCallback<int> callback, string key);
    void RemoveSubscriber(OnPropertyChangedCallback<int> callback);

    /// <summary>The same for several values, for as long as the owner lives.</summary>
    void Observe(Component owner, OnPropertyChangedCallback<int> callback, params ReadOnlySpan<string> keys);
}

/// <summary>What screens ask about the account.</summary>
public interface IUserStatusMapper : IUserStaminaMapper, IObservableValues
{
    int Guid { get; }
    int Level { get; }

    /// <summary>How much of the level is done, 0 to 1.</summary>
    float ExpRatio { get; }

    int RemainExp { get; }

    /// <summary>With what the player begins a play.</summary>
    int HP { get; }

    /// <summary>The account as it is now. Ask anew after a change.</summary>
    GameAsset Asset { get; }

    bool IsNickNameEmpty { get; }
    void SetNickName(string? nickname);
    int GetAssetCount(AssetType type);
    int GetAssetCount(int assetId);

    /// <param name="exp">Not needed: what is left within a level follows from the gain.</param>
    AddExpToUserResult AddExp(int level, int exp, bool levelUp, int deltaExp);

    /// <summary>Tells each new level, for as long as the account is there.</summary>
    void RegisterOnLevelUpCallback(Action<int> callback);
}

/// <summary>The balances that recharge by themselves.</summary>
public interface IUserStaminaMapper
{
    int Stamina { get; }
    int StaminaRechargeRemainingSeconds { get; }
    int PvpStamina { get; }
    int PvpStaminaRechargeRemainingSeconds { get; }
    int ActionPoint { get; }
    int ActionPointRechargeRemainingSeconds { get; }
    int ExpBoostRemainSeconds { get; }

    /// <summary>How much more the player can hold.</summary>
    int GetStaminaCapacity();

    bool CheckStamina(int amount);
    bool UseStamina(int amount);
    bool CheckPvpStamina(int amount);
    bool UsePvpStamina(int amount);
    bool CheckActionPoint(int amount);
    bool UseActionPoint(int amount);
}

/// <summary>The premium currency. Its parts are -1 until the server has told them.</summary>
public interface IUserPrismPointMapper
{
    int PrismPoint { get; }
    int ChargedPrismPoint { get; }
    int FreePrismPoint { get; }
    int GetSocialPointCapacity();
    bool CheckPrismPoint(int amount);
    bool UsePrismPoint(int amount);
}

/// <summary>A manager with something to tell the player while the game doesn't run.</summary>
public interface ILocalPushReserveDataMapper
{
    void ReserveLocalPush();
    void CancelLocalPush();
}
