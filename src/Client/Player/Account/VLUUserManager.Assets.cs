using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Currencies that the player earns and spends. Each change is reported to the missions.
partial class VLUUserManager
{
    public int GetAssetCount(int assetId) => GetAssetCount(GetAssetType(assetId));

    public int GetAssetCount(AssetType type) =>
        type switch
        {
            AssetType.Cash => PrismPoint,
            AssetType.Gold => Asset.Gold,
            AssetType.Mileage => Asset.Mileage,
            AssetType.Stamina => Stamina,
            AssetType.PvpStamina => PvpStamina,
            AssetType.ActionPoint => ActionPoint,
            AssetType.SocialPoint => Asset.SocialPoint,
            AssetType.PvpPoint => Asset.PvpPoint,
            AssetType.GachaAssetNormal => Asset.NormalCastingBonus,
            AssetType.GachaAssetSuper => Asset.SuperCastingBonus,
            AssetType.PeakPoint => Asset.PeakPoint,
            AssetType.ChargedCash => ChargedPrismPoint,
            _ => 0,
        };

    public void AddAsset(Reward reward) => ChangeBalance(GetAssetType(reward.Id), reward.Value);

    public void ConsumeAsset(int assetId, int amount) => ConsumeAsset(GetAssetType(assetId), amount);

    /// <summary>
    /// Subtracts from a currency. For the bought part of the premium currency this only informs the missions, because
    /// the server sends the new balance separately.
    /// </summary>
    public void ConsumeAsset(AssetType type, int amount)
    {
        if (type == AssetType.ChargedCash)
            ReportToMissions(QuestEvents.CurrencySpent(type, amount));
        else
            ChangeBalance(type, -amount);
    }

    public void AddGold(int amount) => ChangeBalance(AssetType.Gold, amount);

    public void AddPrismPoint(int amount) => ChangeBalance(AssetType.Cash, amount);

    public void AddSocialPoint(int amount) => ChangeBalance(AssetType.SocialPoint, amount);

    public void AddMileage(int amount) => ChangeBalance(AssetType.Mileage, amount);

    public void AddNormalCastingBonus(int amount) => ChangeBalance(AssetType.GachaAssetNormal, amount);

    public void AddSuperCastingBonus(int amount) => ChangeBalance(AssetType.GachaAssetSuper, amount);

    public void AddPeakPoint(int amount) => ChangeBalance(AssetType.PeakPoint, amount);

    public void AddStamina(int amount) => ChangeBalance(AssetType.Stamina, amount);

    public void AddPvpStamina(int amount) => ChangeBalance(AssetType.PvpStamina, amount);

    public void AddActionPoint(int amount) => ChangeBalance(AssetType.ActionPoint, amount);

    public void AddCharacterInvenCount(int amount)
    {
        Asset = Asset with { CharacterInvenCount = Asset.CharacterInvenCount + amount };
        UpdateCharacterCount();
    }

    public void ConsumeNormalCastingBonus() => AddNormalCastingBonus(-GetConfigValue("GACHA_BONUS_NORMAL"));

    public void ConsumeSuperCastingBonus() => AddSuperCastingBonus(-GetConfigValue("GACHA_BONUS_SUPER"));

    public int GetSocialPointCapacity() => GetConfigValue("MAX_SOCIAL_POINT") - Asset.SocialPoint;

    public bool CheckPrismPoint(int amount) => PrismPoint >= amount;

    /// <summary>
    /// Subtracts from the premium currency. The caller has checked that the balance is sufficient. Always returns true.
    /// </summary>
    public bool UsePrismPoint(int amount)
    {
        AddPrismPoint(-amount);
        return true;
    }

    public bool UseGold(int amount)
    {
        AddGold(-amount);
        return true;
    }

    /// <summary>
    /// Updates the account after the player has bought more space for stars. Each purchase has its own price.
    /// </summary>
    public void UpdateCharacterInven(AssetType paidWith)
    {
        if (characterInvenMapper?.GetBuyInvenBase(Asset.CharacterInvenBuyCount) is not { } offer)
            return;
        Asset = Asset with { CharacterInvenBuyCount = Asset.CharacterInvenBuyCount + 1 };
        AddCharacterInvenCount(offer.Amount);
        if (paidWith == AssetType.Gold)
            AddGold(-offer.Gold);
        else if (paidWith == AssetType.Cash)
            AddPrismPoint(-offer.Cash);
    }

    /// <summary>Notifies subscribers that the number of stars or the space for them has changed.</summary>
    public void UpdateCharacterCount() => changeTracker.UpdateProperty("CharacterInvenCount");

    public void UpdateAdventureAsset(int exchangeCount)
    {
        Asset = Asset with { ActionPointExchangeCount = exchangeCount };
        changeTracker.UpdateProperty("ActionPoint");
    }

    public void AddQuickPlayClearCount(int count)
    {
        if (count > 0 && Asset.QuickPlayClearCount == 0)
        {
            const string milestone = "af_soloplay_fist_clear";
            FA.LogScreen(milestone);
            AppsflyerInstance.TrackRichEvent(milestone);
        }
        Asset = Asset with { QuickPlayClearCount = Asset.QuickPlayClearCount + count };
    }

    AssetType GetAssetType(int assetId) => assetMapper?.GetAssetBase(assetId)?.Type ?? AssetType.MaxAssetType;

    int GetConfigValue(string key) => configMapper?.GetConfigValue(key, 0) ?? 0;

    /// <summary>
    /// Changes the balance of a currency, then notifies subscribers and missions. Currencies that the game doesn't
    /// count are ignored. Currencies that recharge may exceed their maximum, but stamina that doesn't fit is not added:
    /// the server sends it by mail instead.
    /// </summary>
    void ChangeBalance(AssetType type, int amount)
    {
        // Even if stamina doesn't fit, subscribers are notified, because its maximum may have changed.
        // csharpier-ignore
        switch (type)
        {
            case AssetType.Cash: Asset = Asset with { PrismPoint = Asset.PrismPoint + amount }; break;
            case AssetType.Gold: Asset = Asset with { Gold = Asset.Gold + amount }; break;
            case AssetType.Mileage: Asset = Asset with { Mileage = Asset.Mileage + amount }; break;
            case AssetType.SocialPoint: Asset = Asset with { SocialPoint = Asset.SocialPoint + amount }; break;
            case AssetType.GachaAssetNormal: Asset = Asset with { NormalCastingBonus = Asset.NormalCastingBonus + amount }; break;
            case AssetType.GachaAssetSuper: Asset = Asset with { SuperCastingBonus = Asset.SuperCastingBonus + amount }; break;
            case AssetType.PeakPoint: Asset = Asset with { PeakPoint = Asset.PeakPoint + amount }; break;
            case AssetType.Stamina when amount > Math.Max(0, GetStaminaCapacity()): break;
            case AssetType.Stamina: staminaTimer.Add(amount); break;
            case AssetType.PvpStamina: pvpStaminaTimer.Add(amount); break;
            case AssetType.ActionPoint: actionPointTimer.Add(amount); break;
            default: return;
        }
        changeTracker.UpdateProperty(GetValueKey(type));
        ReportToMissions(
            amount > 0 ? QuestEvents.CurrencyEarned(type, amount) : QuestEvents.CurrencySpent(type, -amount)
        );
    }

    static string GetValueKey(AssetType type) =>
        type switch
        {
            AssetType.Cash => "PrismPoint",
            AssetType.GachaAssetNormal => "NormalCastingBonus",
            AssetType.GachaAssetSuper => "SuperCastingBonus",
            _ => type.ToString(),
        };
}
