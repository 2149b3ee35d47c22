using System.Text;

namespace Velmora.Data;

/// <summary>
/// Reads and writes the CSV form of a table, which people edit: a row with the column titles, then one row for each
/// record.
/// </summary>
public sealed class CsvSerializer<T>
    where T : class, new()
{
    /// <summary>A row with this text ends the table.</summary>
    const string EndMarker = "EOF";

    static readonly RecordFormat<T> format = RecordFormat<T>.Instance;

    /// <summary>Whether blank lines are skipped. Otherwise, they are an error.</summary>
    public bool IgnoreEmptyLines { get; init; } = true;

    /// <summary>Whether the first column contains line numbers instead of data.</summary>
    public bool UseLineNumbers { get; init; }

    /// <summary>
    /// Reads all records. Columns without a property are skipped; properties without a column keep their default value.
    /// </summary>
    public List<T> Deserialize(ReadOnlySpan<byte> file)
    {
        var text = Encoding.UTF8.GetString(file).AsSpan().TrimStart('\uFEFF');
        var (titles, cells) = ReadHeader(CsvText.TakeLine(ref text));
        var records = new List<T>(text.Count('\n') + 1);
        for (int line = 2; !text.IsEmpty; line++)
        {
            var row = CsvText.TakeLine(ref text);
            if (row.IsWhiteSpace())
            {
                // The message counts the rows below the titles, starting with 0.
                if (!IgnoreEmptyLines)
                    throw new InvalidCsvFormatException($"Error: Empty line at line number: {line - 2}");
                continue;
            }
            if (IsEnd(row))
                break;
            records.Add(ReadRecord(row, line, titles, cells));
        }
        return records;
    }

    /// <summary>Returns the CSV form of the records.</summary>
    public string Serialize(IEnumerable<T> records)
    {
        var cells = format.Cells.ToList();
        var text = new StringBuilder().AppendJoin(',', cells.Select(cell => cell.Title)).Append('\n');
        foreach (var record in records)
        {
            var row = string.Join(',', cells.Select(cell => CsvText.FormatCell(cell.Get(record))));
            // An empty line would be skipped when the table is read.
            text.Append(row == "" ? "\"\"" : row).Append('\n');
        }
        return text.ToString();
    }

    (string[] Titles, CellSetter<T>?[] Cells) ReadHeader(ReadOnlySpan<char> header)
    {
        if (header.IsWhiteSpace())
            throw new InvalidCsvFormatException(
                "The CSV File is Invalid. See Inner Exception for more inoformation.",
                new EndOfStreamException("The first row must name the columns.")
            );
        var setters = new Dictionary<string, CellSetter<T>>(StringComparer.OrdinalIgnoreCase);
        foreach (var cell in format.Cells)
            setters.TryAdd(cell.Title, cell.Set);

        var titles = header.ToString().Replace("\"", "").Split(',');
        foreach (var title in titles)
        {
            // Other unknown columns are skipped, but a list with too many columns is a mistake.
            var listName = title.TrimEnd([.. "0123456789"]);
            if (!setters.ContainsKey(title) && listName != title && setters.ContainsKey(listName + "1"))
                throw new InvalidCsvFormatException($"{title}: the list '{listName}' has fewer columns");
        }
        var cells = titles.Select(setters.GetValueOrDefault).ToArray();
        if (UseLineNumbers)
            cells[0] = null;
        return (titles, cells);
    }

    bool IsEnd(ReadOnlySpan<char> row)
    {
        if (UseLineNumbers)
            CsvText.TakeCell(ref row, out _);
        return row is EndMarker;
    }

    static T ReadRecord(ReadOnlySpan<char> row, int line, string[] titles, CellSetter<T>?[] cells)
    {
        var record = format.CreateRecord();
        int column = 0;
        try
        {
            for (bool hasMore = true; hasMore; column++)
            {
                if (column == titles.Length)
                    throw new FormatException("the row has more cells than the table has columns");
                hasMore = CsvText.TakeCell(ref row, out var cell);
                cells[column]?.Invoke(record, CsvText.ParseCell(cell));
            }
            return record;
        }
        catch (Exception error)
        {
            var position = column < titles.Length ? $"row {line}, {titles[column]}" : $"row {line}";
            throw new InvalidCsvFormatException($"{position}: {error.Message}", error);
        }
    }
}
