using Velmora.Data;

namespace Velmora;

/// <summary>The week of ghost PVP.</summary>
public sealed partial class VLUGhostPVPManager
{
    /// <summary>The difficulty at which the player wants her matches.</summary>
    public StageDifficulty PreferDifficulty { get; set; }

    public void ReceivePvpInfo(GetPvpInfoResponse reply) { }
    public void ReceivePvpMatchList(GetPvpMatchListResponse reply) { }
    public void ReceivePvpDefenseList(GetPvpDefenseListResponse reply) { }
    public void ReceiveMyPvpRanking(GetMyPvpRankingResponse reply) { }
    public void ReceivePvpRankingList(GetPvpRankingListResponse reply) { }
    public void ReceiveGetPvpRankingReward(GetPvpRankingRewardResponse reply) { }
    public void ReceiveRehearsalInfo(RehearsalInfo? info) { }
    public void ReceiveYearWeekLastDefSeq(int yearWeek, int lastDefenseSequence) { }
    public (AssetType Type, int Amount) GetRefreshCost() => default;
}
