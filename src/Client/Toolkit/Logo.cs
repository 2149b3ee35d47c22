/*
 * Draws the logo as layers of SkiaSharp paths that share one coordinate system, with its center at
 * x = 566. The static paths are built once: CreateWord sets letters in a row, and Join moves them
 * into place and shrinks the lower word. Draw shifts the canvas to these coordinates, then paints
 * two outlines, the white edges and the gradient-colored parts on top of each other. Has limits
 * each layer to the parts chosen in the constructor.
 */
using SkiaSharp;

namespace Velmora;

[Flags]
public enum LogoParts
{
    Letters = 1,
    Mountain = 2,
    Star = 4,
    /// <summary>
    /// A new part takes the next bit, 8, and has to be added here as well.
    /// </summary>
    All = 7,
}

/// <summary>The logo of the game: its name in drawn lines, with a mountain as the M and a star above it.</summary>
public sealed class Logo : CachedDrawing
{
    // Upper left corner of the widget in the coordinates of the paths below, which puts the star into its horizontal
    // center.
    const float Left = -134;
    const float Top = -70;

    const float UpperLineWidth = 30;
    /// <summary>
    /// Width before scaling. The path is scaled before it is stroked, so the width is multiplied by
    /// LowerScale separately: 26 * 0.6 = 15.6.
    /// </summary>
    const float LowerLineWidth = 26;
    const float MountainLineWidth = 8;

    /// <summary>Scale of the lower word. Its lines become thinner, too.</summary>
    const float LowerScale = 0.6f;

    // SVG paths of the letters, 150 units high on a baseline at y = 0, with their widths.
    static readonly Dictionary<char, (string Line, float Width)> letters = new()
    {
        ['V'] = ("M0 -150 L56 0 L112 -150", 112),
        ['E'] = ("M88 -150 H0 V0 H88 M0 -76 H74", 88),
        ['L'] = ("M0 -150 V0 H80", 80),
        ['O'] = (
            "M62 -150 C104 -150 124 -118 124 -75 C124 -32 104 0 62 0 C20 0 0 -32 0 -75 C0 -118 20 -150 62 -150 Z",
            124
        ),
        ['R'] = ("M0 0 V-150 H54 C88 -150 102 -128 102 -104 C102 -80 88 -58 54 -58 H0 M50 -58 L104 0", 104),
        ['A'] = ("M0 0 L62 -150 L124 0 M22 -42 H102", 124),
        ['P'] = ("M0 0 V-150 H58 C92 -150 106 -126 106 -102 C106 -78 92 -52 58 -52 H0", 106),
        ['K'] = ("M0 -150 V0 M94 -150 L8 -70 M36 -92 L100 0", 100),
    };

    /// <summary>
    /// Has to stay below the table of letters, because static fields are initialized in textual
    /// order and CreateWord reads the table. The words leave room for the mountain at x = 404 to
    /// 728: after the shift by 18, VEL ends at 362 and ORA starts at 766.
    /// </summary>
    static readonly SKPath upperLetters = Join(
        CreateWord("VEL", -60, 62),
        CreateWord("ORA", 748, 50),
        SKMatrix.CreateTranslation(18, 372)
    );
    /// <summary>
    /// PEAK is 796 units wide before scaling, so it reaches from x = 330 to about 808, and from y =
    /// 430 to 520. The rectangle in outlineFilling has the same bounds and must follow any change.
    /// </summary>
    static readonly SKPath lowerLetters = Join(
        CreateWord("PEAK", 0, 126),
        second: null,
        SKMatrix.CreateScaleTranslation(LowerScale, LowerScale, 330, 520)
    );
    static readonly SKPath mountain = SKPath.ParseSvgPathData(
        "M404 386 L520 128 L566 214 L612 128 L728 386 L648 386 L592 262 L566 314 L540 262 L484 386 Z"
    );
    static readonly SKPath star = SKPath.ParseSvgPathData(
        "M566 -30 L585 9 L629 14 L596 44 L605 87 L566 65 L527 87 L536 44 L503 14 L547 9 Z"
    );
    static readonly SKPath snow = SKPath.ParseSvgPathData(
        "M520 128 L566 214 L612 128 L651 214 L628 202 L610 222 L592 196 L566 250 L540 196 L522 222 L504 202 L481 214 Z"
    );

    // Fills the gaps between the parts, so that the outline around them has no holes.
    static readonly SKPath outlineFilling = SKPath.ParseSvgPathData(
        "M520 128 L566 40 L612 128 L566 214 Z M484 386 L566 262 L648 386 Z M330 430 H808 V520 H330 Z"
    );

    readonly LogoParts parts;

    /// <param name="parts">Parts to draw. Each part has the same position as in the whole logo.</param>
    public Logo(LogoParts parts = LogoParts.All)
    {
        this.parts = parts;
        // Covers x = -134 to 1266 and y = -70 to 570 of the paths. The lowest outline ends at 520
        // + 33 + 12 = 565, so wider outlines need a larger size.
        SetSize(1400, 640);
    }

    protected override void Draw(SKCanvas canvas)
    {
        canvas.Translate(-Left, -Top);

        // The dark outline is about 5 units wider on each side and 12 lower, so it shows as a
        // shadow below. Both outlines come first, because they reach into neighboring parts and
        // would otherwise cover them.
        DrawOutline(canvas, Theme.Rgb(0x1a0a45), extraWidth: 56, offsetY: 12);
        DrawOutline(canvas, Theme.Rgb(0x5a23c4), extraWidth: 46, offsetY: 0);

        // White edges, which are visible around the colored parts.
        using var whitePaint = new SKPaint { Color = SKColors.White };
        if (Has(LogoParts.Letters))
            Stroke(canvas, upperLetters, whitePaint, UpperLineWidth + 12);
        if (Has(LogoParts.Mountain))
            FillAndStroke(canvas, mountain, whitePaint, MountainLineWidth + 14);
        if (Has(LogoParts.Star))
            FillAndStroke(canvas, star, whitePaint, 16);

        // The letters span y = 222 to 372, plus half a line width of 15 at both ends. The colors
        // are evenly spaced, so the two equal ones keep the top third white.
        using var upperPaint = CreateVerticalGradient(207, 387, 0xffffff, 0xffffff, 0xffd3e8, 0xff7fbb);
        using var mountainPaint = CreateVerticalGradient(120, 390, 0xff9fd0, 0xff4f9a, 0x7a3cf0);
        using var starPaint = CreateVerticalGradient(-30, 87, 0xfff6c2, 0xffb52e);
        using var lowerPaint = CreateVerticalGradient(421, 529, 0xffe68a, 0xffa52e);
        if (Has(LogoParts.Letters))
        {
            // Only stroked, because a fill would close open letters such as V and L into solid
            // shapes. DrawOutline fills them for just that effect.
            Stroke(canvas, upperLetters, upperPaint, UpperLineWidth);
            Stroke(canvas, lowerLetters, lowerPaint, LowerLineWidth * LowerScale);
        }
        if (Has(LogoParts.Mountain))
        {
            FillAndStroke(canvas, mountain, mountainPaint, MountainLineWidth);
            FillAndStroke(canvas, snow, whitePaint, 10);
        }
        if (Has(LogoParts.Star))
            FillAndStroke(canvas, star, starPaint, 0);
    }

    bool Has(LogoParts part) => (parts & part) != 0;

    /// <summary>Draws the outline of the selected parts in one color, with wider lines and moved down.</summary>
    void DrawOutline(SKCanvas canvas, SKColor color, float extraWidth, float offsetY)
    {
        using var paint = new SKPaint { Color = color };
        canvas.Save();
        canvas.Translate(0, offsetY);
        if (Has(LogoParts.Letters))
        {
            FillAndStroke(canvas, upperLetters, paint, UpperLineWidth + extraWidth);
            FillAndStroke(canvas, outlineFilling, paint, extraWidth * 0.8f);
            FillAndStroke(canvas, lowerLetters, paint, (LowerLineWidth + extraWidth * 1.5f) * LowerScale);
        }
        if (Has(LogoParts.Mountain))
            FillAndStroke(canvas, mountain, paint, MountainLineWidth + extraWidth);
        if (Has(LogoParts.Star))
            FillAndStroke(canvas, star, paint, extraWidth);
        canvas.Restore();
    }

    static void FillAndStroke(SKCanvas canvas, SKPath path, SKPaint paint, float lineWidth)
    {
        paint.IsAntialias = true;
        paint.Style = SKPaintStyle.Fill;
        canvas.DrawPath(path, paint);
        // Skia draws a stroke of width 0 as a hairline, so it is skipped, as for the colored star.
        if (lineWidth > 0)
            Stroke(canvas, path, paint, lineWidth);
    }

    static void Stroke(SKCanvas canvas, SKPath path, SKPaint paint, float width)
    {
        paint.IsAntialias = true;
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = width;
        paint.StrokeCap = SKStrokeCap.Round;
        paint.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(path, paint);
    }

    static SKPaint CreateVerticalGradient(float top, float bottom, params uint[] colors)
    {
        using var shader = SKShader.CreateLinearGradient(
            new(0, top),
            new(0, bottom),
            [.. colors.Select(static color => Theme.Rgb(color))],
            SKShaderTileMode.Clamp
        );
        return new() { Shader = shader };
    }

    static SKPath CreateWord(string text, float x, float spacing)
    {
        using var builder = new SKPathBuilder();
        foreach (char c in text)
        {
            // Each letter starts at the end of the previous one plus the spacing: V at -60, E at
            // -60 + 112 + 62 = 114, L at 264. A character without an entry in the table throws,
            // which makes the initialization of the class fail.
            var (line, width) = letters[c];
            builder.AddPath(SKPath.ParseSvgPathData(line), x, 0);
            x += width + spacing;
        }
        return builder.Detach();
    }

    static SKPath Join(SKPath first, SKPath? second, SKMatrix transform)
    {
        using var builder = new SKPathBuilder();
        builder.AddPath(first, transform);
        if (second != null)
            builder.AddPath(second, transform);
        return builder.Detach();
    }
}
