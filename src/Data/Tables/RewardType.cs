using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The kinds of rewards.</summary>
[TypeConverter(typeof(RewardTypeConverter)), TableTexts(unknownValue: RewardType.RT_NONE, IsReadOnly = true)]
public enum RewardType
{
    [Text("NONE")] RT_NONE,
    [Text("ASSET")] RT_ASSET,
    [Text("GOLD")] RT_GOLD,
    [Text("STAMINA")] RT_STAMINA,
    [Text("CASH")] RT_PRISMPOINT,
    [Text("ITEM")] RT_ITEM,
    [Text("STAFF")] RT_STAFF,
    [Text("CHARACTER")] RT_CHARACTER,
    [Text("CHARACTER_PIECE")] RT_CHARACTER_PIECE,
    [Text("PVP_STAMINA")] RT_PVP_STAMINA,
    [Text("EXP")] RT_EXP,
    [Text("SOCIAL_POINT")] RT_SOCIAL_POINT,
    [Text("UNLOCK_STAFF")] RT_UNLOCK_STAFF,
    [Text("STAFF_ASSET")] RT_STAFF_ASSET,
    [Text("MILEAGE")] RT_MILEAGE,
    [Text("PVP_POINT")] RT_PVP_POINT,
    [Text("REPR_STAFF")] RT_REPR_STAFF,
    [Text("SUPER_GACHA")] RT_GACHA_ASSET_SUPER,
    [Text("NORMAL_GACHA")] RT_GACHA_ASSET_NORMAL,
    [Text("PEAK_POINT")] RT_PEAK_POINT,
    [Text("SONG")] RT_SONG,
    [Text("CONTENTS")] RT_CONTENTS,
    [Text("CHARACTER_DETAIL")] RT_CHARACTER_DETAIL,
    [Text("CHARGED_CASH")] RT_CHARGED_CASH,
    [Text("COSTUME")] RT_COSTUME,
    [Text("ACTION_POINT")] RT_ACTION_POINT,
    MAX,
}
// csharpier-ignore-end

public sealed class RewardTypeConverter : TableTextConverter<RewardType>
{
    static readonly AssetTypeConverter assets = new();

    /// <summary>
    /// Returns the currency of a reward, or <see cref="AssetType.MaxAssetType"/> if the reward isn't a currency.
    /// </summary>
    public static AssetType ToAssetType(RewardType type) => assets.DoConvertFrom(TableTexts<RewardType>.Format(type));
}
