/*
 * Provides the roof of the shop's stall and the counter below it. The roof is fitted to the
 * visible screen when it is created and in each late frame, and Draw paints it in three steps:
 * shadow, stripes and a shade on top. The counter takes no input and only arranges shapes in its
 * constructor, where later children lie in front of earlier ones. The two classes share no state.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The striped roof of the stall, over the whole width of the window.</summary>
public sealed class Awning : KeptDrawing
{
    const float Stripe = 96;
    const float Straight = 132;
    const float Round = 40;
    /// <summary>
    /// The stripes with their round ends, 172 in all. The shadow needs another 14, which Fit
    /// reserves.
    /// </summary>
    const float Drop = Straight + Round;
    const float ShadowDown = 14;

    static readonly SKColor pink = Theme.Rgb(0xff5fa8);
    static readonly SKColor light = Theme.Rgb(0xff9fcf);
    /// <summary>
    /// Half transparent, so the stripes remain visible under it.
    /// </summary>
    static readonly SKColor shade = Theme.Rgb(0x7a1f5a, 0x80);

    protected override void Created() => Fit();

    protected override void LateFrame() => Fit();

    protected override void Draw(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true };
        // Layer 0 paints with one translucent color and an offset of 14, layer 1 with alternating
        // opaque stripes over it. Swapping the layers would darken the stripes.
        for (int layer = 0; layer < 2; layer++) // its shadow first
        for (int i = 0; i * Stripe < Width; i++)
        {
            paint.Color =
                layer == 0 ? Theme.Night.WithAlpha(0x59)
                : i % 2 == 0 ? pink
                : light;
            float left = i * Stripe;
            float down = layer == 0 ? ShadowDown : 0;
            canvas.DrawRect(left, down, Stripe, Straight, paint);
            canvas.DrawOval(left + Stripe / 2, Straight + down, Stripe / 2, Round, paint);
        }
        // The shade is fully transparent from 0.7 of 172, about 120, which is before the straight
        // part ends at 132. So it doesn't tint the gaps between the round ends.
        using var shadow = new Gradient(180, (0, shade), (0.7f, shade.WithAlpha(0))).Over(SKRect.Create(Width, Drop));
        (paint.Shader, paint.Color) = (shadow, SKColors.White);
        canvas.DrawRect(0, 0, Width, Drop, paint);
    }

    void Fit()
    {
        SetSize(Screen.VisibleWidth, Drop + ShadowDown);
        // Puts the upper edge at half of the visible height, which is the edge of the window. It
        // reads Height, so SetSize has to come first.
        Object.Y = (Screen.VisibleHeight - Height) / 2;
    }
}

/// <summary>
/// Where the keeper stands: a jar of gems, and a bell to ring. It reaches to the lower edge of the window.
/// </summary>
public sealed class ShopCounter : Widget
{
    /// <summary>From the upper edge of the field.</summary>
    public const int Top = 760;

    const float BoardWidth = 424;
    const float BoardHeight = 36;
    const float BodyWidth = 404;
    const float BodyHeight = 1000;
    const float BoardTop = 108;

    static readonly SKPath bell = SKPath.ParseSvgPathData("M-40 -8 A40 36 0 0 1 40 -8 Z");
    /// <summary>
    /// The bottom is at 0 and the top at -84 with y pointing down, so the jar stands on its origin.
    /// The lid is centered at 91 and 14 high, so it begins exactly at 84.
    /// </summary>
    static readonly SKPath jar = SKPath.ParseSvgPathData(
        "M-44 -84 H44 Q52 -84 52 -76 V-12 Q52 0 40 0 H-40 Q-52 0 -52 -12 V-76 Q-52 -84 -44 -84 Z"
    );

    public ShopCounter()
    {
        SetSize(BoardWidth, BoardTop + BoardHeight);
        // The body starts at this edge too, but it is 20 narrower than the board, which therefore
        // juts out on the right only. That is why only the right corners are rounded.
        float left = -BoardWidth / 2;
        float board = Height / 2 - BoardTop;
        this.With(
            new Shape(
                BodyWidth,
                BodyHeight,
                new Gradient(180, (0, Theme.Rgb(0xa8446a)), (0.03f, Theme.Rgb(0xc9587e)), (1, Theme.Rgb(0x8a2f5a)))
            ).At(left + BodyWidth / 2, board - BodyHeight / 2),
            new Shape(BoardWidth, BoardHeight, Theme.Rgb(0xffd9b8), 12)
            {
                Rounded = Corners.TopRight | Corners.BottomRight,
            }.At(0, board - BoardHeight / 2),
            new Widget()
                .At(left + 92, board)
                .With(
                    new Shape(0, 0, Theme.White(0x70)) { Path = jar },
                    Gem(-22, 24, Theme.Notes.Slide, 12),
                    Gem(20, 24, Theme.Pink, -14),
                    Gem(-2, 52, Theme.Elements.Dance, -4),
                    new Shape(100, 14, Theme.Gold, 3).At(0, 91)
                ),
            new Widget()
                .At(left + 340, board)
                .With(
                    new Shape(0, 0, Theme.Gold) { Path = bell },
                    new Shape(92, 10, Theme.Rgb(0xc97a00), 4).At(0, 5),
                    new Shape(14, 14, Theme.Rgb(0xc97a00), Shape.Round).At(0, 48)
                )
        );
    }

    /// <summary>
    /// The position is relative to the bottom of the jar. With a size of 44, the two lower gems are
    /// 42 apart and the third lies above them, ending at 74, below the lid.
    /// </summary>
    static Icon Gem(float x, float y, SKColor color, float turn)
    {
        var gem = new Icon("gem", 44, color) { Stroke = new(1.6f, SKColors.White) }.At(x, y);
        gem.Object.Angles = new(0, 0, turn);
        return gem;
    }
}
