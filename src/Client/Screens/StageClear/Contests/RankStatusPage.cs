using Orrik.Foundation;
using static Velmora.StageClearSceneConfig;

namespace Velmora;

/// <summary>
/// Last page after a rank play, with the player's rank of the week. A better rank is shown with an animation.
/// </summary>
public sealed partial class RankStatusPage : ContestStatusPage
{
    public override StageClearPageType CurrentPage => StageClearPageType.RankStatusPage;

    public override void Initialize(InitDataBase initData)
    {
        base.Initialize(initData);
        RankNumberComp.UpdateUI(Data.Play.RankUpResult?.NewRank ?? 0);
        TotalScoreLabel.Text = $"{Data.Mappers.Player.RankPlayManager.GetTotalScore():N0}";
    }

    public override void ShowPopups()
    {
        if (Data.Play.RankUpResult is { } rank && rank.NewRank < rank.PrevRank)
        {
            clips.Play(RankUpClip);
            AppsflyerInstance.RankmodeInEvent();
        }
        base.ShowPopups();
    }

    /// <summary>Continues with the manager's page.</summary>
    public void OnClickRightArrow()
    {
        OnSequenceNext();
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        ContinueButton.Object.Active = false;
        Data.Parent.OpenManagerPage_WaitUntilNoPopup();
    }

    protected override void QueueUnlockPopups(StageClearSceneConfig scene)
    {
        scene.ShowMenuContentsUnlockPopup();
        scene.ShowSongUnlockPopup();
        scene.ShowStoryEpisodeUnlockPopup();
    }
}
