using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

// Cuts off contents outside of the region, with hard or soft edges.
partial class Panel
{
    static readonly SKPaint softEdgePaint = new() { BlendMode = SKBlendMode.DstIn };
    static readonly SKColor[] edgeColors = [SKColors.Transparent, SKColors.White, SKColors.White, SKColors.Transparent];

    SKShader? horizontalFade;
    SKShader? verticalFade;
    SKShader? maskShader;
    (SKRect Region, Vector2 Softness, SKImage? Mask) shadersKey;

    internal bool IsClipping => Clipping is Clipping.Hard or Clipping.Soft || Mask != null;
    internal bool HasSoftEdges => (Clipping == Clipping.Soft && Softness != default) || Mask != null;

    /// <summary>The region in the coordinates of a canvas, y down.</summary>
    internal SKRect ClipRect => Region.PaintRect;

    /// <summary>Whether contents are visible at a point of the canvas.</summary>
    /// <param name="plane">The matrix that converts the panel's plane to the canvas.</param>
    internal bool IsVisibleAt(in SKMatrix plane, Vector2 point) =>
        !IsClipping || (plane.TryInvert(out var toPlane) && ClipRect.Contains(toPlane.MapPoint(point.X, point.Y)));

    /// <summary>Applies the soft edges and the mask to everything that has been drawn.</summary>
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
            // Drawing a rectangle would apply the fade only partly to the pixels along its edge.
            canvas.DrawPaint(softEdgePaint);
        }
    }

    protected override void Destroyed() => DisposeShaders();

    void CreateShaders((SKRect Region, Vector2 Softness, SKImage? Mask) key)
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
        horizontalFade = null;
        verticalFade = null;
        maskShader = null;
    }

    /// <summary>Creates a shader that is transparent at both ends. Returns null if nothing fades.</summary>
    /// <param name="fraction">The length of each soft edge as a fraction of the whole.</param>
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
