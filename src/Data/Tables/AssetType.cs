namespace Velmora.Data;

/// <summary>The currencies that a player's account counts.</summary>
public enum AssetType
{
    Cash, Gold, Mileage, Stamina, PvpStamina, SocialPoint, PvpPoint, GachaAssetNormal, GachaAssetSuper, PeakPoint, ChargedCash, ActionPoint,
    MaxAssetType,
}
