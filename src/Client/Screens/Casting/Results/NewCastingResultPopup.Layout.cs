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
    const float WordsSize = 36;
    const float AgainWidth = 580;
    const float DoneWidth = 260;
    const float NextInwards = 26;
    const float NextRoom = NextInwards + NextMark.MarkWidth + 10;

    readonly Image film = new();
    readonly VL2VideoController video;
    readonly Widget page = new();
    readonly CastingStage stage = new();
    readonly ClipPlayer clips;
    readonly Label saying = new()
    {
        Size = WordsSize,
        Color = Theme.Ink,
        Align = TextAlign.Left,
        Width = BalloonWidth - BalloonPadding - NextRoom,
        Overflow = Overflow.GrowDown,
    };
    readonly NextMark next = new();
    readonly Column balloon;
    readonly Mark counter = new(Theme.Marks.FreeSize, Theme.Marks.Pill, null, Text("", color: SKColors.White));
    readonly Row skipButtons;
    readonly Row endButtons;
    readonly Mark allSkipButton = StoryControls.Pill("fast", "CASTING_SKIP_ALL");
    readonly CastingButton againButton = new(1, AgainWidth, "STAR_CAST_AGAIN".UiLocalize()) { Look = Look.Cool };
    readonly VL2ButtonDirection detailButton = RoundButton("info");
    readonly CastingResult castingResult = new();

    public NewCastingResultPopup()
    {
        clips = stage.Object.Add<ClipPlayer>();
        video = film.Object.Add<VL2VideoController>();
        (video.autoOpen, video.applier) = (false, new VL2VideoApplyToWidget { TargetTexture = film });
        balloon = new Column()
            .Padded(BalloonPadding, BalloonPadding - 8, NextRoom, BalloonPadding - 8)
            .On(new(0, 0, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] })
            .With(saying, next.Inside(right: NextInwards, bottom: NextInwards));
        balloon.Pivot = Pivot.TopLeft;
        skipButtons = Row(
            Theme.TopBarGap,
            StoryControls.Pill("skip", "STORY_SKIP").Then(OnClickSkip),
            allSkipButton.Then(OnClickAllSkip)
        );
        endButtons = Row(
            Theme.Gap,
            detailButton.Then(OnClickDetailInfo),
            againButton.Then(OnClickCastingAgain),
            Button(Positive(""), Look.Go, DoneWidth, Theme.Buttons.MainHeight).Then(Close)
        );
    }

    public override void OnInitialize() => allSkipButton.Object.Active = Stars.Count > 1;

    protected override void Build()
    {
        page.Object.Active =
            balloon.Object.Active =
            counter.Object.Active =
            endButtons.Object.Active =
            castingResult.Object.Active =
                false;
        Present(
            new Shape(Screen.Width, Screen.Height, Theme.Night).Covering(),
            film.Covering(),
            page.With(stage, balloon.From(BalloonLeft, BalloonTop)),
            Screenful(OnClickSkip),
            counter.Hung(left: Theme.Margin, top: StoryControls.Top),
            skipButtons.Hung(top: StoryControls.Top, right: Theme.Margin),
            endButtons.Hung(right: Theme.Margin, bottom: Theme.Margin),
            castingResult
        );
    }
}
