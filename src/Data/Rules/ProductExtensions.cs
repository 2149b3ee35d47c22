namespace Velmora.Data;

/// <summary>What shops sell, as the rewards that it brings.</summary>
public static class ProductExtensions
{
    /// <summary>No kind of reward for a pass: it brings its gems day by day.</summary>
    public static RewardType GetRewardType(this ProductBase product) =>
        TableTexts<RewardType>.Parse(TableTexts<GoodsType>.Format(product.GoodsType));
}
