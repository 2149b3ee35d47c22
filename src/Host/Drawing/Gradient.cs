using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// What a shape is filled with: colours along a line (at 90 degrees from left to right, at 180 from top to bottom),
/// around a point, or a single one.
/// </summary>
public sealed record Gradient(float Angle, params (float At, SKColor Color)[] Stops)
{
    /// <summary>
    /// Spreads the colours around a point, given as a share of the box, so many units sideways and down.
    /// </summary>
    public (float X, float Y, float Width, float Height)? Around { get; init; }

    /// <summary>Whether it is one colour all over.</summary>
    public bool IsPlain => Stops.Length == 1;

    public static implicit operator Gradient(SKColor color) => new(180, (0, color));

    /// <summary>The colours over this box.</summary>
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
        // The line is as long as the colours need to reach the corners.
        (float sin, float cos) = MathF.SinCos(Angle * MathF.PI / 180);
        float halfLength = (Math.Abs(box.Width * sin) + Math.Abs(box.Height * cos)) / 2;
        var toEnd = new SKPoint(sin * halfLength, -cos * halfLength);
        var center = new SKPoint(box.MidX, box.MidY);
        return SKShader.CreateLinearGradient(center - toEnd, center + toEnd, colors, positions, SKShaderTileMode.Clamp);
    }
}

/// <summary>A line of this width along the edge: inside a box, on both sides of a path.</summary>
public readonly record struct Stroke(float Width, Gradient Fill);

/// <summary>
/// The shape once more, so much lower and blurred. Without blur it is a hard edge, without way a glow.
/// </summary>
public readonly record struct Shadow(float Down, float Blur, SKColor Color)
{
    public float Right { get; init; }

    /// <summary>How much larger it is than the shape, on every side.</summary>
    public float Spread { get; init; }

    /// <summary>Falls from the edge inwards: light or shade along a rim.</summary>
    public bool Inside { get; init; }
}
