using Orrik.Host;

namespace Velmora;

/// <summary>Tells the player that ghost PVP is closed until Monday.</summary>
public sealed class GhostPVPDeterminePopup : ContestPausePopup
{
    protected override string TitleKey => "GHOSTPVP_PAUSE";
    protected override int SecondsLeft => Player.GhostPVPManager.GetEndCycleRemainingSeconds();

    protected override IEnumerable<VL2ButtonDirection> CreateButtons()
    {
        yield return CreateRewardsButton<GhostPVPRewardListPopup>();
    }
}

/// <summary>Shows the reward for the player's tier of last week.</summary>
public sealed class GhostPVPGetRewardPopup : WeekRewardPopup
{
    const float TierSize = 96;

    public override void OnInitialize()
    {
        var last = GetParam<GhostPVPGetRewardPopupParam>();
        Details.With(
            TierRow.CreateBadge(last.LastRankingGrade, TierSize),
            Title(Tables.GhostPVPManager.GetTierName(last.LastRankingGrade))
        );
        Show(
            last.LastRanking,
            (last.Reward?.RewardList ?? []).Select(static row =>
                VL2Util.MakeRewardData(row.Reward.RewardType, row.Reward.RewardId, row.Reward.RewardValue)
            )
        );
    }
}
