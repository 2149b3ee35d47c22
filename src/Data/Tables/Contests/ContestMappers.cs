namespace Velmora.Data;

public interface IRankMapper
{
    /// <summary>The rewards of a day, written "yyyyMMdd", by tier.</summary>
    IReadOnlyDictionary<int, IRankTierRewardData> GetRewardList(string currentDay);

    /// <summary>The tier of a place among so many; 0 where no row has it.</summary>
    int GetTier(int place, int total, DateTime day);
}

public interface IGhostPVPMapper
{
    IReadOnlyDictionary<int, IRankTierRewardData> GetRewardList();
    IRankTierRewardData? GetRewardByTier(int tier);

    /// <summary>The highest tier for which the rating is enough; 0 without one.</summary>
    int GetTier(int elo);

    string GetTierName(int tier);
    string GetTierRangeDesc(int tier);
    string GetTierEloDesc(int tier);

    /// <summary>What new opponents cost after so many; false, with no gold, where no row says it.</summary>
    bool GetRefreshCost(int refreshCount, out AssetType priceType, out int price);
}
