using System.Runtime.InteropServices;
using System.Text;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>The style of a letter, as defined by markup.</summary>
/// <param name="Link">The part of the text that contains the value of the link.</param>
readonly record struct LetterStyle(SKColor? Color, bool IsUnderlined, Range? Link);

/// <summary>A letter of a text.</summary>
/// <param name="CodePoint">The Unicode code point.</param>
/// <param name="Index">The index of the character in the text, including markup.</param>
/// <param name="Advance">The distance to the next letter, as a fraction of the font size.</param>
/// <param name="X">The distance from the start of the line.</param>
record struct Letter(Glyph Glyph, int CodePoint, int Index, int StyleIndex, float Advance, float X = 0);

/// <summary>A line of a text. <c>Ascent</c> and <c>Descent</c> are fractions of the font size.</summary>
/// <param name="Start">The index of the first letter.</param>
/// <param name="End">The index after the last letter.</param>
/// <param name="HasEllipsis">Whether the line ends in an ellipsis because the text was truncated.</param>
/// <param name="Origin">The left end of the baseline.</param>
record struct Line(
    int Start,
    int End,
    float Width,
    float Ascent,
    float Descent,
    bool HasEllipsis = false,
    SKPoint Origin = default
);

/// <summary>
/// Splits a text into letters and arranges them in lines. An instance can be reused for other texts without allocating
/// memory.
/// </summary>
sealed class Typesetting
{
    /// <summary>The height of a line, as a fraction of the font size.</summary>
    public const float LineHeight = 1.2f;

    /// <summary>
    /// The distance from the top of a line to its baseline, as a fraction of the font size. It centers capital letters
    /// vertically.
    /// </summary>
    public const float Baseline = 0.95f;

    // Minimum extent of a line above and below its baseline, as fractions of the font size. It doesn't depend on the
    // letters, so texts with and without letters such as "g" are placed at the same height.
    const float MinAscent = 0.78f;
    const float MinDescent = 0.24f;

    // Tolerance for rounding errors, because labels are often exactly as wide as their text.
    const float WidthTolerance = 0.01f;

    // The first code point of square characters, such as Chinese ones, to which kerning doesn't apply.
    const int FirstSquareCharacter = 0x2E80;

    readonly List<Letter> letters = [];
    readonly List<LetterStyle> styles = [];
    readonly List<SKColor> colors = [];
    readonly List<Line> lines = [];
    float lineSpacing;

    public float Size { get; private set; }

    /// <summary>The ellipsis for truncated lines.</summary>
    public Glyph Ellipsis { get; private set; } = null!;

    public ReadOnlySpan<Letter> Letters => CollectionsMarshal.AsSpan(letters);
    public ReadOnlySpan<Line> Lines => CollectionsMarshal.AsSpan(lines);

    public LetterStyle GetStyle(in Letter letter) => styles[letter.StyleIndex];

    /// <summary>The distance between two baselines.</summary>
    public float LineDistance => Size * LineHeight + lineSpacing;

    /// <summary>The distance from the top of the text to the first baseline.</summary>
    public float FirstBaseline => Math.Max(Baseline, lines[0].Ascent) * Size;
    public float Height =>
        FirstBaseline + (lines.Count - 1) * LineDistance + Math.Max(LineHeight - Baseline, lines[^1].Descent) * Size;

    /// <summary>The height of the letters above the first baseline, plus half a unit for rounding to pixels.</summary>
    public float InkAbove => lines[0].Ascent * Size + 0.5f;

    /// <summary>The height of the letters below the last baseline, plus half a unit for rounding to pixels.</summary>
    public float InkBelow => lines[^1].Descent * Size + 0.5f;

    /// <summary>
    /// The total height of the letters, from the top of the first line to the bottom of the last one.
    /// </summary>
    public float InkHeight => InkAbove + (lines.Count - 1) * LineDistance + InkBelow;

    public float Width
    {
        get
        {
            float widest = 0;
            foreach (var line in Lines)
                widest = Math.Max(widest, line.Width);
            return widest;
        }
    }

    /// <summary>Splits a text into letters and reads its markup.</summary>
    public void Read(string text, FaceChain faces, bool markup)
    {
        letters.Clear();
        colors.Clear();
        styles.Clear();
        styles.Add(default);
        Ellipsis = faces.Find('…');

        for (int index = 0; index < text.Length; )
        {
            if (markup && text[index] == '[' && Markup.ReadTag(text.AsSpan(index)) is { Length: > 0 } tag)
            {
                ApplyTag(tag, index);
                index += tag.Length;
                continue;
            }
            Rune.DecodeFromUtf16(text.AsSpan(index), out var rune, out int length);
            var glyph = faces.Find(rune.Value);
            if (letters.Count > 0 && rune.Value < FirstSquareCharacter)
                AddKerning(ref CollectionsMarshal.AsSpan(letters)[^1], glyph);
            letters.Add(new(glyph, rune.Value, index, styles.Count - 1, glyph.Advance));
            index += length;
        }
    }

    /// <summary>
    /// Breaks the text into lines of at most the given width. Returns false if a word had to be split or a single
    /// letter is too wide.
    /// </summary>
    public bool BreakLines(float size, float letterSpacing, float spaceBetweenLines, float maxWidth)
    {
        Size = size;
        lineSpacing = spaceBetweenLines;
        lines.Clear();
        bool fits = true;
        // An empty text has one line, and a line break at the end is followed by an empty line.
        for (int start = 0; start <= letters.Count; )
        {
            int end = FindLineEnd(start, letterSpacing, maxWidth, out int next, ref fits);
            lines.Add(ArrangeLine(start, end, letterSpacing));
            start = next;
        }
        return fits;
    }

    /// <summary>
    /// Makes the lines similar in length without changing their number, so that the last line doesn't contain a single
    /// word.
    /// </summary>
    public void BalanceLines(float letterSpacing)
    {
        int lineCount = lines.Count;
        if (lineCount < 2)
            return;
        bool isTruncated = lines[^1].End < letters.Count || lines.Exists(static line => line.HasEllipsis);
        if (isTruncated)
            return;
        float tooNarrow = 0;
        float wideEnough = Width;
        while (wideEnough - tooNarrow > 1)
        {
            float width = (tooNarrow + wideEnough) / 2;
            if (BreakLines(Size, letterSpacing, lineSpacing, width) && lines.Count == lineCount)
                wideEnough = width;
            else
                tooNarrow = width;
        }
        BreakLines(Size, letterSpacing, lineSpacing, wideEnough);
    }

    /// <summary>
    /// Truncates the text to this many lines, and shortens lines that are too wide. Shortened lines end in an ellipsis.
    /// </summary>
    public void Truncate(int count, float letterSpacing, float maxWidth)
    {
        bool isTruncated = lines.Count > count;
        if (isTruncated)
            lines.RemoveRange(count, lines.Count - count);
        for (int i = 0; i < lines.Count; i++)
            if (lines[i].Width > maxWidth + WidthTolerance || (isTruncated && i == count - 1))
                lines[i] = Shorten(lines[i], letterSpacing, maxWidth);
    }

    /// <summary>
    /// Positions the lines in a rectangle. If its height is too small for the lines, at least the visible shapes of the
    /// letters are kept inside.
    /// </summary>
    public void PositionLines(SKRect bounds, TextAlign align, float pivotY)
    {
        float y = MathF.Round(pivotY * (bounds.Height - Height) + FirstBaseline);
        y = Math.Max(Math.Min(y, bounds.Height - InkHeight + InkAbove), InkAbove);
        foreach (ref var line in CollectionsMarshal.AsSpan(lines))
        {
            float freeWidth = bounds.Width - line.Width;
            float offset = align switch
            {
                TextAlign.Left => 0,
                TextAlign.Center => freeWidth / 2,
                _ => freeWidth,
            };
            line.Origin = new(bounds.Left + offset, bounds.Top + y);
            y += LineDistance;
        }
    }

    /// <summary>Returns the letter at a point, or null.</summary>
    public Letter? FindLetter(float x, float y)
    {
        foreach (ref readonly var line in Lines)
        {
            float top = line.Origin.Y - Baseline * Size;
            if (y < top || y >= top + LineHeight * Size)
                continue;
            foreach (ref readonly var letter in Letters[line.Start..line.End])
            {
                float left = line.Origin.X + letter.X;
                if (x >= left && x < left + letter.Advance * Size)
                    return letter;
            }
        }
        return null;
    }

    /// <summary>Returns the point on the baseline before the character with this index.</summary>
    public SKPoint GetCharacterStart(int index)
    {
        int next = 0;
        while (next < letters.Count && letters[next].Index < index)
            next++;
        return GetLetterStart(next);
    }

    /// <summary>Returns the point on the baseline before a letter, counted without markup.</summary>
    public SKPoint GetLetterStart(int letter)
    {
        int row = lines.Count - 1;
        while (row > 0 && lines[row].Start > letter)
            row--;
        var line = lines[row];
        return new(line.Origin.X + GetOffset(line, Math.Min(letter, line.End)), line.Origin.Y);
    }

    /// <summary>Returns the distance of a letter, or of the end of the line, from the start of the line.</summary>
    float GetOffset(in Line line, int letter)
    {
        if (letter < line.End)
            return letters[letter].X;
        if (letter == line.Start)
            return 0;
        var last = letters[letter - 1];
        return last.X + last.Advance * Size;
    }

    /// <summary>
    /// Returns the index of the character before which a touch places the caret, or null after the last one.
    /// </summary>
    public int? FindCharacter(float x, float y)
    {
        int row = (int)Math.Clamp((y - lines[0].Origin.Y + Baseline * Size) / LineDistance, 0, lines.Count - 1);
        var line = lines[row];
        int next = line.Start;
        while (next < line.End && x > line.Origin.X + letters[next].X + letters[next].Advance * Size / 2)
            next++;
        return next < letters.Count ? letters[next].Index : null;
    }

    void ApplyTag(MarkupTag tag, int index)
    {
        var style = styles[^1];
        switch (tag.Kind)
        {
            case MarkupTagKind.Color:
                colors.Add(tag.Color);
                break;
            case MarkupTagKind.EndColor:
                if (colors.Count > 0)
                    colors.RemoveAt(colors.Count - 1);
                break;
            case MarkupTagKind.Underline or MarkupTagKind.EndUnderline:
                style = style with { IsUnderlined = tag.Kind == MarkupTagKind.Underline };
                break;
            case MarkupTagKind.Link:
                style = style with { Link = (index + Markup.LinkStart.Length)..(index + tag.Length - 1) };
                break;
            case MarkupTagKind.EndLink:
                style = style with { Link = null };
                break;
        }
        styles.Add(style with { Color = colors.Count > 0 ? colors[^1] : null });
    }

    /// <summary>Adds the kerning between two letters to the advance width of the first one.</summary>
    static void AddKerning(ref Letter last, Glyph next)
    {
        if (last.CodePoint < FirstSquareCharacter && last.Glyph.Face == next.Face)
            last.Advance += next.Face.GetKerning(last.Glyph.Id, next.Id);
    }

    /// <summary>Returns the end of the line that starts at this letter.</summary>
    /// <param name="next">The first letter of the next line.</param>
    /// <param name="fits">Set to false if a word has to be split or a letter is too wide.</param>
    int FindLineEnd(int start, float letterSpacing, float maxWidth, out int next, ref bool fits)
    {
        var all = Letters;
        float x = 0;
        float left = 0;
        int breakAt = start;
        for (int i = start; i < all.Length; i++)
        {
            ref readonly var letter = ref all[i];
            if (letter.CodePoint == '\n')
            {
                next = i + 1;
                return i;
            }
            if (i > start && LineBreaks.IsAllowedBetween(all[i - 1].CodePoint, letter.CodePoint))
                breakAt = i;
            left = Math.Min(left, x + letter.Glyph.InkBounds.Left * Size);
            if (!LineBreaks.IsSpace(letter.CodePoint) && x + GetWidth(letter) - left > maxWidth + WidthTolerance)
            {
                bool splitsWord = breakAt == start;
                fits &= !splitsWord;
                if (!splitsWord || i > start)
                {
                    next = splitsWord ? i : breakAt;
                    return TrimEnd(start, next);
                }
            }
            x += letter.Advance * Size + letterSpacing;
        }
        next = all.Length + 1; // There is no further line.
        return all.Length;
    }

    /// <summary>
    /// Returns how far a letter extends to the right of its start. Some letters are wider than their advance width.
    /// </summary>
    float GetWidth(in Letter letter) => Math.Max(letter.Glyph.Advance, letter.Glyph.InkBounds.Right) * Size;

    /// <summary>Returns the end of a line without trailing spaces.</summary>
    int TrimEnd(int start, int end)
    {
        while (end > start && LineBreaks.IsSpace(letters[end - 1].CodePoint))
            end--;
        return end;
    }

    /// <summary>
    /// Calculates the size of a line and the positions of its letters. Letters may extend beyond their advance width,
    /// so the line is wide enough for their visible shape.
    /// </summary>
    Line ArrangeLine(int start, int end, float letterSpacing)
    {
        var lineLetters = CollectionsMarshal.AsSpan(letters)[start..end];
        float x = 0;
        float left = 0;
        float right = 0;
        float ascent = MinAscent;
        float descent = MinDescent;
        foreach (ref var letter in lineLetters)
        {
            var inkBounds = letter.Glyph.InkBounds;
            letter.X = x;
            left = Math.Min(left, x + inkBounds.Left * Size);
            right = Math.Max(right, x + GetWidth(letter));
            ascent = Math.Max(ascent, -inkBounds.Top);
            descent = Math.Max(descent, inkBounds.Bottom);
            x += letter.Advance * Size + letterSpacing;
        }
        foreach (ref var letter in lineLetters)
            letter.X -= left;
        return new(start, end, right - left, ascent, descent);
    }

    /// <summary>Shortens a line so that an ellipsis fits into the width.</summary>
    Line Shorten(Line line, float letterSpacing, float maxWidth)
    {
        float ellipsisWidth = Ellipsis.Advance * Size;
        int end = line.Start;
        while (
            end < letters.Count
            && letters[end].CodePoint != '\n'
            && ArrangeLine(line.Start, end + 1, letterSpacing).Width + letterSpacing + ellipsisWidth <= maxWidth
        )
            end++;
        var kept = ArrangeLine(line.Start, TrimEnd(line.Start, end), letterSpacing);
        if (ellipsisWidth > maxWidth)
            return kept;
        float gap = kept.Width > 0 ? letterSpacing : 0;
        return kept with { HasEllipsis = true, Width = kept.Width + gap + ellipsisWidth };
    }
}
