using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>The effect of a tag on the text after it.</summary>
enum MarkupTagKind
{
    None,
    Color,
    EndColor,
    Underline,
    EndUnderline,
    Link,
    EndLink,
}

/// <summary>A markup tag, such as [u].</summary>
readonly record struct MarkupTag(MarkupTagKind Kind, int Length, SKColor Color = default);

/// <summary>Reads and edits markup: tags in brackets that color, underline and link text.</summary>
public static class Markup
{
    // An invisible character. A bracket followed by it is not interpreted as markup.
    const char WordJoiner = '\u2060';
    internal const string LinkStart = "[url=";

    /// <summary>Removes all markup from a text, including tags that only arise when other tags are removed.</summary>
    public static string Strip(string text)
    {
        int oldLength;
        do
        {
            oldLength = text.Length;
            text = RemoveTags(text);
        } while (text.Length < oldLength);
        return text.Replace($"[{WordJoiner}", "[");
    }

    /// <summary>
    /// Escapes a text so that all of its brackets are displayed. Use it for everything that players write.
    /// </summary>
    public static string Escape(string text) => text.Replace("[", $"[{WordJoiner}");

    /// <summary>
    /// Adds the closing tags that are missing in a text, so that its markup doesn't affect the text after it.
    /// </summary>
    public static string Close(string text)
    {
        int colors = 0;
        bool underlined = false;
        bool linked = false;
        for (int index = text.IndexOf('['); index >= 0; index = text.IndexOf('[', index))
        {
            var tag = ReadTag(text.AsSpan(index));
            index += Math.Max(1, tag.Length);
            if (tag.Kind == MarkupTagKind.Color)
                colors++;
            if (tag.Kind == MarkupTagKind.EndColor)
                colors = Math.Max(0, colors - 1);
            if (tag.Kind is MarkupTagKind.Underline or MarkupTagKind.EndUnderline)
                underlined = tag.Kind == MarkupTagKind.Underline;
            if (tag.Kind is MarkupTagKind.Link or MarkupTagKind.EndLink)
                linked = tag.Kind == MarkupTagKind.Link;
        }
        return text
            + (underlined ? "[/u]" : "")
            + (linked ? "[/url]" : "")
            + string.Concat(Enumerable.Repeat("[-]", colors));
    }

    static string RemoveTags(string text)
    {
        int next = text.IndexOf('[');
        if (next < 0)
            return text;

        var plain = new StringBuilder(text.Length);
        int copied = 0;
        for (; next >= 0; next = text.IndexOf('[', next))
        {
            int tagLength = ReadTag(text.AsSpan(next)).Length;
            plain.Append(text, copied, next - copied);
            copied = next + tagLength;
            next = Math.Max(copied, next + 1);
        }
        return plain.Append(text, copied, text.Length - copied).ToString();
    }

    /// <summary>Returns the tag at the start of the text. Its length is 0 if there is none.</summary>
    internal static MarkupTag ReadTag(ReadOnlySpan<char> text)
    {
        if (text.IsEmpty || text[0] != '[')
            return default;
        int end = text.IndexOf(']');
        if (end < 0)
            return default;
        int length = end + 1;
        var tag = text[..length];
        if (tag.StartsWith(LinkStart))
            return new(MarkupTagKind.Link, length);
        if (ReadColor(tag[1..^1], out var color))
            return new(MarkupTagKind.Color, length, color);
        return tag switch
        {
            "[-]" => new(MarkupTagKind.EndColor, length),
            "[u]" => new(MarkupTagKind.Underline, length),
            "[/u]" => new(MarkupTagKind.EndUnderline, length),
            "[/url]" => new(MarkupTagKind.EndLink, length),
            _ => default,
        };
    }

    static bool ReadColor(ReadOnlySpan<char> digits, out SKColor color)
    {
        color = default;
        if (digits.Length is not (6 or 8))
            return false;
        if (!uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value))
            return false;
        // SKColor expects the alpha value in front. Colors without one are opaque.
        color = digits.Length == 6 ? new(value | 0xFF000000) : new(value >> 8 | value << 24);
        return true;
    }
}
