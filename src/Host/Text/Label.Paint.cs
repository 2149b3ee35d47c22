/*
 * Draws a label from back to front: shadow, outer outline, outline, then the letters. Paint starts
 * with UpdateRuns, which lets UpdateLayout arrange the text and, only while runsChanged is set,
 * positions the lines, rebuilds the runs and renews the gradient. Searches by position use
 * UpdateRuns too. The static paint is shared by all labels, so its shader and mask filter are
 * cleared after use.
 */
using SkiaSharp;

namespace Orrik.Host;

// Paints the text with its shadow and outlines.
partial class Label
{
    /// <summary>The height of capital letters as a fraction of the font size.</summary>
    const float CapHeight = 0.72f;

    static readonly SKPaint paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
    static readonly SKPaint layerPaint = new();

    // With antialiasing, dark text looks thinner than light text. This mask makes its edges stronger.
    static readonly SKMaskFilter darkTextMask = SKMaskFilter.CreateTable([
        .. Enumerable.Range(0, 256).Select(static cover => (byte)(cover + cover * (255 - cover) / 510)),
    ]);

    readonly TextRuns textRuns = new();
    bool runsChanged = true;
    SKShader? shader;
    (float Top, float LineDistance, float Size, (SKColor Top, SKColor Bottom)? Gradient) shaderParameters;

    protected internal override void Paint(SKCanvas canvas)
    {
        // Runs even for empty or invisible text, because the layout also resizes the label and
        // raises TextSizeChanged.
        UpdateRuns();
        if (Text.Length == 0 || PaintColor.Alpha == 0)
            return;

        float outlines = OutlineWidth;
        // Translucent letters would let their own outline and shadow show through. They are drawn
        // opaque into a layer instead, which is then blended once with the alpha of PaintColor.
        bool fadesAsOne = PaintColor.Alpha < 255 && (outlines > 0 || Shadow != null);
        if (fadesAsOne)
        {
            layerPaint.Color = SKColors.White.WithAlpha(PaintColor.Alpha);
            canvas.SaveLayer(GetBoundsWithShadow(), layerPaint);
        }

        if (Shadow is { } shadow)
        {
            paint.MaskFilter = BlurFilters.Get(shadow.Blur);
            canvas.Translate(shadow.X, shadow.Y);
            DrawOutlined(canvas, shadow.Color, outlines);
            canvas.Translate(-shadow.X, -shadow.Y);
            paint.MaskFilter = null;
        }
        // Drawn with the total width, then partly covered by the inner outline. With widths of 2
        // inside and 3 outside, it reaches 5 beyond the letters, of which the outer 3 stay
        // visible.
        if (OuterOutline is { } outerOutline)
            DrawOutlined(canvas, outerOutline.Color, outlines);
        if (Outline is { } outline)
            DrawOutlined(canvas, outline.Color, outline.Width);

        paint.Style = SKPaintStyle.Fill;
        paint.Color = fadesAsOne ? PaintColor.WithAlpha(255) : PaintColor;
        paint.Shader = shader;
        paint.MaskFilter = shader == null && IsDark(PaintColor) ? darkTextMask : null;
        textRuns.Draw(canvas, paint, useMarkupColors: true);
        paint.Shader = null;
        paint.MaskFilter = null;

        if (fadesAsOne)
            canvas.Restore();
    }

    protected override void Destroyed()
    {
        textRuns.Dispose();
        shader?.Dispose();
        shader = null;
        // Otherwise UpdateShader could take the disposed gradient for the current one and leave
        // the shader null.
        shaderParameters = default;
        runsChanged = true;
    }

    /// <summary>Returns the bounds of the label including its shadow.</summary>
    SKRect GetBoundsWithShadow()
    {
        // Without a shadow, all values are 0 and only the margin of 1 remains.
        var (_, x, y, blur) = Shadow ?? default;
        return SKRect.Inflate(PaintBounds, Math.Abs(x) + 2 * blur + 1, Math.Abs(y) + 2 * blur + 1);
    }

    void DrawOutlined(SKCanvas canvas, SKColor color, float outlineWidth)
    {
        paint.Style = outlineWidth > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        // A stroke is centered on the edge of a letter, so only half of it lies outside.
        paint.StrokeWidth = 2 * outlineWidth;
        paint.Color = color;
        textRuns.Draw(canvas, paint);
    }

    // The perceived brightness depends most on green and least on blue.
    static bool IsDark(SKColor color) => color.Red * 2 + color.Green * 5 + color.Blue < 8 * 110;

    void UpdateRuns()
    {
        UpdateLayout();
        if (!runsChanged)
            return;
        float outlines = OutlineWidth;
        var textArea = PaintBounds;
        // Keeps room for the outlines inside the bounds of the label.
        textArea.Inflate(-outlines, -outlines);
        typesetting.PositionLines(textArea, Align, PivotY);
        textRuns.Build(typesetting, IsStruckThrough, VisibleLetterCount ?? int.MaxValue);
        runsChanged = false;
        UpdateShader();
    }

    /// <summary>
    /// Creates a gradient that repeats in every line, from the top of the capital letters to the baseline.
    /// </summary>
    void UpdateShader()
    {
        float size = typesetting.Size;
        float lineDistance = typesetting.LineDistance;
        float top = typesetting.Lines[0].Origin.Y - CapHeight * size;
        if (shaderParameters == (top, lineDistance, size, Gradient))
            return;
        shaderParameters = (top, lineDistance, size, Gradient);
        shader?.Dispose();
        shader = null;
        if (Gradient is not { } colors)
            return;

        // For a size of 50 and a line distance of 60, the capitals end at 0.6 and nextTop is 0.8.
        // Descenders keep the bottom color up to 0.8, where it switches abruptly to the top color
        // for whatever rises above the next line's capitals.
        float capitalsEnd = CapHeight * size / lineDistance;
        float nextTop = (1 + capitalsEnd) / 2;
        shader = SKShader.CreateLinearGradient(
            new(0, top),
            new(0, top + lineDistance),
            [colors.Top, colors.Bottom, colors.Bottom, colors.Top, colors.Top],
            [0, capitalsEnd, nextTop, nextTop, 1],
            SKShaderTileMode.Repeat
        );
    }
}
