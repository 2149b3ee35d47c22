using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class ScenarioDialog
{
    const int LineCount = 3;
    const float Width = 1600;
    const float Height = 254;
    const float OffsetY = 48;
    const float Radius = 56;
    const float PaddingSide = 72;
    const float PaddingTop = 62;
    const float TextSize = 40;
    const float LineHeight = 56;
    const float TabInset = 56;
    const float TabOverlap = 2;
    const float TailOffsetX = 619;
    const float TailHeight = 42;
    const float TailHalfWidth = 30;
    const float TailY = 153;
    const float TailBorder = 14;
    const float ArrowMarginRight = 64;
    const float ArrowMarginBottom = 34;
    const float CaretWidth = 18;
    const float CaretHeight = 4;
    const float CaretOffsetY = 6;
    const float ShadeHeight = 280;

    static readonly Gradient shadeGradient = new(
        180,
        (0, Theme.Rgb(0x2a1250, 0)),
        (0.6f, Theme.Rgb(0x2a1250, 0xe8)),
        (1, Theme.Rgb(0x1f0d42))
    );
    static readonly SKPath tailPath = SKPath.ParseSvgPathData(
        $"M{-TailHalfWidth} 0 L0 {-TailHeight} L{TailHalfWidth} 0 Z"
    );
    static readonly ZQ2_DialogBallonActor.BalloonTailType[] tailTypes =
    [
        ZQ2_DialogBallonActor.BalloonTailType.Left,
        ZQ2_DialogBallonActor.BalloonTailType.Right,
        ZQ2_DialogBallonActor.BalloonTailType.Center,
    ];

    readonly TalkStand[] stands = [new(510, "LeftSpeaker"), new(1410, "RightSpeaker"), new(960, "MiddleSpeaker")];
    readonly NameTab[] nameTabs = [new() { Pivot = Pivot.Left }, new() { Pivot = Pivot.Right }, new()];
    readonly Shape tailFill = new() { Path = tailPath };
    readonly ZQ2_DialogBallonActor tail = new() { f_DirPosX = TailOffsetX };
    readonly Widget page = new();
    readonly Label label = new()
    {
        Size = TextSize,
        LineSpacing = LineHeight - Theme.FontSizes.LineHeight * TextSize,
        Bold = false,
        Color = Theme.TextColor,
        Markup = true,
        Width = Width - 2 * PaddingSide,
        Overflow = Overflow.GrowVertically,
        Align = TextAlign.Left,
        Pivot = Pivot.TopLeft,
    };
    readonly Shape caret = new(CaretWidth, CaretHeight, Theme.Rgb(0xf6bf19)) { Pivot = Pivot.TopLeft };
    readonly ContinueArrow continueArrow = new();
    readonly Shape shade = new(0, ShadeHeight, shadeGradient) { IsTouchable = false };
    IconLabel skipButton = null!;
    AlphaTween fade = null!;

    /// <summary>
    /// Everything is anchored to the bottom edge, so that the window hides the lower end of the characters in taller
    /// windows, too.
    /// </summary>
    protected override void Build()
    {
        Object.Add<Panel>().Depth = ScenarioLayer.Talk;
        fade = Object.Add<AlphaTween>();
        Toast.SuspendWhile(this);
        var touchArea = TouchBlocker(OnClick);
        touchArea.Object.Get<Trigger>()!.Pressed.Add(OnPress);
        Object.With(
            touchArea,
            new Widget()
                .Sized(Screen.Width, Screen.Height)
                .Anchored(bottom: 0)
                .With(
                    new Widget().With(stands),
                    shade.Anchored(left: 0, right: 0, bottom: 0),
                    CreateWindow().At(0, OffsetY + (Height - Screen.Height) / 2)
                )
        );
        skipButton = StoryControls.CreateSkipButton(Skip).Anchored(top: StoryControls.Top, right: Theme.Margin);
        this.With(skipButton);
        skipButton.SetActive(false);
        foreach (var tab in nameTabs)
            tab.SetActive(false);
        continueArrow.SetActive(false);
        caret.SetActive(false);
    }

    Shape CreateWindow()
    {
        const float tabY = Height / 2 - TabOverlap;
        const float tabX = Width / 2 - TabInset;
        var arrow = new Shape(0, 0, SKColors.White) { Path = tailPath, Stroke = new(TailBorder, SKColors.White) }
            .With(tailFill)
            .At(0, TailY);
        tail.o_ArrowObj = arrow.Object;
        tail.TailObj = arrow.Object;
        continueArrow.At(
            Width / 2 - ArrowMarginRight - ContinueArrow.ArrowWidth / 2,
            ArrowMarginBottom + (ContinueArrow.ArrowHeight - Height) / 2
        );
        var blinking = caret.Object.Add<AnimationPlayer>();
        blinking.Add(new Clip("Caret", 0.4, Repeat.Loop).Fade(caret, 0, 1, static time => time < 0.5f ? 0 : 1));
        blinking.DefaultClip = "Caret";

        var view = new Panel
        {
            Clipping = Clipping.Hard,
            RegionSize = new(Width - PaddingSide, LineCount * LineHeight),
            RegionCenter = new((Width - PaddingSide) / 2, -LineCount * LineHeight / 2),
        };
        var window = new Shape(Width, Height, SKColors.White, Radius)
        {
            Shadows = [new(20, 50, Theme.Rgb(0x1a0a45, 0x80))],
            IsTouchable = false,
        };
        var appearing = window.Object.Add<AnimationPlayer>();
        appearing.Add(
            new Clip("Appear", 0.25)
                .Fade(shade, 0, 1)
                .Fade(window, 0, 1, during: (0, 0.15))
                .Slide(window, new(0, -80), default)
        );
        appearing.DefaultClip = "Appear";
        return window.With(
            tail,
            arrow,
            nameTabs[0].At(-tabX, tabY),
            nameTabs[1].At(tabX, tabY),
            nameTabs[2].At(0, tabY),
            view.With(page.With(label, caret)).At(PaddingSide - Width / 2, Height / 2 - PaddingTop),
            continueArrow
        );
    }
}
