using Velmora.Data;

namespace Velmora;

/// <summary>The account: its balances, its level, and what recharges by itself.</summary>
public sealed partial class VLUUserManager
{
    public GameAsset Asset { get; private set; } = new();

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
