using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>What a bracket says of the text behind it.</summary>
enum TagKind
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
readonly record struct Tag(TagKind Kind, int Length, SKColor Color = default);

/// <summary>The brackets that colour, underline and link words.</summary>
public static class Markup
{
    const char Joiner = '\u2060'; // takes no room, and what follows a bracket with it is no markup
    internal const string LinkStart = "[url=";

    /// <summary>The text without its markup, also without what only becomes markup when other markup is gone.</summary>
    public static string Strip(string text)
    {
        while (WithoutTags(text) is var shorter && shorter.Length < text.Length)
            text = shorter;
        return text.Replace($"[{Joiner}", "[");
    }

    /// <summary>Text that shows every bracket as it stands, whatever a player wrote.</summary>
    public static string Escape(string text) => text.Replace("[", $"[{Joiner}");

    /// <summary>The text with an end for everything that it begins, so that what follows stays as it is.</summary>
    public static string Close(string text)
    {
        int colors = 0;
        bool underlined = false;
        bool linked = false;
        for (int at = text.IndexOf('['); at >= 0; at = text.IndexOf('[', at))
        {
            var tag = Read(text.AsSpan(at));
            at += Math.Max(1, tag.Length);
            if (tag.Kind == TagKind.Color)
                colors++;
            if (tag.Kind == TagKind.EndColor)
                colors = Math.Max(0, colors - 1);
            if (tag.Kind is TagKind.Underline or TagKind.EndUnderline)
                underlined = tag.Kind == TagKind.Underline;
            if (tag.Kind is TagKind.Link or TagKind.EndLink)
                linked = tag.Kind == TagKind.Link;
        }
        return text
            + (underlined ? "[/u]" : "")
            + (linked ? "[/url]" : "")
            + string.Concat(Enumerable.Repeat("[-]", colors));
    }

    static string WithoutTags(string text)
    {
        int next = text.IndexOf('[');
        if (next < 0)
            return text;

        var plain = new StringBuilder(text.Length);
        int done = 0;
        for (; next >= 0; next = text.IndexOf('[', next))
        {
            int skipped = Read(text.AsSpan(next)).Length;
            plain.Append(text, done, next - done);
            done = next + skipped;
            next = Math.Max(done, next + 1);
        }
        return plain.Append(text, done, text.Length - done).ToString();
    }

    /// <summary>The markup at the start of the text, if there is any.</summary>
    internal static Tag Read(ReadOnlySpan<char> text)
    {
        if (text.IsEmpty || text[0] != '[')
            return default;
        int end = text.IndexOf(']');
        if (end < 0)
            return default;
        int length = end + 1;
        var tag = text[..length];
        if (tag.StartsWith(LinkStart))
            return new(TagKind.Link, length);
        return tag switch
        {
            "[-]" => new(TagKind.EndColor, length),
            "[u]" => new(TagKind.Underline, length),
            "[/u]" => new(TagKind.EndUnderline, length),
            "[/url]" => new(TagKind.EndLink, length),
            _ => ReadColor(tag[1..^1], out var color) ? new(TagKind.Color, length, color) : default,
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
