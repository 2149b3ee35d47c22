using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>
/// Rows of cells between commas. A cell in double quotes may hold commas, and each quote in it is written twice.
/// </summary>
public static class CsvText
{
    /// <summary>The cells of every row that isn't blank, and the line that it stands in.</summary>
    public static IEnumerable<(int Line, string[] Cells)> ReadRows(string text)
    {
        int line = 0;
        foreach (var row in text.TrimStart('\uFEFF').Split('\n'))
        {
            line++;
            if (!string.IsNullOrWhiteSpace(row))
                yield return (line, ReadCells(row.AsSpan().TrimEnd('\r')));
        }
    }

    /// <summary>Takes the next line off the text.</summary>
    internal static ReadOnlySpan<char> TakeLine(ref ReadOnlySpan<char> text)
    {
        int end = text.IndexOf('\n');
        var line = end < 0 ? text : text[..end];
        text = end < 0 ? default : text[(end + 1)..];
        return end > 0 && line[^1] == '\r' ? line[..^1] : line;
    }

    /// <summary>Takes the next cell off the row, with its quotes. Answers whether more follow.</summary>
    internal static bool TakeCell(ref ReadOnlySpan<char> row, out ReadOnlySpan<char> cell)
    {
        int quotedLength = GetQuotedLength(row);
        int comma = row[quotedLength..].IndexOf(',');
        int end = comma < 0 ? row.Length : quotedLength + comma;
        cell = row[..(quotedLength > 0 ? quotedLength : end)];
        row = row[Math.Min(end + 1, row.Length)..];
        return comma >= 0;
    }

    /// <summary>What the cell says: without its quotes, and with line breaks where it holds "\n".</summary>
    internal static ReadOnlySpan<char> ParseCell(ReadOnlySpan<char> cell)
    {
        if (!cell.ContainsAny('"', '\\'))
            return cell;
        if (cell.Length > 1 && cell[0] == '"' && cell[^1] == '"')
            cell = cell[1..^1];
        return cell.ToString().Replace("\"\"", "\"").UnescapeNewLines();
    }

    internal static string FormatCell(string text)
    {
        text = text.ReplaceLineEndings(@"\n");
        return text.AsSpan().ContainsAny(',', '"') ? $"\"{text.Replace("\"", "\"\"")}\"" : text;
    }

    static string[] ReadCells(ReadOnlySpan<char> row)
    {
        var cells = new List<string>();
        for (bool hasMore = true; hasMore; )
        {
            hasMore = TakeCell(ref row, out var cell);
            cells.Add(ParseCell(cell).ToString());
        }
        return [.. cells];
    }

    /// <summary>0 for a cell without quotes, or when they have no end.</summary>
    static int GetQuotedLength(ReadOnlySpan<char> row)
    {
        if (!row.StartsWith('"'))
            return 0;
        int length = 0;
        for (int i = 1; i < row.Length; i++)
        {
            if (row[i] != '"')
                continue;
            length = i + 1;
            if (length == row.Length || row[length] != '"')
                break;
            i++;
        }
        return length;
    }
}
