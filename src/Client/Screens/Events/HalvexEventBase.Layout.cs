using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class HalvexEventBase
{
    public const float Width = 1348;
    public const float Height = 960;

    /// <summary>Size of the area below the header, where pages place their contents.</summary>
    protected const float BodyWidth = Width - 2 * SideMargin;
    protected const float BodyHeight = 666;

    /// <summary>Distance from the center of the page down to the center of this area.</summary>
    protected const float BodyOffset = 110;

    protected const float SideMargin = 36;
    protected const float ButtonSize = 64;
    const float HeaderButtonsMargin = 32;
    const float TitleFontSize = 66;
    const float TitleLeft = 52;
    const float TitleTop = 88;
    const float TitleMaxWidth = 500;
    const float PeriodTop = 118;
    const float ImageHeight = 470;

    // The image ends at the upper edge of the contents, so that no parts of it are visible between them.
    const float ImageFadeStart = 230;
    const float ImageFadeEnd = 290;
    const Corners RightCorners = Corners.TopRight | Corners.BottomRight;

    static readonly Gradient backgroundGradient = new(
        180,
        (0, Theme.Night),
        (ImageFadeStart / Height, Theme.LightNight),
        (ImageFadeEnd / Height, Theme.Missions.SheetColor)
    );

    readonly Shape background = new(Width, Height, backgroundGradient, Theme.Popups.SheetRadius)
    {
        RoundedCorners = RightCorners,
    };
    readonly EventImage image = new() { RoundedCorners = RightCorners, Radius = Theme.Popups.SheetRadius };
    readonly Label title = new()
    {
        Size = TitleFontSize,
        MaxWidth = TitleMaxWidth,
        Italic = true,
        Gradient = (SKColors.White, Theme.Rgb(0xffe9c9)),
        Outline = (Theme.Rgb(0xe6347f), 9),
        Shadow = (Theme.Rgb(0x8a1152), 0, 6, 0),
    };
    protected IconLabel Period { get; } =
        new(
            new(50, 16, 22, 12),
            Theme.BadgeStyles.PillColor,
            new Icon("clock", 28),
            Text("", Theme.FontSizes.Small, SKColors.White)
        );

    /// <summary>The buttons at the upper right. Pages can insert others in front of them.</summary>
    protected Row HeaderButtons { get; } = Row(16);

    /// <summary>Whether the image covers the whole page. Otherwise, it fades out below the header.</summary>
    protected virtual bool HasFullPageImage => false;

    /// <summary>The visible part of a wide image. See <see cref="EventImage.Focus"/>.</summary>
    protected virtual float ImageFocus => 0.5f;

    protected override void Build()
    {
        Object.GetOrAdd<Panel>().Alpha = 0;
        image.SetSize(Width, HasFullPageImage ? Height : ImageHeight);
        image.Focus = ImageFocus;
        if (HasFullPageImage)
            background.Fill = Theme.Sky.Night;
        else
        {
            // The sheet of the popup is dark. Otherwise, it would shine through the round corner of the image.
            Object.With(
                new Shape(Width, Height - ImageFadeStart, Theme.Missions.SheetColor, Theme.Popups.SheetRadius)
                {
                    RoundedCorners = Corners.BottomRight,
                }.At(0, -ImageFadeStart / 2)
            );
            image.Fade = (ImageHeight / 2 - ImageFadeStart, ImageHeight / 2 - ImageFadeEnd);
            image.RoundedCorners = Corners.TopRight;
        }
        Object.With(
            new Widget()
                .Sized(Width, Height)
                .With(
                    background,
                    image.At(0, (Height - image.Height) / 2),
                    title.AnchoredInParent(TitleLeft, TitleTop),
                    Period.AnchoredInParent(top: PeriodTop, right: SideMargin),
                    HeaderButtons
                        .With(
                            RoundButton("help").Sized(ButtonSize, ButtonSize).OnClick(OnClickEventRule),
                            RoundButton("close").Sized(ButtonSize, ButtonSize).OnClick(Close)
                        )
                        .AnchoredInParent(top: HeaderButtonsMargin, right: HeaderButtonsMargin)
                )
        );
    }

    /// <summary>Creates a white card on which a page groups its contents.</summary>
    protected static Shape PageCard(float width, float height) =>
        new(width, height, SKColors.White, Theme.Cards.Radius)
        {
            Shadows = [new(10, 30, Theme.TextColor.WithAlpha(0x2a))],
        };

    /// <summary>Creates a white button for the header.</summary>
    protected static VL2ButtonDirection HeaderButton(string text, string icon) =>
        Button(text, height: ButtonSize, icon: icon);
}
