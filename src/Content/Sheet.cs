using System.Globalization;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Content;

/// <summary>A table of texts as people edit it: a CSV file whose first row names the columns.</summary>
public sealed class Sheet
{
    readonly string file;
    readonly Dictionary<string, int> columns;

    public IReadOnlyList<Row> Rows { get; }

    Sheet(string file, List<(int Line, string[] Cells)> rows)
    {
        if (rows.Count == 0)
            throw new InvalidDataException($"{file}: the first row must name the columns.");
        this.file = file;
        columns = rows[0]
            .Cells.Index()
            .ToDictionary(cell => cell.Item.Trim(), cell => cell.Index, StringComparer.OrdinalIgnoreCase);
        Rows =
        [
            .. rows.Skip(1)
                .Where(row => row.Cells.Any(cell => cell != ""))
                .Select(row => new Row(this, row.Line, row.Cells)),
        ];
    }

    public static Sheet Read(string path) => Parse(path, File.ReadAllText(path));

    public static Sheet Parse(string name, string text) => new(name, [.. CsvText.ReadRows(text)]);

    /// <summary>One row; a missing column or cell reads as an empty text.</summary>
    public sealed class Row(Sheet sheet, int line, string[] cells)
    {
        public int Line => line;

        public string this[string column] =>
            sheet.columns.TryGetValue(column, out int index) && index < cells.Length ? cells[index].Trim() : "";

        public bool GetFlag(string column) => this[column] is "1" or "true";

        public double GetNumber(string column) =>
            this[column] is "" ? 0
            : double.TryParse(this[column], CultureInfo.InvariantCulture, out double value) ? value
            : throw CreateError(column, "number");

        /// <summary>A colour such as #ff7ab8, or nothing for an empty cell.</summary>
        public SKColor? GetColor(string column) =>
            this[column] is "" ? null
            : SKColor.TryParse(this[column], out var color) ? color
            : throw CreateError(column, "colour");

        InvalidDataException CreateError(string column, string what) =>
            new($"{sheet.file}, row {line}, {column}: '{this[column]}' is no {what}.");
    }
}
