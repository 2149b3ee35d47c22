/*
 * Draws the awning along the upper edge of the shop window and builds the counter from shapes. The
 * awning adjusts its size and position when it is created and again in each late frame, and its
 * drawing derives the number of stripes from that width. The counter is laid out once in its
 * constructor and doesn't adapt afterwards. Widget positions have y pointing up from the center,
 * while the canvas and the SVG paths have y pointing down.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Striped awning at the upper edge of the shop, as wide as the window.</summary>
public sealed class Awning : CachedDrawing
{
    const float StripeWidth = 96;
    const float StripeHeight = 132;
    const float ScallopHeight = 40;
    /// <summary>
    /// Excludes the offset of the shadow, which FitToWindow adds to the height of the widget.
    /// </summary>
    const float TotalHeight = StripeHeight + ScallopHeight;
    const float ShadowOffsetY = 14;

    static readonly SKColor darkStripe = Theme.Rgb(0xff5fa8);
    static readonly SKColor lightStripe = Theme.Rgb(0xff9fcf);
    static readonly SKColor topShadow = Theme.Rgb(0x7a1f5a, 0x80);

    protected override void Created() => FitToWindow();

    protected override void LateFrame() => FitToWindow();

    protected override void Draw(SKCanvas canvas)
    {
        // One paint serves the stripes and the final shading, so its color and shader are changed
        // along the way.
        using var paint = new SKPaint { IsAntialias = true };
        // The first layer is the shadow of the awning.
        for (int layer = 0; layer < 2; layer++)
        for (int i = 0; i * StripeWidth < Width; i++)
        {
            // The whole shadow is drawn first, so the stripes cover it and it only shows where it
            // is lower than they are. The last stripe may extend beyond the width: at 2000 there
            // are 21 stripes, which end at 2016.
            bool isShadow = layer == 0;
            var stripeColor = i % 2 == 0 ? darkStripe : lightStripe;
            paint.Color = isShadow ? Theme.Night.WithAlpha(0x59) : stripeColor;
            float left = i * StripeWidth;
            float top = isShadow ? ShadowOffsetY : 0;
            canvas.DrawRect(left, top, StripeWidth, StripeHeight, paint);
            // The oval is centered on the lower edge of the stripe. Its upper half merges with the
            // stripe, and its lower half hangs down as a scallop.
            canvas.DrawOval(left + StripeWidth / 2, StripeHeight + top, StripeWidth / 2, ScallopHeight, paint);
        }
        using var shader = new Gradient(180, (0, topShadow), (0.7f, topShadow.WithAlpha(0))).CreateShader(
            SKRect.Create(Width, TotalHeight)
        );
        paint.Shader = shader;
        // The alpha of the paint also scales the shader, so an opaque color keeps the gradient's
        // own transparency.
        paint.Color = SKColors.White;
        canvas.DrawRect(0, 0, Width, TotalHeight, paint);
    }

    void FitToWindow()
    {
        SetSize(Screen.VisibleWidth, TotalHeight + ShadowOffsetY);
        // Needs the height that was just set. With a visible height of 1080, the center is at
        // (1080 - 186) / 2 = 447, so the upper edge is at 540, exactly the edge of the window.
        Object.Y = (Screen.VisibleHeight - Height) / 2;
    }
}

/// <summary>
/// Counter in front of the shopkeeper, with a jar of gems and a bell. It extends beyond the lower edge of the window.
/// </summary>
public sealed class ShopCounter : Widget
{
    /// <summary>Distance from the upper edge of the virtual screen.</summary>
    public const int Top = 760;

    const float BoardWidth = 424;
    const float BoardHeight = 36;
    const float BodyWidth = 404;
    const float BodyHeight = 1000;
    /// <summary>
    /// Room above the board for the jar, whose lid ends at 98, and for the bell, whose knob ends at
    /// 55.
    /// </summary>
    const float BoardTop = 108;

    /// <summary>
    /// The flat side is at -8 and the arc rises by 36 to -44, so the base plate and the knob
    /// overlap it slightly.
    /// </summary>
    static readonly SKPath bellPath = SKPath.ParseSvgPathData("M-40 -8 A40 36 0 0 1 40 -8 Z");
    static readonly SKPath jarPath = SKPath.ParseSvgPathData(
        "M-44 -84 H44 Q52 -84 52 -76 V-12 Q52 0 40 0 H-40 Q-52 0 -52 -12 V-76 Q-52 -84 -44 -84 Z"
    );

    public ShopCounter()
    {
        SetSize(BoardWidth, BoardTop + BoardHeight);
        float left = -BoardWidth / 2;
        // The upper edge of the board, 72 - 108 = -36. The jar and the bell use it as their zero
        // line, so they stand on the board. The body hangs down from it by 1000, far below the
        // widget's own height of 144.
        float boardY = Height / 2 - BoardTop;
        this.With(
            new Shape(
                BodyWidth,
                BodyHeight,
                new Gradient(180, (0, Theme.Rgb(0xa8446a)), (0.03f, Theme.Rgb(0xc9587e)), (1, Theme.Rgb(0x8a2f5a)))
            ).At(left + BodyWidth / 2, boardY - BodyHeight / 2),
            new Shape(BoardWidth, BoardHeight, Theme.Rgb(0xffd9b8), 12)
            {
                RoundedCorners = Corners.TopRight | Corners.BottomRight,
            }.At(0, boardY - BoardHeight / 2),
            new Widget()
                .At(left + 92, boardY)
                .With(
                    new Shape(0, 0, Theme.White(0x70)) { Path = jarPath },
                    CreateGem(-22, 24, Theme.Notes.Slide, 12),
                    CreateGem(20, 24, Theme.Pink, -14),
                    CreateGem(-2, 52, Theme.Elements.Dance, -4),
                    new Shape(100, 14, Theme.Gold, 3).At(0, 91)
                ),
            new Widget()
                .At(left + 340, boardY)
                .With(
                    new Shape(0, 0, Theme.Gold) { Path = bellPath },
                    new Shape(92, 10, Theme.Rgb(0xc97a00), 4).At(0, 5),
                    new Shape(14, 14, Theme.Rgb(0xc97a00), Shape.Round).At(0, 48)
                )
        );
    }

    static Icon CreateGem(float x, float y, SKColor color, float degrees)
    {
        var gem = new Icon("gem", 44, color) { Stroke = new(1.6f, SKColors.White) }.At(x, y);
        gem.Object.EulerAngles = new(0, 0, degrees);
        return gem;
    }
}
