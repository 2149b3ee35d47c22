using SkiaSharp;

namespace Orrik.Host;

/// <summary>The fill of a shape: a single color, or a gradient along a line or around a point.</summary>
/// <param name="Angle">The direction of the line in degrees: 90 is from left to right, 180 from top to bottom.</param>
/// <param name="Stops">The colors with their positions from 0 to 1.</param>
public sealed record Gradient(float Angle, params (float At, SKColor Color)[] Stops)
{
    /// <summary>
    /// Makes the gradient radial. X and Y are the center as fractions of the box, Width and Height the horizontal and
    /// vertical radius in units.
    /// </summary>
    public (float X, float Y, float Width, float Height)? Around { get; init; }

    /// <summary>Whether the fill is a single color.</summary>
    public bool IsPlain => Stops.Length == 1;

    public static implicit operator Gradient(SKColor color) => new(180, (0, color));

    /// <summary>Creates the shader that fills a box with the gradient.</summary>
    public SKShader CreateShader(SKRect box)
    {
        SKColor[] colors = [.. Stops.Select(static stop => stop.Color)];
        float[] positions = [.. Stops.Select(static stop => stop.At)];
        if (Around is var (x, y, width, height))
        {
            var matrix = SKMatrix.CreateScaleTranslation(
                width,
                height,
                box.Left + x * box.Width,
                box.Top + y * box.Height
            );
            return SKShader.CreateRadialGradient(default, 1, colors, positions, SKShaderTileMode.Clamp, matrix);
        }
        // The line is just long enough for the first and the last color to lie in the corners.
        (float sin, float cos) = MathF.SinCos(Angle * MathF.PI / 180);
        float halfLength = (Math.Abs(box.Width * sin) + Math.Abs(box.Height * cos)) / 2;
        var toEnd = new SKPoint(sin * halfLength, -cos * halfLength);
        var center = new SKPoint(box.MidX, box.MidY);
        return SKShader.CreateLinearGradient(center - toEnd, center + toEnd, colors, positions, SKShaderTileMode.Clamp);
    }
}

/// <summary>A line along the edge of a shape. Its whole width lies inside a box, but on both sides of a path.</summary>
public readonly record struct Stroke(float Width, Gradient Fill);

/// <summary>
/// A shadow: a copy of the shape that is moved and blurred. A shadow without blur has a hard edge, one without movement
/// is a glow.
/// </summary>
/// <param name="Down">How far the shadow is moved down, in units.</param>
/// <param name="Blur">The blur radius in units.</param>
public readonly record struct Shadow(float Down, float Blur, SKColor Color)
{
    /// <summary>How far the shadow is moved to the right, in units.</summary>
    public float Right { get; init; }

    /// <summary>How far the shadow extends beyond the shape on every side, in units.</summary>
    public float Spread { get; init; }

    /// <summary>
    /// Whether the shadow falls from the edge inwards, like light or shade along a rim. Only boxes support this.
    /// </summary>
    public bool Inside { get; init; }
}
