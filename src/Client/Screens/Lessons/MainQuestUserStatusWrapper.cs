/*
 * Presents the player's account with extra gold on top, so that a lesson can show an amount the
 * player doesn't own. The extra gold is added whenever a balance is read and is never written to
 * the account. Everything else is read from the account and, when spent or changed, changes the
 * account itself.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>The player's account together with gold that only exists in a lesson of the story.</summary>
public sealed class MainQuestUserStatusWrapper(VLUUserManager account, IAssetMapper assets)
    : IUserStatusMapper,
        IUserPrismPointMapper,
        IUserThemeMapper
{
    /// <summary>
    /// Setting this notifies nobody, because subscribers are registered with the account. Setting
    /// it to 0 makes the balances below equal to the player's own again.
    /// </summary>
    public int DummyGold { get; set; }

    /// <summary>
    /// Built anew on each read from a copy, so the account's own Asset doesn't contain the lesson's
    /// gold.
    /// </summary>
    public GameAsset Asset => account.Asset with { Gold = account.Asset.Gold + DummyGold };

    /// <summary>
    /// With 500 gold owned and a DummyGold of 1000, this returns 1500 for gold. Other types return
    /// the account's count unchanged.
    /// </summary>
    public int GetAssetCount(AssetType type) => account.GetAssetCount(type) + (type == AssetType.Gold ? DummyGold : 0);

    /// <summary>
    /// Finds the type of the asset and uses the overload above, so gold that is looked up by id
    /// includes the lesson's gold too. An unknown id counts as 0.
    /// </summary>
    public int GetAssetCount(int assetId) => assets.GetAssetBase(assetId) is { } asset ? GetAssetCount(asset.Type) : 0;

    public int Guid => account.Guid;
    public int Level => account.Level;
    public float ExpRatio => account.ExpRatio;
    public int RemainExp => account.RemainExp;
    public int HP => account.HP;
    public bool IsNickNameEmpty => account.IsNickNameEmpty;

    public void SetNickName(string nickname) => account.SetNickName(nickname);

    public AddExpToUserResult AddExp(int level, int exp, bool levelUp, int deltaExp) =>
        account.AddExp(level, exp, levelUp, deltaExp);

    public void RegisterOnLevelUpCallback(Action<int> callback) => account.RegisterOnLevelUpCallback(callback);

    /// <summary>
    /// Callbacks go directly to the account and stay there until they are removed, even if this
    /// wrapper is no longer used.
    /// </summary>
    public void RegisterSubscriber(OnPropertyChangedCallback<int> callback, string key) =>
        account.RegisterSubscriber(callback, key);

    public void RemoveSubscriber(OnPropertyChangedCallback<int> callback) => account.RemoveSubscriber(callback);

    public void Observe(Component owner, OnPropertyChangedCallback<int> callback, params ReadOnlySpan<string> keys) =>
        account.Observe(owner, callback, keys);

    public int Stamina => account.Stamina;
    public int StaminaRechargeRemainingSeconds => account.StaminaRechargeRemainingSeconds;
    public int PvpStamina => account.PvpStamina;
    public int PvpStaminaRechargeRemainingSeconds => account.PvpStaminaRechargeRemainingSeconds;
    public int ActionPoint => account.ActionPoint;
    public int ActionPointRechargeRemainingSeconds => account.ActionPointRechargeRemainingSeconds;
    public int ExpBoostRemainSeconds => account.ExpBoostRemainSeconds;

    public int GetStaminaCapacity() => account.GetStaminaCapacity();

    public bool CheckStamina(int amount) => account.CheckStamina(amount);

    /// <summary>
    /// Spends the player's real stamina, since only gold has a separate amount for the lesson.
    /// </summary>
    public bool UseStamina(int amount) => account.UseStamina(amount);

    public bool CheckPvpStamina(int amount) => account.CheckPvpStamina(amount);

    public bool UsePvpStamina(int amount) => account.UsePvpStamina(amount);

    public bool CheckActionPoint(int amount) => account.CheckActionPoint(amount);

    public bool UseActionPoint(int amount) => account.UseActionPoint(amount);

    public int PrismPoint => account.PrismPoint;
    public int ChargedPrismPoint => account.ChargedPrismPoint;
    public int FreePrismPoint => account.FreePrismPoint;

    public int GetSocialPointCapacity() => account.GetSocialPointCapacity();

    public bool CheckPrismPoint(int amount) => account.CheckPrismPoint(amount);

    public bool UsePrismPoint(int amount) => account.UsePrismPoint(amount);

    public string GetCurrentThemeKey() => account.GetCurrentThemeKey();
}
