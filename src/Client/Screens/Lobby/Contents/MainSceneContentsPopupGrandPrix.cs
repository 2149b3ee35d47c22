using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Leads to the contests between players: rank play and duels.</summary>
[LoadingBlockDefinition(typeof(MainSceneContentsPopupLoadingBlock))]
public sealed class MainSceneContentsPopupGrandPrix : MainSceneContentsPopupBase
{
    const float RankWidthFraction = 0.58f;
    const float SummaryMargin = 24;

    readonly RankSummaryComponent rankSummary = new();
    readonly GhostPvpSummaryComponent duelSummary = new();

    protected override string Title => "LOBBY_GRANDPRIX";

    protected override void OnOpen()
    {
        base.OnOpen();
        rankSummary.Init(Data.Player.RankPlayManager);
        duelSummary.Init(Data.Player.GhostPVPManager);
        foreach (var summary in (ReadOnlySpan<Widget>)[rankSummary, duelSummary])
            summary.Object.Active = summary.Object.FindInParents<VL2ButtonDirection>() is { LockedFlag: false };
    }

    protected override IEnumerable<VL2ButtonDirection> CreateCards()
    {
        float rankWidth = BodyWidth * RankWidthFraction;
        yield return CreateCard("CONTESTS_RANK", rankWidth, "Textures/StoryCover/cover_encore", OnClick_Rank)
            .With(rankSummary.AnchoredInParent(left: SummaryMargin, top: SummaryMargin))
            .UnlockedBy("GRANDPRIX_RANKING")
            .WithTickerBadge("GP_RANKMODE_NEW");
        yield return CreateCard(
                "CONTESTS_DUELS",
                BodyWidth - rankWidth - Theme.Gap,
                "Textures/Shop/casting_legend",
                OnClick_GhostPVP
            )
            .With(duelSummary.AnchoredInParent(left: SummaryMargin, top: SummaryMargin))
            .UnlockedBy("GRANDPRIX_GHOSTPVP")
            .WithTickerBadge("GP_GHOSTPVP_NEW");
    }

    void OnClick_Rank() =>
        new WebRequest2()
            .getRankReward()
            .getRankStatus()
            .LoadingRequest(_ =>
            {
                if (Data.Player.RankPlayManager.GetCurrentDay() == VLURankPlayManager.LastDay)
                    UI.OpenPopup("RankPlayDeterminePopup");
                else
                    OpenScene(GameDefine.ENUM_SCENE_GP_RANK_PLAY);
            });

    void OnClick_GhostPVP() => new GhostPVPEnterProcessor(Data.Player.GhostPVPManager).Enter(fromMainLobby: true);
}
