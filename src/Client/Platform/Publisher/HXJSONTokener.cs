using System.Globalization;
using System.Text;

namespace Velmora;

/// <summary>
/// Parses the publisher's dialect of JSON. It also allows comments, single quotation marks, "=" or "=>" instead of ":",
/// and ";" instead of ",".
/// </summary>
/// <param name="ins">The text to parse.</param>
public sealed class HXJSONTokener(string ins)
{
    const int End = -1;

    int position;

    /// <summary>Returns the next string or <see cref="HXJSONObject"/>, or null if there is none.</summary>
    public object? NextValue() =>
        NextCleanInternal() switch
        {
            '{' => ReadObject(),
            var quote and ('"' or '\'') => NextString((char)quote),
            _ => null,
        };

    /// <summary>
    /// Returns the next character that is neither white space nor part of a comment: <see cref="End"/> if there is
    /// none, and 0 if a comment is not closed.
    /// </summary>
    int NextCleanInternal()
    {
        while (position < ins.Length)
        {
            char next = ins[position++];
            switch (next)
            {
                case '\t' or '\n' or '\r' or ' ':
                    continue;
                case '/' when position < ins.Length && ins[position] == '*':
                    int end = ins.IndexOf("*/", position + 1, StringComparison.Ordinal);
                    if (end < 0)
                        return 0;
                    position = end + 2;
                    continue;
                case '#':
                case '/' when position < ins.Length && ins[position] == '/':
                    int lineEnd = ins.AsSpan(position).IndexOfAny('\n', '\r');
                    position = lineEnd < 0 ? ins.Length : position + lineEnd + 1;
                    continue;
                default:
                    return next;
            }
        }
        return End;
    }

    /// <summary>Returns null if the object is empty or invalid.</summary>
    HXJSONObject? ReadObject()
    {
        var result = new HXJSONObject();
        int first = NextCleanInternal();
        if (first == '}')
            return null;
        if (first != End)
            position--; // NextValue() reads this character again.
        while (true)
        {
            if (NextValue() is not string name || NextCleanInternal() is not (':' or '='))
                return null;
            if (position < ins.Length && ins[position] == '>')
                position++;
            if (!result.TryPut(name, NextValue()))
                return null;
            switch (NextCleanInternal())
            {
                case '}':
                    return result;
                case ',' or ';':
                    continue;
                default:
                    return null;
            }
        }
    }

    string NextString(char quote)
    {
        var text = new StringBuilder();
        while (position < ins.Length)
        {
            char next = ins[position++];
            if (next == quote)
                return text.ToString();
            if (next != '\\')
                text.Append(next);
            else if (position < ins.Length)
                text.Append(ReadEscapeCharacter());
        }
        return "";
    }

    char ReadEscapeCharacter()
    {
        switch (ins[position++])
        {
            case 'b':
                return '\b';
            case 't':
                return '\t';
            case 'n':
                return '\n';
            case 'f':
                return '\f';
            case 'r':
                return '\r';
            case 'u':
                if (position + 4 > ins.Length)
                    return ' ';
                position += 4;
                return ushort.TryParse(
                    ins.AsSpan(position - 4, 4),
                    NumberStyles.AllowHexSpecifier,
                    CultureInfo.InvariantCulture,
                    out ushort code
                )
                    ? (char)code
                    : ' ';
            case var other:
                return other;
        }
    }
}
