using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// Triangles with a colour at each corner, a picture over them, or both. Points start at the pivot, y down.
/// </summary>
public class Mesh : Widget
{
    static readonly SKPaint paint = new();
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    Ink ink;
    SKVertices? vertices;
    SKShader? pattern;
    SKImage? patternOf;

    public Picture? Picture { get; set; }

    /// <summary>Brightens what lies below in place of covering it.</summary>
    public bool Added { get; set; }

    /// <summary>
    /// Three corners a triangle, named by their index where there are indexes. Texels are places on the picture, in
    /// shares, y down.
    /// </summary>
    public void Set(SKPoint[] points, SKColor[]? colors = null, SKPoint[]? texels = null, ushort[]? indexes = null)
    {
        if (colors != null && colors.Length != points.Length || texels != null && texels.Length != points.Length)
            throw new ArgumentException($"{this}: {points.Length} points need as many colours and texels.");
        foreach (ushort index in indexes ?? [])
            if (index >= points.Length)
                throw new ArgumentException($"{this}: there is no point {index}, only {points.Length}.");
        vertices?.Dispose();
        vertices =
            points.Length == 0 ? null : SKVertices.CreateCopy(SKVertexMode.Triangles, points, texels, colors, indexes);
    }

    protected internal override void Paint(SKCanvas canvas)
    {
        if (vertices == null || Picture is { Alive: false })
            return;
        ink.Set(paint, Shade);
        paint.Shader = Picture == null ? null : PatternOf(Picture.Image);
        paint.BlendMode = Added ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        canvas.DrawVertices(vertices, Picture == null ? SKBlendMode.Dst : SKBlendMode.Modulate, paint);
    }

    protected override void Destroyed()
    {
        vertices?.Dispose();
        pattern?.Dispose();
    }

    SKShader PatternOf(SKImage image)
    {
        if (pattern != null && patternOf == image)
            return pattern;
        pattern?.Dispose();
        patternOf = image;
        return pattern = image.ToShader(
            SKShaderTileMode.Repeat,
            SKShaderTileMode.Repeat,
            smooth,
            SKMatrix.CreateScale(1f / image.Width, 1f / image.Height)
        );
    }
}
