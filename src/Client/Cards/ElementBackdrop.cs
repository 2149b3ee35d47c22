using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Background of a screen that shows a single star. It fills the window with the color of her element and has a ring
/// and slowly turning rays behind her.
/// </summary>
public sealed class ElementBackdrop : Widget
{
    const int RayCount = 18;
    const float Radius = 2200;
    const float HalfRayWidth = 180;
    const float GlowSize = 660;
    const float RingSize = 744;
    const float RingWidth = 7;
    const float DegreesPerSecond = 1.5f;

    static readonly SKColor edgeColor = Theme.Rgb(0x4a3fd6);
    static readonly SKPath raysPath = Spotlight.CreateRays(RayCount, Radius, HalfRayWidth);

    readonly Shape background = new(Screen.Width, Screen.Height, edgeColor);
    readonly Shape rays = new() { Path = raysPath, Fill = Theme.White(0x24) };

    // Position of the star, as fractions of the virtual screen.
    readonly float centerX;
    readonly float centerY;

    /// <param name="x">Horizontal position of the star, from the left edge of the virtual screen.</param>
    /// <param name="y">Vertical position of the star, from the upper edge of the virtual screen.</param>
    /// <param name="size">Scale of the ring and of the glow inside it.</param>
    public ElementBackdrop(float x, float y, float size = 1)
    {
        centerX = x / Screen.Width;
        centerY = y / Screen.Height;
        this.With(
            background.CoveringWindow(),
            new Widget()
                .AtTopLeft(x, y)
                .With(
                    rays,
                    new Shape(GlowSize * size, GlowSize * size, Theme.White(0x52), Shape.Round),
                    new Shape(RingSize * size, RingSize * size, fill: null, Shape.Round).WithBorder(
                        new(RingWidth, Theme.White(0xb2))
                    )
                )
        );
    }

    /// <param name="between">
    /// Optional color of the gradient between <paramref name="color"/> and the dark edge.
    /// </param>
    public void Show(SKColor color, SKColor? between = null)
    {
        List<(float, SKColor)> stops =
        [
            (0, Blend.Lerp(color, SKColors.White, 0.94f)),
            (0.2f, Blend.Lerp(color, SKColors.White, 0.52f)),
            (0.46f, color),
        ];
        if (between is { } betweenColor)
            stops.Add((0.66f, betweenColor));
        stops.Add((1, edgeColor));
        background.Fill = new Gradient(0, [.. stops]) { Around = (centerX, centerY, Radius * 0.8f, Radius * 0.8f) };
    }

    protected override void Frame() =>
        rays.Object.EulerAngles = new(0, 0, (float)(Clock.UnscaledTime * DegreesPerSecond % 360));
}
