namespace Velmora.Data;

/// <summary>Finds the tiers of the weekly ranking and their rewards.</summary>
public interface IRankMapper
{
    /// <summary>Returns the rewards on a day, by tier. The day has the format "yyyyMMdd".</summary>
    IReadOnlyDictionary<int, IRankTierRewardData> GetRewardList(string currentDay);

    /// <summary>
    /// Returns the tier of a place among <paramref name="total"/> players, or 0 if it belongs to none.
    /// </summary>
    int GetTier(int place, int total, DateTime day);
}

/// <summary>
/// Finds the tiers of the duels, in which players compete with recorded plays of others, and their rewards.
/// </summary>
public interface IGhostPVPMapper
{
    IReadOnlyDictionary<int, IRankTierRewardData> GetRewardList();
    IRankTierRewardData? GetRewardByTier(int tier);

    /// <summary>Returns the highest tier that a rating reaches, or 0 if it reaches none.</summary>
    int GetTier(int elo);

    string GetTierName(int tier);
    string GetTierRangeDesc(int tier);
    string GetTierEloDesc(int tier);

    /// <summary>
    /// Determines the price of replacing the rivals, which depends on how often the player has already done so. If the
    /// table has no row for this number, the result is false and the price is 0 gold.
    /// </summary>
    bool GetRefreshCost(int refreshCount, out AssetType priceType, out int price);
}
