using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// The letters of one text as the canvas takes them: one blob for each colour, and the lines below and through words.
/// </summary>
sealed class TextRuns : IDisposable
{
    const float UnderlineDown = 0.12f;
    const float StrikeDown = -0.32f;
    const float LineWidth = 0.07f;

    // All labels are built on the main thread, one after another.
    static readonly SKTextBlobBuilder builder = new();
    static readonly List<ushort> ids = [];
    static readonly List<SKPoint> points = [];

    readonly List<(SKTextBlob Blob, SKColor? Color)> runs = [];
    readonly List<(SKRect Area, SKColor? Color)> lines = [];
    Face? face;
    float size;
    bool started;

    /// <param name="struck">With a line through all words.</param>
    /// <param name="count">Only the first letters.</param>
    public void Build(Typesetting text, bool struck = false, int count = int.MaxValue)
    {
        Dispose();
        size = text.Size;
        SKColor? color = null;
        foreach (ref readonly var line in text.Lines)
        {
            var origin = line.Origin;
            if (line.Start >= count)
                break;
            foreach (ref readonly var letter in text.Letters[line.Start..Math.Min(line.End, count)])
            {
                var style = text.StyleOf(letter);
                if (style.Color != color)
                    EndRun(color);
                color = style.Color;
                Add(letter.Glyph, origin + new SKPoint(letter.X, 0));
                if (style.Underlined)
                    AddLine(origin, letter, color, UnderlineDown);
                if (struck)
                    AddLine(origin, letter, color, StrikeDown);
            }
            if (line.Dots && line.End <= count)
                Add(text.Dot, origin + new SKPoint(line.Width - text.Dot.Advance * size, 0));
        }
        EndRun(color);
    }

    /// <summary>Draws all in the pen's colour, or each letter in the one that markup gave it.</summary>
    public void Draw(SKCanvas canvas, SKPaint pen, bool inOwnColors = false)
    {
        var (plain, shader) = (pen.Color, pen.Shader);
        foreach (var (blob, color) in runs)
        {
            Choose(color);
            canvas.DrawText(blob, 0, 0, pen);
        }
        foreach (var (area, color) in lines)
        {
            Choose(color);
            canvas.DrawRect(area, pen);
        }

        void Choose(SKColor? color)
        {
            if (!inOwnColors)
                return;
            pen.Color = color is { } own ? own.WithAlpha((byte)(own.Alpha * plain.Alpha / 255)) : plain;
            pen.Shader = color == null ? shader : null;
        }
    }

    public void Dispose()
    {
        foreach (var (blob, _) in runs)
            blob.Dispose();
        runs.Clear();
        lines.Clear();
    }

    void Add(Glyph glyph, SKPoint at)
    {
        if (glyph.Ink.IsEmpty)
            return;
        if (glyph.Face != face)
            EndFace();
        face = glyph.Face;
        ids.Add(glyph.Id);
        points.Add(at);
    }

    void EndFace()
    {
        if (ids.Count == 0)
            return;
        var run = builder.AllocateRawPositionedRun(face!.At(size), ids.Count);
        ids.CopyTo(run.Glyphs);
        points.CopyTo(run.Positions);
        ids.Clear();
        points.Clear();
        started = true;
    }

    void EndRun(SKColor? color)
    {
        EndFace();
        if (started && builder.Build() is { } blob)
            runs.Add((blob, color));
        started = false;
    }

    void AddLine(SKPoint origin, in Letter letter, SKColor? color, float down)
    {
        float left = origin.X + letter.X;
        float top = origin.Y + down * size;
        var area = new SKRect(left, top, left + letter.Advance * size, top + LineWidth * size);
        if (lines is [.., var last] && last.Color == color && last.Area.Top == top && left - last.Area.Right < size / 2)
            lines[^1] = (new(last.Area.Left, top, area.Right, area.Bottom), color);
        else
            lines.Add((area, color));
    }
}
