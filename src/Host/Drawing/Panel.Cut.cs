using SkiaSharp;

namespace Orrik.Host;

partial class Panel
{
    static readonly SKPaint soft = new() { BlendMode = SKBlendMode.DstIn };
    static readonly SKColor[] edgeColors = [SKColors.Transparent, SKColors.White, SKColors.White, SKColors.Transparent];

    SKShader? sideways, upright;
    (SKRect Cut, System.Numerics.Vector2 Softness) shadersFor;

    internal bool IsCutting => Clipping is Clipping.Hard or Clipping.Soft || Mask != null;
    internal bool IsSoft => Clipping == Clipping.Soft && Softness != default || Mask != null;

    /// <summary>The region as painting sees it, y down.</summary>
    internal SKRect Cut
    {
        get
        {
            var region = Region;
            return new(region.Left, -region.Bottom, region.Right, -region.Top);
        }
    }

    /// <summary>Whether a canvas point lies inside, where the panel's plane is seen like this.</summary>
    internal bool Shows(in SKMatrix plane, System.Numerics.Vector2 point) =>
        !IsCutting || plane.TryInvert(out var back) && Cut.Contains(back.MapPoint(point.X, point.Y));

    /// <summary>Takes alpha from what has been painted, towards the edges.</summary>
    internal void Soften(SKCanvas canvas)
    {
        var cut = Cut;
        soft.Shader = null;
        if (Mask is { Alive: true }) canvas.DrawImage(Mask.Image, cut, new SKSamplingOptions(SKFilterMode.Linear), soft);
        if (Clipping != Clipping.Soft) return;
        if (shadersFor != (cut, Softness)) MakeShaders(cut);
        if (sideways != null) Fade(sideways);
        if (upright != null) Fade(upright);

        void Fade(SKShader shader)
        {
            soft.Shader = shader;
            canvas.DrawRect(cut, soft);
        }
    }

    protected override void Destroyed()
    {
        sideways?.Dispose();
        upright?.Dispose();
    }

    void MakeShaders(SKRect cut)
    {
        shadersFor = (cut, Softness);
        sideways?.Dispose();
        upright?.Dispose();
        sideways = Edges(Softness.X / cut.Width, new(cut.Left, 0), new(cut.Right, 0));
        upright = Edges(Softness.Y / cut.Height, new(0, cut.Top), new(0, cut.Bottom));
    }

    static SKShader? Edges(float share, SKPoint from, SKPoint to)
    {
        share = Math.Min(share, 0.5f);
        return share <= 0 ? null : SKShader.CreateLinearGradient(from, to, edgeColors, [0, share, 1 - share, 1], SKShaderTileMode.Clamp);
    }
}
