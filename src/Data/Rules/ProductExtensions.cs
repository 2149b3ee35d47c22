namespace Velmora.Data;

/// <summary>Converts the products of shops to rewards.</summary>
public static class ProductExtensions
{
    /// <summary>
    /// Returns the type of reward that a product contains. A pass has none, because it gives its gems day by day.
    /// </summary>
    public static RewardType GetRewardType(this ProductBase product) =>
        TableTexts<RewardType>.Parse(TableTexts<GoodsType>.Format(product.GoodsType));
}
