using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Something that the player is given.</summary>
[SnakeCase]
public sealed partial class Reward
{
    public Reward() { }
    public Reward(RewardType type, int id, int value) => (Type, Id, Value) = (type, id, value);

    /// <summary>A reward as tables name it: a currency becomes the row of that currency.</summary>
    public Reward(IAssetMapper assetMapper, RewardType type, int id, int value) : this(type, id, value)
    {
        if (CurrencyOf(type) is { } currency) (Type, Id) = (RewardType.RT_ASSET, assetMapper.GetAssetId(currency));
    }

    public RewardType Type { get; set; }
    public int Id { get; set; }
    public int Value { get; set; }
    [JsonPropertyName("character_value")] public RewardCharacter? RewardCharacter { get; set; }
    [JsonPropertyName("staff_value")] public RewardStaff? RewardStaff { get; set; }

    static AssetType? CurrencyOf(RewardType type) => type switch
    {
        RewardType.RT_GOLD => AssetType.Gold,
        RewardType.RT_STAMINA => AssetType.Stamina,
        RewardType.RT_PRISMPOINT => AssetType.Cash,
        RewardType.RT_PVP_STAMINA => AssetType.PvpStamina,
        RewardType.RT_SOCIAL_POINT => AssetType.SocialPoint,
        RewardType.RT_MILEAGE => AssetType.Mileage,
        RewardType.RT_PVP_POINT => AssetType.PvpPoint,
        RewardType.RT_GACHA_ASSET_SUPER => AssetType.GachaAssetSuper,
        RewardType.RT_GACHA_ASSET_NORMAL => AssetType.GachaAssetNormal,
        RewardType.RT_PEAK_POINT => AssetType.PeakPoint,
        RewardType.RT_CHARGED_CASH => AssetType.ChargedCash,
        RewardType.RT_ACTION_POINT => AssetType.ActionPoint,
        _ => null,
    };
}
