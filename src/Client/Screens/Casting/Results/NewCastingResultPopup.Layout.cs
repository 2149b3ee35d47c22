using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class NewCastingResultPopup
{
    const float BalloonLeft = 120;
    const float BalloonTop = 720;
    const float BalloonWidth = 860;
    const float BalloonPadding = 48;
    const float CommentFontSize = 36;
    const float AgainButtonWidth = 580;
    const float DoneButtonWidth = 260;
    const float NextArrowMargin = 26;
    const float NextArrowSpace = NextArrowMargin + ContinueArrow.ArrowWidth + 10;

    readonly Image film = new();
    readonly VL2VideoController video;
    readonly Widget stagePage = new();
    readonly AnimationPlayer clips;
    readonly Label commentLabel = new()
    {
        Size = CommentFontSize,
        Color = Theme.TextColor,
        Align = TextAlign.Left,
        Width = BalloonWidth - BalloonPadding - NextArrowSpace,
        Overflow = Overflow.GrowVertically,
    };
    readonly ContinueArrow nextArrow = new();
    readonly Column balloon;
    readonly IconLabel counter = new(
        Theme.BadgeStyles.FreeSize,
        Theme.BadgeStyles.PillColor,
        image: null,
        Text("", color: SKColors.White)
    );
    readonly Row skipButtons;
    readonly Row endButtons;
    readonly IconLabel allSkipButton = StoryControls.CreateButton("fast", "CASTING_SKIP_ALL");
    readonly CastingButton againButton = new(1, AgainButtonWidth, "STAR_CAST_AGAIN".UiLocalize())
    {
        Style = ButtonStyles.Secondary,
    };
    readonly VL2ButtonDirection detailButton = RoundButton("info");
    readonly CastingResult castingResult = new();

    /// <summary>The stage of the current star.</summary>
    CastingStage stage = new();

    /// <summary>Shows the next star, so that she can fade in while the current one is still visible.</summary>
    CastingStage nextStage = new();

    public NewCastingResultPopup()
    {
        clips = stagePage.Object.Add<AnimationPlayer>();
        video = film.Object.Add<VL2VideoController>();
        video.autoOpen = false;
        video.applier = new VL2VideoApplyToWidget { TargetTexture = film };
        balloon = new Column()
            .Padded(BalloonPadding, BalloonPadding - 8, NextArrowSpace, BalloonPadding - 8)
            .WithBackground(new(0, 0, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] })
            .With(commentLabel, nextArrow.AnchoredInParent(right: NextArrowMargin, bottom: NextArrowMargin));
        balloon.Pivot = Pivot.TopLeft;
        skipButtons = Row(
            Theme.TopBarGap,
            StoryControls.CreateButton("skip", "STORY_SKIP").OnClick(OnClickSkip),
            allSkipButton.OnClick(OnClickAllSkip)
        );
        endButtons = Row(
            Theme.Gap,
            detailButton.OnClick(OnClickDetailInfo),
            againButton.OnClick(OnClickCastingAgain),
            Button(GetPositiveText(""), ButtonStyles.Primary, DoneButtonWidth, Theme.Buttons.MainHeight).OnClick(Close)
        );
    }

    public override void OnInitialize() => allSkipButton.Object.Active = Stars.Count > 1;

    protected override void Build()
    {
        stagePage.Object.Active =
            nextStage.Object.Active =
            balloon.Object.Active =
            counter.Object.Active =
            endButtons.Object.Active =
            castingResult.Object.Active =
                false;
        SetOverlayContent(
            new Shape(Screen.Width, Screen.Height, Theme.Night).CoveringWindow(),
            stagePage.With(nextStage, stage, balloon.AtTopLeft(BalloonLeft, BalloonTop)),
            film.CoveringWindow(),
            TouchBlocker(OnClickSkip),
            counter.Anchored(left: Theme.Margin, top: StoryControls.Top),
            skipButtons.Anchored(top: StoryControls.Top, right: Theme.Margin),
            endButtons.Anchored(right: Theme.Margin, bottom: Theme.Margin),
            castingResult
        );
    }
}
