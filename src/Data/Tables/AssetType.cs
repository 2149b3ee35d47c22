/*
 * Defines the currencies and the texts that stand for them in the tables. MaxAssetType has no text
 * of its own: it is the value for unknown texts and, being last, equals the number of real
 * currencies, 12.
 */
using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The currencies of an account.</summary>
[TypeConverter(typeof(AssetTypeConverter)), TableTexts(unknownValue: AssetType.MaxAssetType)]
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
// csharpier-ignore-end

public sealed class AssetTypeConverter : TableTextConverter<AssetType>;
