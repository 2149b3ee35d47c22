using static Velmora.StageClearSceneConfig;

namespace Velmora;

/// <summary>Last page after a duel, with the player's tier and rating.</summary>
public sealed partial class PVPStatusPage : ContestStatusPage
{
    public override StageClearPageType CurrentPage => StageClearPageType.PVPStatusPage;

    public override void Initialize(InitDataBase initData)
    {
        base.Initialize(initData);
        tier.SetPvpTierSprite(Data.Play.PvpRankupResult?.NewRankGrade ?? 0);
        rating.Text = $"{Data.Play.PvpRankupResult?.NewElo ?? 0:N0}";
    }

    protected override void QueueUnlockPopups(StageClearSceneConfig scene)
    {
        scene.ShowMenuContentsUnlockPopup();
        scene.ShowPVPRankUpPopup();
        scene.ShowSongUnlockPopup();
        scene.ShowStoryEpisodeUnlockPopup();
    }
}
