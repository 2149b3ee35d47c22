using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>
/// A part of a drawing, which can be painted any number of times. <c>a + b</c> paints <c>b</c> over <c>a</c>.
/// </summary>
public sealed class Shape(Action<SKCanvas> paint)
{
    public static readonly Shape None = new(_ => { });

    public void Paint(SKCanvas canvas) => paint(canvas);

    public static Shape operator +(Shape below, Shape above) =>
        new(canvas =>
        {
            below.Paint(canvas);
            above.Paint(canvas);
        });

    /// <summary>Returns a shape that paints all others, the first at the bottom.</summary>
    public static Shape All(IEnumerable<Shape> shapes)
    {
        var layers = shapes.ToArray();
        return new(canvas => Array.ForEach(layers, layer => layer.Paint(canvas)));
    }
}

/// <summary>Fills a shape or line with a color or a gradient.</summary>
public readonly record struct Brush(SKColor Color, SKShader? Shader = null)
{
    public static implicit operator Brush(SKColor color) => new(color);

    public static implicit operator Brush(string color) => new(SKColor.Parse(color));

    public static implicit operator Brush(SKShader shader) => new(SKColors.White, shader);
}
