using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Something that the player is given.</summary>
[SnakeCase]
public sealed class Reward
{
    public Reward() { }

    public Reward(RewardType type, int id, int value) => (Type, Id, Value) = (type, id, value);

    /// <summary>A reward as tables name it: a currency becomes the row of that currency.</summary>
    public Reward(IAssetMapper assetMapper, RewardType type, int id, int value)
        : this(type, id, value)
    {
        if (RewardTypeConverter.ToAssetType(type) is not AssetType.MaxAssetType and var currency)
            (Type, Id) = (RewardType.RT_ASSET, assetMapper.GetAssetId(currency));
    }

    public RewardType Type { get; set; }
    public int Id { get; set; }
    public int Value { get; set; }

    [JsonPropertyName("character_value")]
    public RewardCharacter? RewardCharacter { get; set; }

    [JsonPropertyName("staff_value")]
    public RewardStaff? RewardStaff { get; set; }
}
