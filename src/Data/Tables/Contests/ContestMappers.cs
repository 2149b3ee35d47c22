namespace Velmora.Data;

public interface IRankMapper
{
    /// <summary>The rewards of a day, written "yyyyMMdd", by tier.</summary>
    IReadOnlyDictionary<int, IRankTierRewardData> GetRewardList(string currentDay);
}

public interface IGhostPVPMapper
{
    IReadOnlyDictionary<int, IRankTierRewardData> GetRewardList();
    IRankTierRewardData? GetRewardByTier(int tier);
    string GetTierName(int tier);
    string GetTierRangeDesc(int tier);
    string GetTierEloDesc(int tier);

    /// <summary>What new opponents cost after so many; false, with no gold, where no row says it.</summary>
    bool GetRefreshCost(int refreshCount, out AssetType priceType, out int price);
}
