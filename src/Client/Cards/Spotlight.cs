using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Round light behind a star: a glow and white rays that turn slowly. Both fade out towards the edge.
/// </summary>
public sealed class Spotlight : Widget
{
    const int RayCount = 14;
    const float DegreesPerSecond = 2.5f;

    // Fractions of the radius.
    const float GlowRadius = 0.66f;
    const float HalfRayWidth = 0.1f;

    readonly Shape rays;

    /// <param name="radius">Distance from the center at which the light has faded out completely.</param>
    public Spotlight(float radius, SKColor? glow = null)
    {
        SetSize(2 * radius, 2 * radius);
        var color = glow ?? Theme.Stars.Glow;
        // The gradient starts at the center of the path's bounds. The rays meet there only if their number is even.
        rays = new()
        {
            Path = CreateRays(RayCount, radius, radius * HalfRayWidth),
            Fill = CreateFadingGradient(
                radius,
                (0, Theme.White(0x38)),
                (0.45f, Theme.White(0x24)),
                (1, Theme.White(0))
            ),
        };
        this.With(
            new Shape(
                Width,
                Height,
                CreateFadingGradient(radius * GlowRadius, (0, color.WithAlpha(0xe6)), (1, color.WithAlpha(0)))
            ),
            rays
        );
    }

    /// <summary>Creates rays that start at the pivot and point in all directions.</summary>
    /// <param name="halfWidth">Half the width of a ray at its end.</param>
    /// <param name="tilt">Angle of the first ray in degrees.</param>
    internal static SKPath CreateRays(int count, float length, float halfWidth, float tilt = 0)
    {
        using var builder = new SKPathBuilder();
        for (int i = 0; i < count; i++)
        {
            var rotation = SKMatrix.CreateRotationDegrees(i * 360f / count + tilt);
            builder.AddPoly(
                [default, rotation.MapPoint(-halfWidth, -length), rotation.MapPoint(halfWidth, -length)],
                close: true
            );
        }
        return builder.Detach();
    }

    protected override void Frame() =>
        rays.Object.EulerAngles = new(0, 0, (float)(Clock.UnscaledTime * DegreesPerSecond % 360));

    internal static Gradient CreateFadingGradient(float radius, params (float, SKColor)[] stops) =>
        new(0, stops) { Around = (0.5f, 0.5f, radius, radius) };
}

/// <summary>Adds light to the plates behind stars.</summary>
public static class ShapeExtensions
{
    const int RayCount = 12;
    const float Tilt = 8;

    // Fractions of the plate's height.
    const float RayLength = 1.2f;
    const float HalfRayWidth = 0.11f;

    /// <summary>
    /// Adds a glow and rays to a plate and clips them to its outline. They are white and translucent, so that the
    /// color of the plate tints them.
    /// </summary>
    /// <param name="centerY">Vertical position of the light's center, from 0 (upper edge) to 1 (lower edge).</param>
    public static Shape WithGlow(this Shape plate, float centerY = Theme.Stars.LightCenterY)
    {
        float width = plate.Width;
        float height = plate.Height;
        var glow = new Gradient(0, (0, Theme.White(0xe6)), (1, Theme.White(0)))
        {
            Around = (0.5f, centerY, height * Theme.Stars.LightRadius, height * Theme.Stars.LightRadius),
        };

        using var outline = new SKPathBuilder();
        using var corners = new SKRoundRect();
        corners.SetRect(
            SKRect.Create(-width / 2, -height / 2, width, height),
            Math.Min(plate.Radius, Math.Min(width, height) / 2),
            plate.RoundedCorners
        );
        outline.AddRoundRect(corners);
        using SKPath outlinePath = outline.Detach();
        using SKPath rays = Spotlight.CreateRays(RayCount, height * RayLength, height * HalfRayWidth, Tilt);
        rays.Transform(SKMatrix.CreateTranslation(0, (centerY - 0.5f) * height));

        return plate.With(
            new Shape { Path = rays.Op(outlinePath, SKPathOp.Intersect), Fill = Theme.White(Theme.Stars.RayAlpha) },
            new Shape(width, height, glow, plate.Radius) { RoundedCorners = plate.RoundedCorners }
        );
    }
}
