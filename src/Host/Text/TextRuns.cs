using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// The drawable form of a text: one text blob for each color, and the lines for underlined and crossed out words.
/// </summary>
sealed class TextRuns : IDisposable
{
    // Positions below the baseline and thickness, as fractions of the font size.
    const float UnderlineOffset = 0.12f;
    const float StrikethroughOffset = -0.32f;
    const float LineThickness = 0.07f;

    // Shared by all instances, because labels are only built on the main thread.
    static readonly SKTextBlobBuilder builder = new();
    static readonly List<ushort> glyphIds = [];
    static readonly List<SKPoint> points = [];

    readonly List<(SKTextBlob Blob, SKColor? Color)> runs = [];
    readonly List<(SKRect Area, SKColor? Color)> lines = [];
    Face? face;
    float size;
    bool hasGlyphs;

    /// <summary>Creates the drawable form of a text and replaces the current one.</summary>
    /// <param name="isStruckThrough">Whether to cross out the text.</param>
    /// <param name="letterCount">The number of letters to include.</param>
    public void Build(Typesetting text, bool isStruckThrough = false, int letterCount = int.MaxValue)
    {
        Dispose();
        size = text.Size;
        SKColor? color = null;
        foreach (ref readonly var line in text.Lines)
        {
            var origin = line.Origin;
            if (line.Start >= letterCount)
                break;
            foreach (ref readonly var letter in text.Letters[line.Start..Math.Min(line.End, letterCount)])
            {
                var style = text.GetStyle(letter);
                if (style.Color != color)
                    FlushRun(color);
                color = style.Color;
                AddGlyph(letter.Glyph, origin + new SKPoint(letter.X, 0));
                if (style.IsUnderlined)
                    AddLine(origin, letter, color, UnderlineOffset);
                if (isStruckThrough)
                    AddLine(origin, letter, color, StrikethroughOffset);
            }
            if (line.HasEllipsis && line.End <= letterCount)
                AddGlyph(text.Ellipsis, origin + new SKPoint(line.Width - text.Ellipsis.Advance * size, 0));
        }
        FlushRun(color);
    }

    /// <summary>Draws the text.</summary>
    /// <param name="useMarkupColors">
    /// Whether to use the colors of the markup. Otherwise, everything has the color of the paint.
    /// </param>
    public void Draw(SKCanvas canvas, SKPaint paint, bool useMarkupColors = false)
    {
        var textColor = paint.Color;
        var shader = paint.Shader;
        foreach (var (blob, color) in runs)
        {
            SelectColor(color);
            canvas.DrawText(blob, 0, 0, paint);
        }
        foreach (var (area, color) in lines)
        {
            SelectColor(color);
            canvas.DrawRect(area, paint);
        }

        void SelectColor(SKColor? color)
        {
            if (!useMarkupColors)
                return;
            paint.Color = color is { } markupColor
                ? markupColor.WithAlpha((byte)(markupColor.Alpha * textColor.Alpha / 255))
                : textColor;
            paint.Shader = color == null ? shader : null;
        }
    }

    public void Dispose()
    {
        foreach (var (blob, _) in runs)
            blob.Dispose();
        runs.Clear();
        lines.Clear();
    }

    void AddGlyph(Glyph glyph, SKPoint position)
    {
        if (glyph.InkBounds.IsEmpty)
            return;
        if (glyph.Face != face)
            FlushFace();
        face = glyph.Face;
        glyphIds.Add(glyph.Id);
        points.Add(position);
    }

    void FlushFace()
    {
        if (glyphIds.Count == 0)
            return;
        var run = builder.AllocateRawPositionedRun(face!.GetFont(size), glyphIds.Count);
        glyphIds.CopyTo(run.Glyphs);
        points.CopyTo(run.Positions);
        glyphIds.Clear();
        points.Clear();
        hasGlyphs = true;
    }

    void FlushRun(SKColor? color)
    {
        FlushFace();
        if (hasGlyphs && builder.Build() is { } blob)
            runs.Add((blob, color));
        hasGlyphs = false;
    }

    void AddLine(SKPoint origin, in Letter letter, SKColor? color, float offset)
    {
        float left = origin.X + letter.X;
        float top = origin.Y + offset * size;
        var line = new SKRect(left, top, left + letter.Advance * size, top + LineThickness * size);
        if (lines is [.., var last] && last.Color == color && last.Area.Top == top)
        {
            bool isAdjacent = left - last.Area.Right < size / 2;
            if (isAdjacent)
            {
                lines[^1] = (new(last.Area.Left, top, line.Right, line.Bottom), color);
                return;
            }
        }
        lines.Add((line, color));
    }
}
