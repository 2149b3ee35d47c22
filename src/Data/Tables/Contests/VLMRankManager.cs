namespace Velmora.Data;

/// <summary>What the weekly ranking earns.</summary>
public sealed partial class VLMRankManager() : TableManager("Rank"), IRankMapper
{
    public override IEnumerable<GameTable[]> Waves() => [];

    public IReadOnlyDictionary<int, IRankTierRewardData> GetRewardList(string currentDay) => new Dictionary<int, IRankTierRewardData>();
}
