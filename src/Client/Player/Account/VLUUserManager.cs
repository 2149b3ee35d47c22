using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>The account: its balances, its level, and what recharges by itself.</summary>
public sealed partial class VLUUserManager : IUserStatusMapper, IUserPrismPointMapper, IUserThemeMapper, ILocalPushReserveDataMapper
{
    public GameAsset Asset { get; private set; } = new();

    public void Initialize(
        IConfigMapper configMapper, IUserExpMapper userExpMapper, IUserLevelRewardMapper userLevelRewardMapper, ICharacterInvenMapper characterInvenMapper,
        IAssetMapper assetMapper, IUserQuestMapper userQuestMapper, IThemeDefineMapper themeMapper) { }

    public int Guid => Asset.Guid;
    public int Level => Asset.Level;
    public float ExpRatio => 0;
    public int RemainExp => 0;
    public int HP => 0;
    public bool IsNickNameEmpty => string.IsNullOrEmpty(Asset.NickName);
    public int Stamina => 0;
    public int StaminaRechargeRemainingSeconds => 0;
    public int PvpStamina => 0;
    public int PvpStaminaRechargeRemainingSeconds => 0;
    public int ActionPoint => 0;
    public int ActionPointRechargeRemainingSeconds => 0;
    public int ExpBoostRemainSeconds => 0;
    public int PrismPoint => Asset.PrismPoint;
    public int ChargedPrismPoint => -1;
    public int FreePrismPoint => -1;
    public int GetAssetCount(AssetType type) => 0;
    public int GetAssetCount(int assetId) => 0;
    public AddExpToUserResult AddExp(int level, int exp, bool levelUp, int deltaExp) => new(0, 0, 0, 0, 0, 0);
    public void RegisterOnLevelUpCallback(Action<int> callback) { }
    public void RegisterSubscriber(OnPropertyChangedCallback<int> callback, string key) { }
    public void RemoveSubscriber(OnPropertyChangedCallback<int> callback) { }
    public int GetStaminaCapacity() => 0;
    public int GetSocialPointCapacity() => 0;
    public bool CheckStamina(int amount) => false;
    public bool CheckPvpStamina(int amount) => false;
    public bool CheckActionPoint(int amount) => false;
    public bool CheckPrismPoint(int amount) => false;
    public string GetCurrentThemeKey() => "";
    public void ReserveLocalPush() { }
    public void CancelLocalPush() { }
    public void SetUserAsset(GameAsset asset) { }
    public void SetUserStamina(StaminaInfo stamina) { }
    public void SetCashInfo(CashInfo? info) { }
    public void SetNickName(string? nickname) { }
    public void SetRegionId(int regionId) { }
    public void SetRepresentativeCharacterInvenId(int invenId) { }
    public void AddAsset(Reward reward) { }
    public void AddGold(int amount) { }
    public void AddPeakPoint(int amount) { }
    public void AddQuickPlayClearCount(int count) { }
    public void ConsumeAsset(AssetType type, int amount) { }
    public void ConsumeAsset(int assetId, int amount) { }
    public void ConsumeNormalCastingBonus() { }
    public void ConsumeSuperCastingBonus() { }
    public bool UseGold(int amount) => false;
    public bool UsePrismPoint(int amount) => false;
    public bool UseStamina(int amount) => false;
    public bool UsePvpStamina(int amount) => false;
    public bool UseActionPoint(int amount) => false;
    public void UpdateAdventureAsset(int exchangeCount) { }
    public void UpdateCharacterCount() { }
    public void UpdateCharacterInven(AssetType paidWith) { }
}
