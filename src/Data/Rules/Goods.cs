namespace Velmora.Data;

/// <summary>What shops sell, as the rewards that it brings.</summary>
public static class Goods
{
    /// <summary>No kind of reward for a pass: it brings its gems day by day.</summary>
    public static RewardType RewardType(this ProductBase product) =>
        TableTexts<RewardType>.ValueOf(TableTexts<GoodsType>.TextOf(product.GoodsType));
}
