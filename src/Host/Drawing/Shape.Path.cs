/*
 * Draws a shape's path in layers: shadows at the bottom, then the fill, then the line. PaintPath
 * first swaps the path for a fitted copy if PathBox isn't empty, and all layers use that result.
 * Blurred shadows are kept per widget and reused until the path is fitted anew. The static paint
 * is shared with the box drawing, so DrawPath returns it to fill style after each use.
 */
using SkiaSharp;

namespace Orrik.Host;

partial class Shape
{
    (SKPath? Path, SKRect From, SKRect To) fittedKey;
    SKPath? fittedPath;
    Dictionary<(float Blur, float Line, bool Filled), BlurredShape>? blurredPaths;

    void PaintPath(SKCanvas canvas, SKPath path)
    {
        if (!PathBox.IsEmpty)
            path = FitIntoWidget(path);
        // Gradients span the bounds of the path as it is drawn, not PathBox.
        var bounds = path.Bounds;
        for (int i = Shadows.Length - 1; i >= 0; i--)
            PaintPathShadow(canvas, path, bounds, Shadows[i]);
        if (Fill != null)
        {
            fillCache.Apply(paint, Fill, bounds, PaintColor);
            canvas.DrawPath(path, paint);
        }
        if (Stroke.Width <= 0)
            return;
        strokeCache.Apply(paint, Stroke.Fill, bounds, Fill == null ? PaintColor : Untinted);
        DrawPath(canvas, path, paint, Stroke.Width, filled: false);
    }

    void PaintPathShadow(SKCanvas canvas, SKPath path, SKRect bounds, in Shadow shadow)
    {
        bool filled = Fill != null;
        // A line is centered on the path, so the spread counts twice to reach out on both sides.
        // Without a fill, a spread of 3 and a stroke of 2 give a width of 8, which is 4 on each
        // side.
        float lineWidth = shadow.Spread * 2 + (filled ? 0 : Stroke.Width);
        var color = PaintCache.Multiply(shadow.Color, Untinted);
        int saved = canvas.Save();
        canvas.Translate(shadow.Right, shadow.Down);
        if (shadow.Blur > 0)
        {
            bounds.Inflate(lineWidth / 2, lineWidth / 2);
            // The key leaves out offset and color, because the canvas is moved and the color is
            // passed at drawing. Changing either reuses the blurred shape.
            blurredPaths ??= [];
            if (!blurredPaths.TryGetValue((shadow.Blur, lineWidth, filled), out var blurred))
            {
                blurred = BlurredShape.Create(
                    bounds,
                    shadow.Blur,
                    (target, pen) => DrawPath(target, path, pen, lineWidth, filled)
                );
                blurredPaths[(shadow.Blur, lineWidth, filled)] = blurred;
            }
            blurred.Draw(canvas, bounds, color, BlendMode);
        }
        else
        {
            PaintCache.ApplyColor(paint, color);
            DrawPath(canvas, path, paint, lineWidth, filled);
        }
        canvas.RestoreToCount(saved);
    }

    /// <summary>Draws a path as a line, or filled with an optional line around it.</summary>
    static void DrawPath(SKCanvas canvas, SKPath path, SKPaint pen, float lineWidth, bool filled)
    {
        if (lineWidth > 0)
        {
            pen.Style = filled ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Stroke;
            pen.StrokeWidth = lineWidth;
        }
        pen.StrokeCap = SKStrokeCap.Round;
        pen.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(path, pen);
        pen.Style = SKPaintStyle.Fill;
    }

    /// <summary>Scales the path so that its <see cref="PathBox"/> fits into the widget, and centers it.</summary>
    SKPath FitIntoWidget(SKPath path)
    {
        // The path is compared by reference, so changing its points in place would keep the old
        // fit.
        if (fittedPath != null && fittedKey == (path, PathBox, PaintBounds))
            return fittedPath;
        fittedKey = (path, PathBox, PaintBounds);
        // The blurred shapes were made from the previous fitted path.
        blurredPaths?.Clear();
        // The smaller ratio keeps the proportions: a 20 x 20 box in a 100 x 50 widget is scaled by
        // 2.5, not 5.
        float scale = Math.Min(PaintBounds.Width / PathBox.Width, PaintBounds.Height / PathBox.Height);
        var matrix = SKMatrix.CreateScaleTranslation(
            scale,
            scale,
            PaintBounds.MidX - PathBox.MidX * scale,
            PaintBounds.MidY - PathBox.MidY * scale
        );
        fittedPath = new SKPath();
        path.Transform(matrix, fittedPath);
        return fittedPath;
    }
}
