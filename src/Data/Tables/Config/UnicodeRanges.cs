namespace Velmora.Data;

/// <summary>A set of characters, read from a table of code point ranges.</summary>
sealed class UnicodeRanges
{
    /// <summary>The ranges in ascending order.</summary>
    readonly (uint Start, uint End)[] ranges;

    public UnicodeRanges() => ranges = [];

    /// <summary>Reads the ranges, which may be in any order. They must not overlap or share an end.</summary>
    public UnicodeRanges(GameTable<UnicodeRangeForLoad> table)
    {
        var rows = table.Rows.OrderBy(static row => ParseCodePoint(row.StartCode)).ToArray();
        uint previousEnd = 0;
        foreach (var row in rows)
        {
            if (ParseCodePoint(row.StartCode) <= previousEnd)
                throw table.CreateRowException(row, "Unicode range error");
            previousEnd = ParseCodePoint(row.EndCode);
        }
        ranges = [.. rows.Select(static row => (ParseCodePoint(row.StartCode), ParseCodePoint(row.EndCode)))];
    }

    public bool Contains(uint code)
    {
        foreach (var (start, end) in ranges)
            if (code <= end)
                return code >= start;
        return false;
    }

    /// <summary>Parses a code point such as "U+AC00". Ignores all characters except hexadecimal digits.</summary>
    static uint ParseCodePoint(string text)
    {
        uint code = 0;
        foreach (char character in text)
            if (char.IsAsciiHexDigit(character))
                code = code * 16 + (uint)Convert.ToInt32(character.ToString(), 16);
        return code;
    }
}
