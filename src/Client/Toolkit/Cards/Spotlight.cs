using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Light behind somebody in the open: white rays over a glow, which turn slowly and fade out before they end.
/// </summary>
public sealed class Spotlight : Widget
{
    const int Count = 14;
    const float DegreesPerSecond = 2.5f;
    const float GlowShare = 0.66f;
    const float RayShare = 0.1f;

    readonly Shape rays;

    /// <param name="reach">From the middle to where the last of it is gone.</param>
    public Spotlight(float reach, SKColor? glow = null)
    {
        SetSize(2 * reach, 2 * reach);
        var color = glow ?? Theme.Stars.Glow;
        // An even number of rays has its middle in the middle of its bounds, where the colours begin.
        rays = new()
        {
            Path = RaysOf(Count, reach, reach * RayShare),
            Fill = Fading(reach, (0, Theme.White(0x38)), (0.45f, Theme.White(0x24)), (1, Theme.White(0))),
        };
        this.With(
            new Shape(Width, Height, Fading(reach * GlowShare, (0, color.WithAlpha(0xe6)), (1, color.WithAlpha(0)))),
            rays
        );
    }

    /// <summary>Rays with one point in common, at the pivot.</summary>
    internal static SKPath RaysOf(int count, float length, float half, float tilt = 0)
    {
        using var rays = new SKPathBuilder();
        for (int i = 0; i < count; i++)
        {
            var turn = SKMatrix.CreateRotationDegrees(i * 360f / count + tilt);
            rays.AddPoly([default, turn.MapPoint(-half, -length), turn.MapPoint(half, -length)], close: true);
        }
        return rays.Detach();
    }

    protected override void Frame() =>
        rays.Object.Angles = new(0, 0, (float)(Clock.UnscaledTime * DegreesPerSecond % 360));

    internal static Gradient Fading(float reach, params (float, SKColor)[] stops) =>
        new(0, stops) { Around = (0.5f, 0.5f, reach, reach) };
}

/// <summary>What is painted on plates behind stars.</summary>
public static class Plates
{
    const int Rays = 12;
    const float Tilt = 8;
    const float Reach = 1.2f;
    const float RayShare = 0.11f;

    /// <summary>
    /// The same light on a plate, which cuts it: behind stars on cards. The plate's fill is the colour of her element.
    /// </summary>
    /// <param name="down">How far down the light's middle lies, from 0 to 1.</param>
    public static Shape Lit(this Shape plate, float down = Theme.Stars.LightDown)
    {
        var (width, height) = (plate.Width, plate.Height);
        var glow = new Gradient(0, (0, Theme.White(0xe6)), (1, Theme.White(0)))
        {
            Around = (0.5f, down, height * Theme.Stars.GlowShare, height * Theme.Stars.GlowShare),
        };

        using var edge = new SKPathBuilder();
        using var corners = new SKRoundRect();
        corners.SetRect(
            SKRect.Create(-width / 2, -height / 2, width, height),
            Math.Min(plate.Radius, Math.Min(width, height) / 2),
            plate.Rounded
        );
        edge.AddRoundRect(corners);
        using SKPath box = edge.Detach();
        using SKPath rays = Spotlight.RaysOf(Rays, height * Reach, height * RayShare, Tilt);
        rays.Transform(SKMatrix.CreateTranslation(0, (down - 0.5f) * height));

        return plate.With(
            new Shape { Path = rays.Op(box, SKPathOp.Intersect), Fill = Theme.White(Theme.Stars.RayAlpha) },
            new Shape(width, height, glow, plate.Radius) { Rounded = plate.Rounded }
        );
    }
}
