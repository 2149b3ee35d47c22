using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Where players compete: the ranked week, and duels.</summary>
[LoadingBlockDefinition(typeof(MainSceneContentsPopupLoadingBlock))]
public sealed class MainSceneContentsPopupGrandPrix : MainSceneContentsPopupBase
{
    const float RankShare = 0.58f;
    const float Inwards = 24;

    /// <summary>On it the week is settled.</summary>
    const int LastDay = 7;

    readonly RankSummaryComponent rankSummary = new();
    readonly GhostPvpSummaryComponent duelSummary = new();

    protected override string Title => "LOBBY_GRANDPRIX";

    protected override void OnOpen()
    {
        base.OnOpen();
        rankSummary.Init(Data.Player.RankPlayManager);
        duelSummary.Init(Data.Player.GhostPVPManager);
        foreach (var summary in (ReadOnlySpan<Widget>)[rankSummary, duelSummary])
            summary.Object.Active = summary.Object.Above<VL2ButtonDirection>() is { LockedFlag: false };
    }

    protected override IEnumerable<VL2ButtonDirection> Cards()
    {
        float rank = WholeWidth * RankShare;
        yield return Card("CONTESTS_RANK", rank, "Textures/StoryCover/cover_encore", OnClick_Rank)
            .With(rankSummary.Inside(left: Inwards, top: Inwards))
            .Opens("GRANDPRIX_RANKING")
            .Ticked("GP_RANKMODE_NEW");
        yield return Card(
                "CONTESTS_DUELS",
                WholeWidth - rank - Theme.Gap,
                "Textures/Shop/casting_legend",
                OnClick_GhostPVP
            )
            .With(duelSummary.Inside(left: Inwards, top: Inwards))
            .Opens("GRANDPRIX_GHOSTPVP")
            .Ticked("GP_GHOSTPVP_NEW");
    }

    void OnClick_Rank() =>
        new WebRequest2()
            .getRankReward()
            .getRankStatus()
            .LoadingRequest(_ =>
            {
                if (Data.Player.RankPlayManager.GetCurrentDay() == LastDay)
                    Front.OpenPopup("RankPlayDeterminePopup");
                else
                    Go(GameDefine.ENUM_SCENE_GP_RANK_PLAY);
            });

    void OnClick_GhostPVP() => new GhostPVPEnterProcessor(Data.Player.GhostPVPManager).Enter(fromMainLobby: true);
}
