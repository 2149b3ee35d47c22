using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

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

    [JsonPropertyName("character_value"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public RewardCharacter? RewardCharacter { get; set; }

    [JsonPropertyName("staff_value"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public RewardStaff? RewardStaff { get; set; }
}

/// <summary>The inventory IDs of the stars that the player received with a reward.</summary>
public sealed class RewardCharacter
{
    [JsonPropertyName("inven_id")]
    public List<int> InvenIds { get; set; } = [];
}

/// <summary>The inventory ID of the staff member that the player received with a reward.</summary>
public sealed class RewardStaff
{
    [JsonPropertyName("inven_id")]
    public int InvenId { get; set; }
}
