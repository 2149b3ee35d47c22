using Orrik.Foundation;

namespace Velmora;

/// <summary>Where players compete: the ranked week, and duels.</summary>
[LoadingBlockDefinition(typeof(MainSceneContentsPopupLoadingBlock))]
public sealed class MainSceneContentsPopupGrandPrix : MainSceneContentsPopupBase
{
    const float RankShare = 0.58f;

    /// <summary>On it the week is settled.</summary>
    const int LastDay = 7;

    protected override string Title => "LOBBY_GRANDPRIX";

    protected override IEnumerable<VL2ButtonDirection> Cards()
    {
        float rank = WholeWidth * RankShare;
        yield return Card("CONTESTS_RANK", rank, "Textures/StoryCover/cover_encore", OnClick_Rank).Opens("GRANDPRIX_RANKING").Ticked("GP_RANKMODE_NEW");
        yield return Card("CONTESTS_DUELS", WholeWidth - rank - Theme.Gap, "Textures/Shop/casting_legend", OnClick_GhostPVP).Opens("GRANDPRIX_GHOSTPVP").Ticked("GP_GHOSTPVP_NEW");
    }

    void OnClick_Rank() => new WebRequest2().getRankReward().getRankStatus().LoadingRequest(_ =>
    {
        if (Data.Player.RankPlayManager.GetCurrentDay() == LastDay) Front.OpenPopup("RankPlayDeterminePopup");
        else Go(GameDefine.ENUM_SCENE_GP_RANK_PLAY);
    });

    void OnClick_GhostPVP() => new GhostPVPEnterProcessor(Data.Player.GhostPVPManager).Enter(fromMainLobby: true);
}
