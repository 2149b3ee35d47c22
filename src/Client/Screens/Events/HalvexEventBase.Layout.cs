using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class HalvexEventBase
{
    public const float Width = 1348;
    public const float Height = 960;

    /// <summary>The room below the head.</summary>
    protected const float BodyWidth = Width - 2 * Side;
    protected const float BodyHeight = 666;
    protected const float BodyDown = 110;

    protected const float Side = 36;
    protected const float ButtonSize = 64;
    const float Top = 32;
    const float TitleSize = 66;
    const float TitleLeft = 52;
    const float TitleTop = 88;
    const float PeriodTop = 118;
    const float PictureShown = 300;
    const float PictureEnd = 470;
    const Corners Right = Corners.TopRight | Corners.BottomRight;

    static readonly Gradient dusk = new(
        180,
        (0, Theme.Night),
        (PictureShown / Height, Theme.LightNight),
        (PictureEnd / Height, SKColors.White)
    );

    readonly Shape sky = new(Width, Height, dusk, Theme.Popups.SheetRadius) { Rounded = Right };
    readonly EventPicture picture = new() { Rounded = Right, Radius = Theme.Popups.SheetRadius };
    readonly Label title = new()
    {
        Size = TitleSize,
        Italic = true,
        Gradient = (SKColors.White, Theme.Rgb(0xffe9c9)),
        Outline = (Theme.Rgb(0xe6347f), 9),
        Shadow = (Theme.Rgb(0x8a1152), 0, 6, 0),
    };
    protected Mark Period { get; } =
        new(new(50, 16, 22, 12), Theme.Marks.Pill, new Icon("clock", 28), Text("", Theme.Text.Small, SKColors.White));

    /// <summary>The buttons at the upper right; a page may put some before them.</summary>
    protected Row Head { get; } = Row(16);

    /// <summary>Its picture fills the page, and doesn't fade below the head.</summary>
    protected virtual bool IsPictureWhole => false;

    protected override void Build()
    {
        Object.Need<Panel>().Alpha = 0;
        picture.SetSize(Width, IsPictureWhole ? Height : PictureEnd);
        if (IsPictureWhole)
            sky.Fill = Theme.Sky.Night;
        else
            (picture.Fade, picture.Rounded) = ((PictureEnd / 2 - PictureShown, -PictureEnd / 2), Corners.TopRight);
        Object.With(
            new Shape(Width, Height, SKColors.White, Theme.Popups.SheetRadius) { Rounded = Right }.With(
                sky,
                picture.At(0, (Height - picture.Height) / 2),
                title.Inside(TitleLeft, TitleTop),
                Period.Inside(top: PeriodTop, right: Side),
                Head.With(
                        RoundButton("help").Sized(ButtonSize, ButtonSize).Then(OnClickEventRule),
                        RoundButton("close").Sized(ButtonSize, ButtonSize).Then(Close)
                    )
                    .Inside(top: Top, right: Top)
            )
        );
    }

    /// <summary>A white card on the page.</summary>
    protected static Shape Plate(float width, float height) =>
        new(width, height, SKColors.White, Theme.Cards.Radius) { Shadows = [new(10, 30, Theme.Ink.WithAlpha(0x2a))] };

    /// <summary>A white button for the head.</summary>
    protected static VL2ButtonDirection HeadButton(string text, string icon) =>
        Button(text, height: ButtonSize, icon: icon);
}
