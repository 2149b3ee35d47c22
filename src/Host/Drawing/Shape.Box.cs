using SkiaSharp;

namespace Orrik.Host;

partial class Shape
{
    /// <summary>
    /// The alpha from which a fill hides the shadow behind it. Behind a more transparent fill, the shadow is cut out.
    /// </summary>
    const byte MinOpaqueAlpha = 230;

    static readonly SKPaint paint = new()
    {
        IsAntialias = true,
        IsDither = true,
        StrokeCap = SKStrokeCap.Round,
        StrokeJoin = SKStrokeJoin.Round,
    };
    static readonly SKRoundRect outline = new();
    static readonly SKRoundRect movedOutline = new();
    static readonly SKRoundRect outerOutline = new();

    PaintCache fillCache;
    PaintCache strokeCache;

    /// <summary>White with the alpha of the widget, for parts that are not tinted.</summary>
    SKColor Untinted => SKColors.White.WithAlpha(PaintColor.Alpha);

    SKBlendMode BlendMode => IsAdditive ? SKBlendMode.Plus : SKBlendMode.SrcOver;

    protected internal override void Paint(SKCanvas canvas)
    {
        paint.BlendMode = BlendMode;
        if (Path == null)
            PaintBox(canvas, PaintBounds);
        else if (!Path.IsEmpty)
            PaintPath(canvas, Path);
    }

    void PaintBox(SKCanvas canvas, SKRect box)
    {
        if (box.IsEmpty)
            return;
        SetOutline(outline, box, 0);
        if (Shadows.Length > 0)
            PaintOuterShadows(canvas, box);
        if (Fill != null)
        {
            fillCache.Apply(paint, Fill, box, PaintColor);
            canvas.DrawRoundRect(outline, paint);
        }
        foreach (ref readonly var shadow in Shadows.AsSpan())
            if (shadow.Inside)
                PaintInnerShadow(canvas, box, shadow);
        if (Stroke.Width <= 0)
            return;

        strokeCache.Apply(paint, Stroke.Fill, box, Fill == null ? PaintColor : Untinted);
        SetOutline(movedOutline, box, -Stroke.Width / 2);
        paint.IsStroke = true;
        paint.StrokeWidth = Stroke.Width;
        canvas.DrawRoundRect(movedOutline, paint);
        paint.IsStroke = false;
    }

    void PaintOuterShadows(SKCanvas canvas, SKRect box)
    {
        int saved = canvas.Save();
        bool isTransparent = Fill == null || (Fill.IsPlain && Fill.Stops[0].Color.Alpha < MinOpaqueAlpha);
        if (isTransparent)
            canvas.ClipRoundRect(outline, SKClipOperation.Difference, antialias: true);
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
                BlurredShape.DrawBox(
                    canvas,
                    moved,
                    GetRadius(box, shadow.Spread),
                    shadow.Blur,
                    PaintCache.Multiply(shadow.Color, Untinted),
                    BlendMode
                );
                continue;
            }
            PaintCache.ApplyColor(paint, PaintCache.Multiply(shadow.Color, Untinted));
            SetOutline(movedOutline, moved, shadow.Spread);
            canvas.DrawRoundRect(movedOutline, paint);
        }
        canvas.RestoreToCount(saved);
    }

    /// <summary>
    /// Draws a shadow inside the box: the area between the edge and the same edge moved or made smaller.
    /// </summary>
    void PaintInnerShadow(SKCanvas canvas, SKRect box, in Shadow shadow)
    {
        var moved = box;
        moved.Offset(shadow.Right, shadow.Down);
        SetOutline(movedOutline, moved, -shadow.Spread);
        // The outer edge is so far away that its own blur doesn't reach the box.
        float margin = shadow.Blur * 2 + Math.Abs(shadow.Right) + Math.Abs(shadow.Down) + 4;
        box.Inflate(margin, margin);
        outerOutline.SetRect(box);

        PaintCache.ApplyColor(paint, PaintCache.Multiply(shadow.Color, Untinted));
        paint.MaskFilter = BlurFilters.Get(shadow.Blur);
        int saved = canvas.Save();
        canvas.ClipRoundRect(outline, SKClipOperation.Intersect, antialias: true);
        canvas.DrawRoundRectDifference(outerOutline, movedOutline, paint);
        canvas.RestoreToCount(saved);
        paint.MaskFilter = null;
    }

    /// <summary>Sets the outline of the box, moved outwards by a distance.</summary>
    void SetOutline(SKRoundRect roundRect, SKRect box, float distance)
    {
        var expanded = box;
        expanded.Inflate(distance, distance);
        float radius = GetRadius(box, distance);
        if (IsEllipse)
            roundRect.SetOval(expanded);
        else if (radius > 0)
            roundRect.SetRect(expanded, radius, RoundedCorners);
        else
            roundRect.SetRect(expanded);
    }

    /// <summary>
    /// Returns the radius of corners whose edge is moved outwards by a distance. Square corners stay square.
    /// </summary>
    float GetRadius(SKRect box, float distance)
    {
        float radius = Math.Min(IsEllipse ? Round : Radius, Math.Min(box.Width, box.Height) / 2);
        return radius <= 0 ? 0 : Math.Max(0, radius + distance);
    }
}
