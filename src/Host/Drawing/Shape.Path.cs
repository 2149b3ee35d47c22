using SkiaSharp;

namespace Orrik.Host;

partial class Shape
{
    (SKPath? Path, SKRect From, SKRect To) fittedFrom;
    SKPath? fitted;
    Dictionary<(float Blur, float Line, bool Filled), SoftPicture>? softPaths;

    void PaintPath(SKCanvas canvas, SKPath path)
    {
        if (!PathBox.IsEmpty)
            path = Fit(path);
        var bounds = path.Bounds;
        for (int i = Shadows.Length - 1; i >= 0; i--)
            PaintPathShadow(canvas, path, bounds, Shadows[i]);
        if (Fill != null)
        {
            fillInk.Set(paint, Fill, bounds, Shade);
            canvas.DrawPath(path, paint);
        }
        if (Stroke.Width <= 0)
            return;
        strokeInk.Set(paint, Stroke.Fill, bounds, Fill == null ? Shade : Faded);
        Draw(canvas, path, paint, Stroke.Width, filled: false);
    }

    void PaintPathShadow(SKCanvas canvas, SKPath path, SKRect bounds, in Shadow shadow)
    {
        bool filled = Fill != null;
        float line = shadow.Spread * 2 + (filled ? 0 : Stroke.Width);
        var color = Ink.Mix(shadow.Color, Faded);
        int saved = canvas.Save();
        canvas.Translate(shadow.Right, shadow.Down);
        if (shadow.Blur > 0)
        {
            bounds.Inflate(line / 2, line / 2);
            if (!(softPaths ??= []).TryGetValue((shadow.Blur, line, filled), out var soft))
                softPaths[(shadow.Blur, line, filled)] = soft = SoftPicture.Of(
                    bounds,
                    shadow.Blur,
                    (sheet, pen) => Draw(sheet, path, pen, line, filled)
                );
            soft.Draw(canvas, bounds, color, Mode);
        }
        else
        {
            Ink.SetPlain(paint, color);
            Draw(canvas, path, paint, line, filled);
        }
        canvas.RestoreToCount(saved);
    }

    static void Draw(SKCanvas canvas, SKPath path, SKPaint pen, float line, bool filled)
    {
        if (line > 0)
            (pen.Style, pen.StrokeWidth) = (filled ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Stroke, line);
        (pen.StrokeCap, pen.StrokeJoin) = (SKStrokeCap.Round, SKStrokeJoin.Round);
        canvas.DrawPath(path, pen);
        pen.Style = SKPaintStyle.Fill;
    }

    /// <summary>The path as large as the widget allows, in its middle.</summary>
    SKPath Fit(SKPath path)
    {
        if (fitted != null && fittedFrom == (path, PathBox, Box))
            return fitted;
        fittedFrom = (path, PathBox, Box);
        softPaths?.Clear();
        float scale = Math.Min(Box.Width / PathBox.Width, Box.Height / PathBox.Height);
        var place = SKMatrix.CreateScaleTranslation(
            scale,
            scale,
            Box.MidX - PathBox.MidX * scale,
            Box.MidY - PathBox.MidY * scale
        );
        fitted = new SKPath();
        path.Transform(place, fitted);
        return fitted;
    }
}
