using SkiaSharp;

namespace Orrik.Host;

partial class Shape
{
    /// <summary>
    /// A fill that lets this much through shows what lies behind it: then its shadow must not lie there.
    /// </summary>
    const byte Covering = 230;

    static readonly SKPaint paint = new()
    {
        IsAntialias = true,
        IsDither = true,
        StrokeCap = SKStrokeCap.Round,
        StrokeJoin = SKStrokeJoin.Round,
    };
    static readonly SKRoundRect edge = new();
    static readonly SKRoundRect other = new();
    static readonly SKRoundRect around = new();

    Ink fillInk;
    Ink strokeInk;

    /// <summary>For what has colours of its own.</summary>
    SKColor Faded => SKColors.White.WithAlpha(Shade.Alpha);

    SKBlendMode Mode => Added ? SKBlendMode.Plus : SKBlendMode.SrcOver;

    protected internal override void Paint(SKCanvas canvas)
    {
        paint.BlendMode = Mode;
        if (Path == null)
            PaintBox(canvas, Box);
        else if (!Path.IsEmpty)
            PaintPath(canvas, Path);
    }

    void PaintBox(SKCanvas canvas, SKRect box)
    {
        if (box.IsEmpty)
            return;
        SetEdge(edge, box, 0);
        if (Shadows.Length > 0)
            PaintOuterShadows(canvas, box);
        if (Fill != null)
        {
            fillInk.Set(paint, Fill, box, Shade);
            canvas.DrawRoundRect(edge, paint);
        }
        foreach (ref readonly var shadow in Shadows.AsSpan())
            if (shadow.Inside)
                PaintInnerShadow(canvas, box, shadow);
        if (Stroke.Width <= 0)
            return;

        strokeInk.Set(paint, Stroke.Fill, box, Fill == null ? Shade : Faded);
        SetEdge(other, box, -Stroke.Width / 2);
        paint.IsStroke = true;
        paint.StrokeWidth = Stroke.Width;
        canvas.DrawRoundRect(other, paint);
        paint.IsStroke = false;
    }

    void PaintOuterShadows(SKCanvas canvas, SKRect box)
    {
        int saved = canvas.Save();
        if (Fill is not { IsPlain: false } && (Fill == null || Fill.Stops[0].Color.Alpha < Covering))
            canvas.ClipRoundRect(edge, SKClipOperation.Difference, antialias: true);
        for (int i = Shadows.Length - 1; i >= 0; i--)
        {
            ref readonly var shadow = ref Shadows[i];
            if (shadow.Inside)
                continue;
            var moved = box;
            moved.Offset(shadow.Right, shadow.Down);
            if (shadow.Blur > 0)
            {
                moved.Inflate(shadow.Spread, shadow.Spread);
                SoftPicture.DrawBox(
                    canvas,
                    moved,
                    RadiusOf(box, shadow.Spread),
                    shadow.Blur,
                    Ink.Mix(shadow.Color, Faded),
                    Mode
                );
                continue;
            }
            Ink.SetPlain(paint, Ink.Mix(shadow.Color, Faded));
            SetEdge(other, moved, shadow.Spread);
            canvas.DrawRoundRect(other, paint);
        }
        canvas.RestoreToCount(saved);
    }

    /// <summary>What lies inside the edge, but not inside the same edge moved or made smaller.</summary>
    void PaintInnerShadow(SKCanvas canvas, SKRect box, in Shadow shadow)
    {
        var moved = box;
        moved.Offset(shadow.Right, shadow.Down);
        SetEdge(other, moved, -shadow.Spread);
        float reach = shadow.Blur * 2 + Math.Abs(shadow.Right) + Math.Abs(shadow.Down) + 4;
        box.Inflate(reach, reach);
        around.SetRect(box);

        Ink.SetPlain(paint, Ink.Mix(shadow.Color, Faded));
        paint.MaskFilter = Blurs.Of(shadow.Blur);
        int saved = canvas.Save();
        canvas.ClipRoundRect(edge, SKClipOperation.Intersect, antialias: true);
        canvas.DrawRoundRectDifference(around, other, paint);
        canvas.RestoreToCount(saved);
        paint.MaskFilter = null;
    }

    /// <summary>The box's edge, so much further out.</summary>
    void SetEdge(SKRoundRect into, SKRect box, float further)
    {
        var grown = box;
        grown.Inflate(further, further);
        if (Oval)
            into.SetOval(grown);
        else if (RadiusOf(box, further) is > 0 and var radius)
            into.SetRect(grown, radius, Rounded);
        else
            into.SetRect(grown);
    }

    /// <summary>Corners stay parallel when the edge moves; square ones stay square.</summary>
    float RadiusOf(SKRect box, float further)
    {
        float radius = Math.Min(Oval ? Round : Radius, Math.Min(box.Width, box.Height) / 2);
        return radius <= 0 ? 0 : Math.Max(0, radius + further);
    }
}
