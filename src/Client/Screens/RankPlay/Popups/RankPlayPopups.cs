/*
 * Holds the small popups around a week of rank play: choosing a difficulty, the pause, last week's
 * reward and a new rank. Their base classes supply most of the layout and behavior, and the
 * classes here add text keys, buttons and values. The two popups that present a result fill their
 * controls from the param in OnInitialize and leave to OnOpen what may happen only once they are
 * really shown.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Lets the player select the difficulty for a week of rank play.</summary>
public sealed class RankPatternSelectPopup : DifficultyChoicePopup
{
    protected override string TitleKey => "GP_RANK_CHOICE";
}

public sealed class RankPatternSelectPopupParam : DifficultyChoiceParam;

/// <summary>
/// Tells the player that rank play is closed on Sunday, while the results of the week are calculated.
/// </summary>
public sealed class RankPlayDeterminePopup : ContestPausePopup
{
    protected override string TitleKey => "GP_RANK_PAUSE";
    protected override int SecondsLeft => Player.RankPlayManager.GetRemainTimeOfCurrentDay();

    /// <summary>
    /// The button reads the difficulty when it is clicked, not when it is created, so the board
    /// opens with the current one.
    /// </summary>
    protected override IEnumerable<VL2ButtonDirection> CreateButtons()
    {
        yield return CreateRewardsButton<RankRewardListPopup>();
        yield return CreateLinkButton(
            "CONTESTS_BOARD",
            "chart",
            "OnClickLeaderBoard",
            () => NestedTrack.Show(RankBoardPopup.Create(Player.RankPlayManager.GetDifficulty()))
        );
    }
}

public sealed class RankGetRewardPopupParam : PopupParam
{
    /// <summary>
    /// The popup writes to this object as well: OnOpen clears its Status.
    /// </summary>
    public required IRankRewardData RankRewardData { get; init; }
}

/// <summary>Shows the reward for the player's rank of last week, but only once.</summary>
public sealed class RankGetRewardPopup : WeekRewardPopup
{
    public override void OnInitialize()
    {
        var last = GetParam<RankGetRewardPopupParam>().RankRewardData;
        Show(last.Ranking, last.RewardList.Select(VL2Util.MakeRewardData));
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        // Clearing the status marks the reward as shown. This waits for OnOpen, so a popup that is
        // initialized but not opened leaves it set.
        GetParam<RankGetRewardPopupParam>().RankRewardData.Status = false;
    }
}

/// <summary>Celebrates a higher rank in the current week.</summary>
[LoadingBlockDefinition(typeof(ContestPopupLoadingBlock))]
public sealed class RankUpPopup : CelebrationPopup
{
    const float RankSize = 240;
    const float HeadlineOffsetY = 230;
    /// <summary>
    /// Distance below the center, as Build negates it, whereas HeadlineOffsetY points upwards.
    /// </summary>
    const float ScoreOffsetY = 200;
    const float ScoreSize = 56;
    const double TotalSeconds = 0.8;

    readonly RankLabel RankNumberComp = new(RankSize, SKColors.White);
    readonly Label TotalScoreLabel = Text("", ScoreSize, SKColors.White);

    public override void OnInitialize()
    {
        // The param is wrapped in the init data of the loading block named in the attribute, hence
        // the two casts.
        var param = (RankUpPopupParam)((ContestPopupInitData)InitData!).Param!;
        RankNumberComp.Show(param.RankNumber);
        TotalScoreLabel.Text = $"{param.TotalScore:N0}";
    }

    /// <summary>
    /// Both labels are fields that exist before this runs, so the values from OnInitialize do not
    /// depend on whether the layout is already built.
    /// </summary>
    protected override void Build() =>
        SetCelebrationContent(
            CreateHeadline("GP_RANK_NEW_PLACE").At(0, HeadlineOffsetY),
            RankNumberComp,
            Column(0, Text("GP_RANK_TOTAL".UiLocalize(), Theme.FontSizes.Body, Theme.White(0xd8)), TotalScoreLabel)
                .At(0, -ScoreOffsetY)
        );

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Story_Unlock);
        // The delay starts on opening, so time spent on loading does not shorten the 0.8 s.
        Run(CloseAfterDelay(TotalSeconds));
    }
}
