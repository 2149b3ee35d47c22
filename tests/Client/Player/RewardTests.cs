/*
 * Checks how currency rewards are turned into assets and how an unknown asset is reported.
 */
using Velmora.Data;

namespace Velmora.Tests;

public sealed class RewardTests
{
    sealed class Currencies : IAssetMapper
    {
        public AssetBase? GetAssetBase(int id) => null;

        /// <summary>
        /// RT_GOLD becomes ID 2 because Gold has the value 1. The ID passed with a currency, such
        /// as 999, is ignored.
        /// </summary>
        public int GetAssetId(AssetType type) => (int)type + 1;
    }

    [Theory]
    [InlineData(RewardType.RT_GOLD, 999, RewardType.RT_ASSET, 2)]
    [InlineData(RewardType.RT_PRISMPOINT, 0, RewardType.RT_ASSET, 1)]
    [InlineData(RewardType.RT_ITEM, 77, RewardType.RT_ITEM, 77)]
    public void A_currency_is_converted_to_the_asset_with_its_ID(RewardType type, int id, RewardType newType, int newId)
    {
        var reward = new Reward(new Currencies(), type, id, 500);
        Assert.Equal((newType, newId, 500), (reward.Type, reward.Id, reward.Value));
    }

    [Fact]
    public void An_unknown_asset_is_not_a_currency()
    {
        // Empty tables know no asset 5000, so the result is MaxAssetType, which stands for no
        // currency.
        VL2Util.tableDataManager = new();
        Assert.Equal(AssetType.MaxAssetType, VL2Util.GetAssetType(RewardType.RT_ASSET, 5000));
    }
}
