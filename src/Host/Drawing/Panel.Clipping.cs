using SkiaSharp;

namespace Orrik.Host;

// Cutting what reaches over its edges, sharply or softly.
partial class Panel
{
    static readonly SKPaint softEdgePaint = new() { BlendMode = SKBlendMode.DstIn };
    static readonly SKColor[] edgeColors = [SKColors.Transparent, SKColors.White, SKColors.White, SKColors.Transparent];

    SKShader? horizontalFade;
    SKShader? verticalFade;
    SKShader? maskShader;
    (SKRect Cut, System.Numerics.Vector2 Softness, SKImage? Mask) shadersKey;

    internal bool IsClipping => Clipping is Clipping.Hard or Clipping.Soft || Mask != null;
    internal bool HasSoftEdges => Clipping == Clipping.Soft && Softness != default || Mask != null;

    /// <summary>The region as painting sees it.</summary>
    internal SKRect ClipRect => Region.PaintRect;

    /// <summary>Whether a canvas point lies inside, where the panel's plane is seen like this.</summary>
    internal bool IsVisibleAt(in SKMatrix plane, System.Numerics.Vector2 point) =>
        !IsClipping || plane.TryInvert(out var toPlane) && ClipRect.Contains(toPlane.MapPoint(point.X, point.Y));

    /// <summary>Takes alpha from what has been painted: towards the edges, and where the mask has none.</summary>
    internal void ApplySoftEdges(SKCanvas canvas)
    {
        var key = (
            ClipRect,
            Clipping == Clipping.Soft ? Softness : default,
            Mask is { IsAlive: true } texture ? texture.Image : null
        );
        if (shadersKey != key)
            CreateShaders(key);
        foreach (var shader in (ReadOnlySpan<SKShader?>)[horizontalFade, verticalFade, maskShader])
        {
            if (shader == null)
                continue;
            softEdgePaint.Shader = shader;
            canvas.DrawPaint(softEdgePaint); // a rectangle would leave half of the pixels along its edge
        }
    }

    protected override void Destroyed() => DisposeShaders();

    void CreateShaders((SKRect Cut, System.Numerics.Vector2 Softness, SKImage? Mask) key)
    {
        DisposeShaders();
        shadersKey = key;
        var (region, softness, image) = key;
        horizontalFade = CreateFade(softness.X / region.Width, new(region.Left, 0), new(region.Right, 0));
        verticalFade = CreateFade(softness.Y / region.Height, new(0, region.Top), new(0, region.Bottom));
        if (image == null)
            return;
        var matrix = SKMatrix.CreateScaleTranslation(
            region.Width / image.Width,
            region.Height / image.Height,
            region.Left,
            region.Top
        );
        maskShader = image.ToShader(
            SKShaderTileMode.Clamp,
            SKShaderTileMode.Clamp,
            new SKSamplingOptions(SKFilterMode.Linear),
            matrix
        );
    }

    void DisposeShaders()
    {
        horizontalFade?.Dispose();
        verticalFade?.Dispose();
        maskShader?.Dispose();
    }

    static SKShader? CreateFade(float fraction, SKPoint from, SKPoint to)
    {
        fraction = Math.Min(fraction, 0.5f);
        return fraction <= 0
            ? null
            : SKShader.CreateLinearGradient(
                from,
                to,
                edgeColors,
                [0, fraction, 1 - fraction, 1],
                SKShaderTileMode.Clamp
            );
    }
}
