using System.Text;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>Writes a CSV file with named columns. Every cell ends with a comma, also the last one of a row.</summary>
public sealed class CSVWriter
{
    readonly List<string> columns = [];
    readonly List<Line> lines = [];

    /// <summary>One row. Has the columns that were defined when the row was added.</summary>
    public sealed class Line(string[] columns)
    {
        readonly string[] cells = [.. columns.Select(_ => "")];

        public void SetColumn(string key, int value) => SetColumn(key, $"{value}");

        public void SetColumn(string key, string value)
        {
            int column = Array.IndexOf(columns, key);
            if (column < 0)
                throw new IndexOutOfRangeException($"There is no column '{key}'.");
            cells[column] = $"\"{value.Replace("\"", "\"\"")}\"";
        }

        public override string ToString() => FormatRow(cells);
    }

    public void SetHeaderList(IEnumerable<string> names)
    {
        Clear();
        columns.AddRange(names.Distinct());
    }

    public void Clear()
    {
        columns.Clear();
        lines.Clear();
    }

    public Line AddNewLine()
    {
        lines.Add(new([.. columns]));
        return lines[^1];
    }

    public void WriteFile(string path)
    {
        var text = FormatRow(columns) + string.Concat(lines);
        File.WriteAllText(path, text, Encoding.UTF8);
        Debug.Log(text);
    }

    static string FormatRow(IEnumerable<string> cells) => string.Concat(cells.Select(cell => cell + ",")) + "\r\n";
}
