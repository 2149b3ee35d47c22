using System.Runtime.InteropServices;
using System.Text;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>What markup says of a letter.</summary>
readonly record struct LetterStyle(SKColor? Color, bool IsUnderlined, Range? Link);

/// <summary>One letter of a text: where it comes from, and how far from its line's start it stands.</summary>
record struct Letter(Glyph Glyph, int CodePoint, int Index, int Style, float Advance, float X = 0);

/// <summary>
/// Letters side by side, from the left end of their base line. Heights are shares of the size, the rest are units.
/// </summary>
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
/// A text taken apart into letters and set into lines. It is used again for the next text, so that this one takes no
/// new memory.
/// </summary>
sealed class Typesetting
{
    /// <summary>What a line takes of the size; capitals stand in its middle.</summary>
    public const float LineHeight = 1.2f;
    public const float Baseline = 0.95f;

    const float LeastAscent = 0.78f;
    const float LeastDescent = 0.24f; // so that texts with and without "g" stand alike

    const int FirstSquare = 0x2E80; // from here on letters keep their distance

    readonly List<Letter> letters = [];
    readonly List<LetterStyle> styles = [];
    readonly List<SKColor> colors = [];
    readonly List<Line> lines = [];
    float lineSpacing;

    public float Size { get; private set; }
    public Glyph Ellipsis { get; private set; } = null!;

    public ReadOnlySpan<Letter> Letters => CollectionsMarshal.AsSpan(letters);
    public ReadOnlySpan<Line> Lines => CollectionsMarshal.AsSpan(lines);

    public LetterStyle GetStyle(in Letter letter) => styles[letter.Style];

    /// <summary>From one base line to the next.</summary>
    public float LineDistance => Size * LineHeight + lineSpacing;

    /// <summary>From the top of the text to the first base line, and to the end of all.</summary>
    public float Top => Math.Max(Baseline, lines[0].Ascent) * Size;
    public float Height =>
        Top + (lines.Count - 1) * LineDistance + Math.Max(LineHeight - Baseline, lines[^1].Descent) * Size;

    /// <summary>
    /// What the letters themselves take above the first base line and below the last, and half a unit for their
    /// rounding to pixels.
    /// </summary>
    public float InkAbove => lines[0].Ascent * Size + 0.5f;
    public float InkBelow => lines[^1].Descent * Size + 0.5f;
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

    public void Read(string text, FaceChain faces, bool markup)
    {
        letters.Clear();
        colors.Clear();
        styles.Clear();
        styles.Add(default);
        Ellipsis = faces.Find('…');

        for (int at = 0; at < text.Length; )
        {
            if (markup && text[at] == '[' && Markup.ReadTag(text.AsSpan(at)) is { Length: > 0 } tag)
            {
                Apply(tag, at);
                at += tag.Length;
                continue;
            }
            Rune.DecodeFromUtf16(text.AsSpan(at), out var rune, out int used);
            var glyph = faces.Find(rune.Value);
            if (letters.Count > 0 && rune.Value < FirstSquare)
                Kern(ref CollectionsMarshal.AsSpan(letters)[^1], glyph);
            letters.Add(new(glyph, rune.Value, at, styles.Count - 1, glyph.Advance));
            at += used;
        }
    }

    /// <summary>
    /// Breaks the text into lines no wider than the room. False when a word had to be torn or a letter finds no room.
    /// </summary>
    public bool BreakLines(float size, float letterSpacing, float spaceBetweenLines, float room)
    {
        Size = size;
        lineSpacing = spaceBetweenLines;
        lines.Clear();
        bool whole = true;
        for (int start = 0; start <= letters.Count; )
        {
            int end = FindEnd(start, letterSpacing, room, out int next, ref whole);
            lines.Add(Set(start, end, letterSpacing));
            start = next;
        }
        return whole;
    }

    /// <summary>Makes lines alike in length, as many as they are: none is left with a single word.</summary>
    public void BalanceLines(float letterSpacing)
    {
        int count = lines.Count;
        if (count < 2 || lines[^1].End < letters.Count || lines.Exists(static line => line.HasEllipsis))
            return; // it was cut
        float narrow = 0;
        float wide = Width;
        while (wide - narrow > 1)
        {
            float room = (narrow + wide) / 2;
            if (BreakLines(Size, letterSpacing, lineSpacing, room) && lines.Count == count)
                wide = room;
            else
                narrow = room;
        }
        BreakLines(Size, letterSpacing, lineSpacing, wide);
    }

    /// <summary>Drops all lines but the first ones, and ends those that lack something in three dots.</summary>
    public void Truncate(int count, float letterSpacing, float room)
    {
        bool shortened = lines.Count > count;
        if (shortened)
            lines.RemoveRange(count, lines.Count - count);
        for (int i = 0; i < lines.Count; i++)
            if (lines[i].Width > room || shortened && i == count - 1)
                lines[i] = Shorten(lines[i], letterSpacing, room);
    }

    /// <summary>Stands the lines into a box. One that is lower than its lines still holds the letters.</summary>
    public void PositionLines(SKRect box, TextAlign align, float pivotY)
    {
        float y = MathF.Round(pivotY * (box.Height - Height) + Top);
        y = Math.Max(Math.Min(y, box.Height - InkHeight + InkAbove), InkAbove);
        foreach (ref var line in CollectionsMarshal.AsSpan(lines))
        {
            float free = box.Width - line.Width;
            line.Origin = new(
                box.Left
                    + align switch
                    {
                        TextAlign.Left => 0,
                        TextAlign.Center => free / 2,
                        _ => free,
                    },
                box.Top + y
            );
            y += LineDistance;
        }
    }

    /// <summary>The letter that takes this place.</summary>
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

    /// <summary>The end of the base line in front of a character.</summary>
    public SKPoint GetCharacterStart(int index)
    {
        int next = 0;
        while (next < letters.Count && letters[next].Index < index)
            next++;
        return GetLetterStart(next);
    }

    /// <summary>The same in front of a letter, counted without markup.</summary>
    public SKPoint GetLetterStart(int letter)
    {
        int row = lines.Count - 1;
        while (row > 0 && lines[row].Start > letter)
            row--;
        var line = lines[row];
        letter = Math.Min(letter, line.End);
        float x =
            letter < line.End ? letters[letter].X
            : letter == line.Start ? 0
            : letters[letter - 1].X + letters[letter - 1].Advance * Size;
        return new(line.Origin.X + x, line.Origin.Y);
    }

    /// <summary>The character in front of which a touch sets the caret; null behind the last.</summary>
    public int? FindCharacter(float x, float y)
    {
        int row = (int)Math.Clamp((y - lines[0].Origin.Y + Baseline * Size) / LineDistance, 0, lines.Count - 1);
        var line = lines[row];
        int next = line.Start;
        while (next < line.End && x > line.Origin.X + letters[next].X + letters[next].Advance * Size / 2)
            next++;
        return next < letters.Count ? letters[next].Index : null;
    }

    void Apply(MarkupTag tag, int at)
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
                style = style with { Link = (at + Markup.LinkStart.Length)..(at + tag.Length - 1) };
                break;
            case MarkupTagKind.EndLink:
                style = style with { Link = null };
                break;
        }
        styles.Add(style with { Color = colors.Count > 0 ? colors[^1] : null });
    }

    static void Kern(ref Letter last, Glyph next)
    {
        if (last.CodePoint < FirstSquare && last.Glyph.Face == next.Face)
            last.Advance += next.Face.GetKerning(last.Glyph.Id, next.Id);
    }

    int FindEnd(int start, float letterSpacing, float room, out int next, ref bool whole)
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
            if (!LineBreaks.IsSpace(letter.CodePoint) && x + Reach(letter) - left > room + 0.01f)
            {
                bool torn = breakAt == start;
                whole &= !torn;
                if (!torn || i > start)
                {
                    next = torn ? i : breakAt;
                    return TrimEnd(start, next);
                }
            }
            x += letter.Advance * Size + letterSpacing;
        }
        next = all.Length + 1;
        return all.Length;
    }

    float Reach(in Letter letter) => Math.Max(letter.Glyph.Advance, letter.Glyph.InkBounds.Right) * Size;

    int TrimEnd(int start, int end)
    {
        while (end > start && LineBreaks.IsSpace(letters[end - 1].CodePoint))
            end--;
        return end;
    }

    // A letter may reach out of its own width: the line makes room for it.
    Line Set(int start, int end, float letterSpacing)
    {
        var all = CollectionsMarshal.AsSpan(letters)[start..end];
        float x = 0;
        float left = 0;
        float right = 0;
        float ascent = LeastAscent;
        float descent = LeastDescent;
        foreach (ref var letter in all)
        {
            var ink = letter.Glyph.InkBounds;
            letter.X = x;
            left = Math.Min(left, x + ink.Left * Size);
            right = Math.Max(right, x + Reach(letter));
            ascent = Math.Max(ascent, -ink.Top);
            descent = Math.Max(descent, ink.Bottom);
            x += letter.Advance * Size + letterSpacing;
        }
        foreach (ref var letter in all)
            letter.X -= left;
        return new(start, end, right - left, ascent, descent);
    }

    Line Shorten(Line line, float letterSpacing, float room)
    {
        float dots = Ellipsis.Advance * Size;
        int end = line.Start;
        while (
            end < letters.Count
            && letters[end].CodePoint != '\n'
            && Set(line.Start, end + 1, letterSpacing).Width + letterSpacing + dots <= room
        )
            end++;
        var kept = Set(line.Start, TrimEnd(line.Start, end), letterSpacing);
        if (dots > room)
            return kept;
        return kept with { HasEllipsis = true, Width = kept.Width + (kept.Width > 0 ? letterSpacing : 0) + dots };
    }
}
