namespace Velmora.Data;

/// <summary>The tiers of the battles with other players' recordings.</summary>
public sealed partial class VLMGhostPVPManager() : TableManager("GhostPVP"), IGhostPVPMapper
{
    public override IEnumerable<GameTable[]> Waves() => [];

    public IReadOnlyDictionary<int, IRankTierRewardData> GetRewardList() => new Dictionary<int, IRankTierRewardData>();
    public IRankTierRewardData? GetRewardByTier(int tier) => null;
    public string GetTierName(int tier) => "";
    public string GetTierRangeDesc(int tier) => "";
    public string GetTierEloDesc(int tier) => "";
    public bool GetRefreshCost(int refreshCount, out AssetType priceType, out int price)
    {
        (priceType, price) = (AssetType.Gold, 0);
        return false;
    }
}
