using SkiaSharp;

namespace Velmora;

[Flags]
public enum LogoParts
{
    Letters = 1,
    Mountain = 2,
    Star = 4,
    All = 7,
}

/// <summary>The game's name: letters drawn as lines, the M is the mountain, a star rises over it.</summary>
public sealed class Logo : KeptDrawing
{
    const float Left = -134;
    const float Top = -70; // of the drawing below; the star is its middle

    // Lines on a base line at y = 0, capitals 150 high, with their widths.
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

    static readonly SKPath name = Join(Word("VEL", -60, 62), Word("ORA", 748, 50), SKMatrix.CreateTranslation(18, 372));
    static readonly SKPath under = Join(
        Word("PEAK", 0, 126),
        null,
        SKMatrix.CreateScaleTranslation(0.6f, 0.6f, 330, 520)
    );
    static readonly SKPath peak = SKPath.ParseSvgPathData(
        "M404 386 L520 128 L566 214 L612 128 L728 386 L648 386 L592 262 L566 314 L540 262 L484 386 Z"
    );
    static readonly SKPath star = SKPath.ParseSvgPathData(
        "M566 -30 L585 9 L629 14 L596 44 L605 87 L566 65 L527 87 L536 44 L503 14 L547 9 Z"
    );
    static readonly SKPath snow = SKPath.ParseSvgPathData(
        "M520 128 L566 214 L612 128 L651 214 L628 202 L610 222 L592 196 L566 250 L540 196 L522 222 L504 202 L481 214 Z"
    );
    static readonly SKPath gaps = SKPath.ParseSvgPathData(
        "M520 128 L566 40 L612 128 L566 214 Z M484 386 L566 262 L648 386 Z M330 430 H808 V520 H330 Z"
    );

    readonly LogoParts parts;

    /// <param name="parts">A part that is drawn alone stands where it stands in the whole.</param>
    public Logo(LogoParts parts = LogoParts.All)
    {
        this.parts = parts;
        SetSize(1400, 640);
    }

    protected override void Draw(SKCanvas canvas)
    {
        canvas.Translate(-Left, -Top);

        Back(canvas, Theme.Rgb(0x1a0a45), 56, 12);
        Back(canvas, Theme.Rgb(0x5a23c4), 46, 0);

        using var white = new SKPaint { Color = SKColors.White };
        if (Has(LogoParts.Letters))
            Lines(canvas, name, white, 42);
        if (Has(LogoParts.Mountain))
            Shape(canvas, peak, white, 22);
        if (Has(LogoParts.Star))
            Shape(canvas, star, white, 16);

        using var letter = Down(207, 387, 0xffffff, 0xffffff, 0xffd3e8, 0xff7fbb);
        using var mountain = Down(120, 390, 0xff9fd0, 0xff4f9a, 0x7a3cf0);
        using var gold = Down(-30, 87, 0xfff6c2, 0xffb52e);
        using var small = Down(421, 529, 0xffe68a, 0xffa52e);
        if (Has(LogoParts.Letters))
        {
            Lines(canvas, name, letter, 30);
            Lines(canvas, under, small, 26 * 0.6f);
        }
        if (Has(LogoParts.Mountain))
        {
            Shape(canvas, peak, mountain, 8);
            Shape(canvas, snow, white, 10);
        }
        if (Has(LogoParts.Star))
            Shape(canvas, star, gold, 0);
    }

    bool Has(LogoParts part) => (parts & part) != 0;

    /// <summary>All of it in one colour, so much wider and lower.</summary>
    void Back(SKCanvas canvas, SKColor color, float more, float lower)
    {
        using var paint = new SKPaint { Color = color };
        canvas.Save();
        canvas.Translate(0, lower);
        if (Has(LogoParts.Letters))
        {
            Shape(canvas, name, paint, 30 + more);
            Shape(canvas, gaps, paint, more * 0.8f);
            Shape(canvas, under, paint, (26 + more * 1.5f) * 0.6f);
        }
        if (Has(LogoParts.Mountain))
            Shape(canvas, peak, paint, 8 + more);
        if (Has(LogoParts.Star))
            Shape(canvas, star, paint, more);
        canvas.Restore();
    }

    static void Shape(SKCanvas canvas, SKPath path, SKPaint paint, float line)
    {
        paint.IsAntialias = true;
        paint.Style = SKPaintStyle.Fill;
        canvas.DrawPath(path, paint);
        if (line > 0)
            Lines(canvas, path, paint, line);
    }

    static void Lines(SKCanvas canvas, SKPath path, SKPaint paint, float width)
    {
        paint.IsAntialias = true;
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = width;
        paint.StrokeCap = SKStrokeCap.Round;
        paint.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(path, paint);
    }

    static SKPaint Down(float top, float bottom, params uint[] colors)
    {
        using var shader = SKShader.CreateLinearGradient(
            new(0, top),
            new(0, bottom),
            [.. colors.Select(static color => Theme.Rgb(color))],
            SKShaderTileMode.Clamp
        );
        return new() { Shader = shader };
    }

    static SKPath Word(string text, float x, float gap)
    {
        using var word = new SKPathBuilder();
        foreach (char c in text)
        {
            var (line, width) = letters[c];
            word.AddPath(SKPath.ParseSvgPathData(line), x, 0);
            x += width + gap;
        }
        return word.Detach();
    }

    static SKPath Join(SKPath first, SKPath? second, SKMatrix place)
    {
        using var both = new SKPathBuilder();
        both.AddPath(first, place);
        if (second != null)
            both.AddPath(second, place);
        return both.Detach();
    }
}
