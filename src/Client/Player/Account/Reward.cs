using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>A reward for the player. The type determines which table the ID refers to.</summary>
[SnakeCase]
public sealed class Reward
{
    public Reward() { }

    public Reward(RewardType type, int id, int value)
    {
        Type = type;
        Id = id;
        Value = value;
    }

    /// <summary>
    /// Creates a reward from a row of the tables. A type that stands for a currency is converted to
    /// <see cref="RewardType.RT_ASSET"/> with the ID of that currency.
    /// </summary>
    public Reward(IAssetMapper assetMapper, RewardType type, int id, int value)
        : this(type, id, value)
    {
        var currency = RewardTypeConverter.ToAssetType(type);
        if (currency == AssetType.MaxAssetType)
            return;
        Type = RewardType.RT_ASSET;
        Id = assetMapper.GetAssetId(currency);
    }

    public RewardType Type { get; set; }
    public int Id { get; set; }
    public int Value { get; set; }

    [JsonPropertyName("character_value")]
    public RewardCharacter? RewardCharacter { get; set; }

    [JsonPropertyName("staff_value")]
    public RewardStaff? RewardStaff { get; set; }
}
