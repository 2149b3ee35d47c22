using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>What a bracket says of the text behind it.</summary>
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

/// <summary>One bracket that is no text.</summary>
readonly record struct MarkupTag(MarkupTagKind Kind, int Length, SKColor Color = default);

/// <summary>The brackets that colour, underline and link words.</summary>
public static class Markup
{
    const char WordJoiner = '\u2060'; // takes no room, and what follows a bracket with it is no markup
    internal const string LinkStart = "[url=";

    /// <summary>The text without its markup, also without what only becomes markup when other markup is gone.</summary>
    public static string Strip(string text)
    {
        while (RemoveTags(text) is var shorter && shorter.Length < text.Length)
            text = shorter;
        return text.Replace($"[{WordJoiner}", "[");
    }

    /// <summary>Text that shows every bracket as it stands, whatever a player wrote.</summary>
    public static string Escape(string text) => text.Replace("[", $"[{WordJoiner}");

    /// <summary>The text with an end for everything that it begins, so that what follows stays as it is.</summary>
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

    /// <summary>The markup at the start of the text, if there is any.</summary>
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
        return tag switch
        {
            "[-]" => new(MarkupTagKind.EndColor, length),
            "[u]" => new(MarkupTagKind.Underline, length),
            "[/u]" => new(MarkupTagKind.EndUnderline, length),
            "[/url]" => new(MarkupTagKind.EndLink, length),
            _ => ReadColor(tag[1..^1], out var color) ? new(MarkupTagKind.Color, length, color) : default,
        };
    }

    static bool ReadColor(ReadOnlySpan<char> digits, out SKColor color)
    {
        color = default;
        if (
            digits.Length is not (6 or 8)
            || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value)
        )
            return false;
        color = digits.Length == 6 ? new(value | 0xFF000000) : new(value >> 8 | value << 24);
        return true;
    }
}
