using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// Draws triangles with a color at each vertex, a texture, or both. The origin is the pivot, y points down.
/// </summary>
public class Mesh : Widget
{
    static readonly SKPaint paint = new();
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    PaintCache paintCache;
    SKVertices? vertices;
    SKShader? pattern;
    SKImage? patternImage;

    public Texture? Texture { get; set; }

    /// <summary>Whether the colors are added to those below instead of covering them.</summary>
    public bool IsAdditive { get; set; }

    /// <summary>
    /// Sets the triangles. Each consists of three consecutive points or, if there are indexes, of the points with three
    /// consecutive indexes.
    /// </summary>
    /// <param name="textureCoordinates">
    /// The positions on the texture that belong to the points, as fractions of its size, y down.
    /// </param>
    public void SetGeometry(
        SKPoint[] points,
        SKColor[]? colors = null,
        SKPoint[]? textureCoordinates = null,
        ushort[]? indexes = null
    )
    {
        bool areColorsComplete = colors == null || colors.Length == points.Length;
        bool areCoordinatesComplete = textureCoordinates == null || textureCoordinates.Length == points.Length;
        if (!areColorsComplete || !areCoordinatesComplete)
            throw new ArgumentException(
                $"{this}: each of the {points.Length} points needs a color and a position on the texture, unless no point has one."
            );
        foreach (ushort index in indexes ?? [])
            if (index >= points.Length)
                throw new ArgumentException($"{this}: the index {index} is too high for {points.Length} points.");
        vertices?.Dispose();
        vertices =
            points.Length == 0
                ? null
                : SKVertices.CreateCopy(SKVertexMode.Triangles, points, textureCoordinates, colors, indexes);
    }

    protected internal override void Paint(SKCanvas canvas)
    {
        if (vertices == null || Texture is { IsAlive: false })
            return;
        paintCache.Apply(paint, PaintColor);
        paint.Shader = Texture == null ? null : GetPattern(Texture.Image);
        paint.BlendMode = IsAdditive ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        canvas.DrawVertices(vertices, Texture == null ? SKBlendMode.Dst : SKBlendMode.Modulate, paint);
    }

    protected override void Destroyed()
    {
        vertices?.Dispose();
        pattern?.Dispose();
    }

    SKShader GetPattern(SKImage image)
    {
        if (pattern != null && patternImage == image)
            return pattern;
        pattern?.Dispose();
        patternImage = image;
        return pattern = image.ToShader(
            SKShaderTileMode.Repeat,
            SKShaderTileMode.Repeat,
            smooth,
            SKMatrix.CreateScale(1f / image.Width, 1f / image.Height)
        );
    }
}
