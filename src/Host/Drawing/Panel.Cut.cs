using SkiaSharp;

namespace Orrik.Host;

// Cutting what reaches over its edges, sharply or softly.
partial class Panel
{
    static readonly SKPaint soft = new() { BlendMode = SKBlendMode.DstIn };
    static readonly SKColor[] edgeColors = [SKColors.Transparent, SKColors.White, SKColors.White, SKColors.Transparent];

    SKShader? sideways;
    SKShader? upright;
    SKShader? mask;
    (SKRect Cut, System.Numerics.Vector2 Softness, SKImage? Mask) shadersFor;

    internal bool IsCutting => Clipping is Clipping.Hard or Clipping.Soft || Mask != null;
    internal bool IsSoft => Clipping == Clipping.Soft && Softness != default || Mask != null;

    /// <summary>The region as painting sees it.</summary>
    internal SKRect Cut => Region.Painted;

    /// <summary>Whether a canvas point lies inside, where the panel's plane is seen like this.</summary>
    internal bool Shows(in SKMatrix plane, System.Numerics.Vector2 point) =>
        !IsCutting || plane.TryInvert(out var back) && Cut.Contains(back.MapPoint(point.X, point.Y));

    /// <summary>Takes alpha from what has been painted: towards the edges, and where the mask has none.</summary>
    internal void Soften(SKCanvas canvas)
    {
        var wanted = (
            Cut,
            Clipping == Clipping.Soft ? Softness : default,
            Mask is { Alive: true } picture ? picture.Image : null
        );
        if (shadersFor != wanted)
            MakeShaders(wanted);
        foreach (var shader in (ReadOnlySpan<SKShader?>)[sideways, upright, mask])
        {
            if (shader == null)
                continue;
            soft.Shader = shader;
            canvas.DrawPaint(soft); // a rectangle would leave half of the pixels along its edge
        }
    }

    protected override void Destroyed() => DropShaders();

    void MakeShaders((SKRect Cut, System.Numerics.Vector2 Softness, SKImage? Mask) wanted)
    {
        DropShaders();
        shadersFor = wanted;
        var (cut, softness, image) = wanted;
        sideways = Edges(softness.X / cut.Width, new(cut.Left, 0), new(cut.Right, 0));
        upright = Edges(softness.Y / cut.Height, new(0, cut.Top), new(0, cut.Bottom));
        if (image == null)
            return;
        var place = SKMatrix.CreateScaleTranslation(
            cut.Width / image.Width,
            cut.Height / image.Height,
            cut.Left,
            cut.Top
        );
        mask = image.ToShader(
            SKShaderTileMode.Clamp,
            SKShaderTileMode.Clamp,
            new SKSamplingOptions(SKFilterMode.Linear),
            place
        );
    }

    void DropShaders()
    {
        sideways?.Dispose();
        upright?.Dispose();
        mask?.Dispose();
    }

    static SKShader? Edges(float share, SKPoint from, SKPoint to)
    {
        share = Math.Min(share, 0.5f);
        return share <= 0
            ? null
            : SKShader.CreateLinearGradient(from, to, edgeColors, [0, share, 1 - share, 1], SKShaderTileMode.Clamp);
    }
}
