using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The light in which a star stands alone: it fills the window in the colour of her element, brightest behind her.
/// </summary>
public sealed class Limelight : Widget
{
    const int Rays = 18;
    const float Reach = 2200;
    const float RayHalf = 180;
    const float GlowSize = 660;
    const float RingSize = 744;
    const float RingWidth = 7;
    const float DegreesPerSecond = 1.5f;

    static readonly SKColor edge = Theme.Rgb(0x4a3fd6);
    static readonly SKPath rays = Spotlight.RaysOf(Rays, Reach, RayHalf);

    readonly Shape sky = new(Screen.Width, Screen.Height, edge);
    readonly Shape turning = new() { Path = rays, Fill = Theme.White(0x24) };
    readonly float x;
    readonly float y;

    /// <param name="x">Where she stands, from the upper left corner of the field.</param>
    /// <param name="size">Of the ring and of the glow in it.</param>
    public Limelight(float x, float y, float size = 1)
    {
        (this.x, this.y) = (x / Screen.Width, y / Screen.Height);
        this.With(
            sky.Covering(),
            new Widget()
                .From(x, y)
                .With(
                    turning,
                    new Shape(GlowSize * size, GlowSize * size, Theme.White(0x52), Shape.Round),
                    new Shape(RingSize * size, RingSize * size, null, Shape.Round).Ringed(
                        new(RingWidth, Theme.White(0xb2))
                    )
                )
        );
    }

    /// <param name="between">What it passes through on its way to the dark edge.</param>
    public void Show(SKColor color, SKColor? between = null) =>
        sky.Fill = new Gradient(
            0,
            [
                (0, Blend.Mix(color, SKColors.White, 0.94f)),
                (0.2f, Blend.Mix(color, SKColors.White, 0.52f)),
                (0.46f, color),
                .. between is { } middle ? [(0.66f, middle)] : ((float, SKColor)[])[],
                (1, edge),
            ]
        )
        {
            Around = (x, y, Reach * 0.8f, Reach * 0.8f),
        };

    protected override void Frame() =>
        turning.Object.Angles = new(0, 0, (float)(Clock.UnscaledTime * DegreesPerSecond % 360));
}
