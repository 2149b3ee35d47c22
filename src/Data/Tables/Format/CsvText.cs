using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>
/// Splits CSV text into rows and cells. A cell in double quotes may contain commas, and each quote in it is doubled.
/// </summary>
public static class CsvText
{
    /// <summary>Returns the cells of every row that is not blank, with the number of its line, from 1 on.</summary>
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

    /// <summary>Removes the first line from the text and returns it without its line break.</summary>
    internal static ReadOnlySpan<char> TakeLine(ref ReadOnlySpan<char> text)
    {
        int end = text.IndexOf('\n');
        if (end < 0)
        {
            var lastLine = text;
            text = default;
            return lastLine;
        }
        var line = text[..end];
        text = text[(end + 1)..];
        return line.EndsWith('\r') ? line[..^1] : line;
    }

    /// <summary>
    /// Removes the first cell from the row, and returns it with its quotes. Text between the closing quote and the
    /// comma is discarded. The result tells whether more cells follow.
    /// </summary>
    internal static bool TakeCell(ref ReadOnlySpan<char> row, out ReadOnlySpan<char> cell)
    {
        int quotedLength = GetQuotedLength(row);
        int comma = row[quotedLength..].IndexOf(',');
        int end = comma < 0 ? row.Length : quotedLength + comma;
        cell = row[..(quotedLength > 0 ? quotedLength : end)];
        row = row[Math.Min(end + 1, row.Length)..];
        return comma >= 0;
    }

    /// <summary>Returns the text of a cell: without its quotes, and with line breaks in place of "\n".</summary>
    internal static ReadOnlySpan<char> ParseCell(ReadOnlySpan<char> cell)
    {
        if (!cell.ContainsAny('"', '\\'))
            return cell;
        if (cell.Length > 1 && cell[0] == '"' && cell[^1] == '"')
            cell = cell[1..^1];
        return cell.ToString().Replace("\"\"", "\"").UnescapeNewLines();
    }

    /// <summary>Returns the cell for a text, in quotes if necessary. Line breaks become "\n".</summary>
    internal static string FormatCell(string text)
    {
        text = text.ReplaceLineEndings(@"\n");
        return text.AsSpan().ContainsAny(',', '"') ? $"\"{text.Replace("\"", "\"\"")}\"" : text;
    }

    static string[] ReadCells(ReadOnlySpan<char> row)
    {
        var cells = new List<string>();
        bool hasMore;
        do
        {
            hasMore = TakeCell(ref row, out var cell);
            cells.Add(ParseCell(cell).ToString());
        } while (hasMore);
        return [.. cells];
    }

    /// <summary>
    /// Returns the length of the quoted cell at the start of a row, or 0 if it has no quotes or no closing quote.
    /// </summary>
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
