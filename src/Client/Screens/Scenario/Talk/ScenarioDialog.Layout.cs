using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class ScenarioDialog
{
    const int LineCount = 3;
    const float Width = 1600;
    const float Height = 254;
    const float Up = 48;
    const float Radius = 56;
    const float PaddingSide = 72;
    const float PaddingTop = 62;
    const float TextSize = 40;
    const float LineHeight = 56;
    const float TabInwards = 56;
    const float TabDown = 2;
    const float TailWay = 619;
    const float TailHeight = 42;
    const float TailHalf = 30;
    const float TailUp = 153;
    const float TailRim = 14;
    const float NextRight = 64;
    const float NextUp = 34;
    const float CaretWidth = 18;
    const float CaretHeight = 4;
    const float CaretDown = 6;
    const float DarkHeight = 280;

    static readonly Gradient dark = new(
        180,
        (0, Theme.Rgb(0x2a1250, 0)),
        (0.6f, Theme.Rgb(0x2a1250, 0xe8)),
        (1, Theme.Rgb(0x1f0d42))
    );
    static readonly SKPath tailShape = SKPath.ParseSvgPathData($"M{-TailHalf} 0 L0 {-TailHeight} L{TailHalf} 0 Z");
    static readonly ZQ2_DialogBallonActor.BalloonTailType[] tailTypes =
    [
        ZQ2_DialogBallonActor.BalloonTailType.Left,
        ZQ2_DialogBallonActor.BalloonTailType.Right,
        ZQ2_DialogBallonActor.BalloonTailType.Center,
    ];

    readonly TalkStand[] stands = [new(510, "LeftSpeaker"), new(1410, "RightSpeaker"), new(960, "MiddleSpeaker")];
    readonly NameTab[] nameTabs = [new() { Pivot = Pivot.Left }, new() { Pivot = Pivot.Right }, new()];
    readonly Shape tailColor = new() { Path = tailShape };
    readonly ZQ2_DialogBallonActor tail = new() { f_DirPosX = TailWay };
    readonly Widget page = new();
    readonly Label words = new()
    {
        Size = TextSize,
        LineSpacing = LineHeight - 1.2f * TextSize,
        Bold = false,
        Color = Theme.Ink,
        Markup = true,
        Width = Width - 2 * PaddingSide,
        Overflow = Overflow.GrowDown,
        Align = TextAlign.Left,
        Pivot = Pivot.TopLeft,
    };
    readonly Shape caret = new(CaretWidth, CaretHeight, Theme.Rgb(0xf6bf19)) { Pivot = Pivot.TopLeft };
    readonly NextMark next = new();
    Mark skipButton = null!;
    AlphaTween fade = null!;

    /// <summary>All of it hangs on the lower edge: in a higher window, too, the figures end behind the words.</summary>
    protected override void Build()
    {
        Object.Add<Panel>().Depth = ScenarioLayer.Talk;
        fade = Object.Add<AlphaTween>();
        var touched = Screenful(OnClick);
        touched.Object.Get<Trigger>()!.Pressed.Add(OnPress);
        Object.With(
            touched,
            new Widget()
                .Sized(Screen.Width, Screen.Height)
                .Hung(bottom: 0)
                .With(
                    new Widget().With(stands),
                    new Shape(0, DarkHeight, dark) { Touchable = false }.Hung(left: 0, right: 0, bottom: 0),
                    Window().At(0, Up + (Height - Screen.Height) / 2)
                )
        );
        skipButton = StoryControls.SkipButton(Skip).Hung(top: StoryControls.Top, right: Theme.Margin);
        this.With(skipButton);
        skipButton.SetActive(false);
        foreach (var tab in nameTabs)
            tab.SetActive(false);
        next.SetActive(false);
        caret.SetActive(false);
    }

    Shape Window()
    {
        const float tabs = Height / 2 - TabDown;
        const float side = Width / 2 - TabInwards;
        var arrow = new Shape(0, 0, SKColors.White) { Path = tailShape, Stroke = new(TailRim, SKColors.White) }
            .With(tailColor)
            .At(0, TailUp);
        (tail.o_ArrowObj, tail.TailObj) = (arrow.Object, arrow.Object);
        next.At(Width / 2 - NextRight - NextMark.MarkWidth / 2, NextUp + (NextMark.MarkHeight - Height) / 2);
        var blinks = caret.Object.Add<ClipPlayer>();
        blinks.Add(new Clip("Caret", 0.4, Repeat.Loop).Fade(caret, 0, 1, static share => share < 0.5f ? 0 : 1));
        blinks.DefaultClip = "Caret";

        var view = new Panel
        {
            Clipping = Clipping.Hard,
            RegionSize = new(Width - PaddingSide, LineCount * LineHeight),
            RegionCenter = new((Width - PaddingSide) / 2, -LineCount * LineHeight / 2),
        };
        return new Shape(Width, Height, SKColors.White, Radius)
        {
            Shadows = [new(20, 50, Theme.Rgb(0x1a0a45, 0x80))],
            Touchable = false,
        }.With(
            tail,
            arrow,
            nameTabs[0].At(-side, tabs),
            nameTabs[1].At(side, tabs),
            nameTabs[2].At(0, tabs),
            view.With(page.With(words, caret)).At(PaddingSide - Width / 2, Height / 2 - PaddingTop),
            next
        );
    }
}
