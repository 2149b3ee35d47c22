using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>How hard the player's week shall be.</summary>
public sealed class RankPatternSelectPopup : DifficultyChoicePopup
{
    protected override string Words => "GP_RANK_CHOICE";
}

public sealed class RankPatternSelectPopupParam : DifficultyChoiceParam;

/// <summary>On Sunday the week is settled.</summary>
public sealed class RankPlayDeterminePopup : PausePopup
{
    protected override string Words => "GP_RANK_PAUSE";
    protected override int SecondsLeft => Player.RankPlayManager.GetRemainTimeOfCurrentDay();

    protected override IEnumerable<VL2ButtonDirection> Buttons()
    {
        yield return RewardsWay<RankRewardListPopup>();
        yield return Way(
            "CONTESTS_BOARD",
            "chart",
            "OnClickLeaderBoard",
            () => NestedTrack.Show(RankBoardPopup.Create(Player.RankPlayManager.GetDifficulty()))
        );
    }
}

public sealed class RankGetRewardPopupParam : PopupParam
{
    public required IRankRewardData RankRewardData { get; init; }
}

/// <summary>What the player's place of last week earned. It is told once.</summary>
public sealed class RankGetRewardPopup : WeekRewardPopup
{
    public override void OnInitialize()
    {
        var last = Told<RankGetRewardPopupParam>().RankRewardData;
        Show(last.Ranking, (last.RewardList ?? []).Select(VL2Util.MakeRewardData));
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        Told<RankGetRewardPopupParam>().RankRewardData.Status = false;
    }
}

/// <summary>Celebrates a better place of the week.</summary>
[LoadingBlockDefinition(typeof(ContestPopupLoadingBlock))]
public sealed class RankUpPopup : CelebrationPopup
{
    const float PlaceSize = 240;
    const float WordsUp = 230;
    const float ScoreDown = 200;
    const float ScoreSize = 56;
    const double Whole = 0.8;

    readonly PlaceLabel RankNumberComp = new(PlaceSize, SKColors.White);
    readonly Label TotalScoreLabel = Text("", ScoreSize, SKColors.White);

    public override void OnInitialize()
    {
        var told = (RankUpPopupParam)((ContestPopupInitData)InitData!).Param!;
        RankNumberComp.Show(told.RankNumber);
        TotalScoreLabel.Text = $"{told.TotalScore:N0}";
    }

    protected override void Build() =>
        Celebrate(
            Headline("GP_RANK_NEW_PLACE").At(0, WordsUp),
            RankNumberComp,
            Column(0, Text("GP_RANK_TOTAL".UiLocalize(), Theme.Text.Body, Theme.White(0xd8)), TotalScoreLabel)
                .At(0, -ScoreDown)
        );

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Story_Unlock);
        Run(CloseLater(Whole));
    }
}
