using System.ComponentModel;

namespace Velmora.Data;

/// <summary>The currencies that a player's account counts.</summary>
[TypeConverter(typeof(AssetTypeConverter)), TableTexts(AssetType.MaxAssetType)]
public enum AssetType
{
    [Text("CASH")] Cash,
    [Text("GOLD")] Gold,
    [Text("MILEAGE")] Mileage,
    [Text("STAMINA")] Stamina,
    [Text("PVP_STAMINA")] PvpStamina,
    [Text("SOCIAL_POINT")] SocialPoint,
    [Text("PVP_POINT")] PvpPoint,
    [Text("NORMAL_GACHA")] GachaAssetNormal,
    [Text("SUPER_GACHA")] GachaAssetSuper,
    [Text("PEAK_POINT")] PeakPoint,
    [Text("CHARGED_CASH")] ChargedCash,
    [Text("ACTION_POINT")] ActionPoint,
    MaxAssetType,
}

public sealed class AssetTypeConverter : TableTextConverter<AssetType>;
