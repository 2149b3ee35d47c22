namespace Velmora.Data;

/// <summary>The letters that a table of ranges permits.</summary>
sealed class UnicodeRanges
{
    readonly (uint Start, uint End)[] ranges;

    public UnicodeRanges() => ranges = [];

    /// <summary>The ranges may come in any order, but must not touch.</summary>
    public UnicodeRanges(GameTable<UnicodeRangeForLoad> table)
    {
        var rows = table.Rows.OrderBy(static row => CodeOf(row.StartCode)).ToArray();
        uint end = 0;
        foreach (var row in rows)
        {
            if (CodeOf(row.StartCode) <= end)
                throw table.Wrong(row, "Unicode range error");
            end = CodeOf(row.EndCode);
        }
        ranges = [.. rows.Select(static row => (CodeOf(row.StartCode), CodeOf(row.EndCode)))];
    }

    public bool Has(uint code)
    {
        foreach (var (start, end) in ranges)
            if (code <= end)
                return code >= start;
        return false;
    }

    /// <summary>Whatever is no hexadecimal digit is decoration, as in "U+AC00".</summary>
    static uint CodeOf(string text)
    {
        uint code = 0;
        foreach (char digit in text)
            if (char.IsAsciiHexDigit(digit))
                code = code * 16 + (uint)Convert.ToInt32(digit.ToString(), 16);
        return code;
    }
}
