using System.Globalization;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Content;

/// <summary>A table that people edit as a CSV file. Its first row contains the names of the columns.</summary>
public sealed class Sheet
{
    readonly string file;
    readonly Dictionary<string, int> columns;

    /// <summary>All rows below the first, except empty ones.</summary>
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

    /// <param name="name">Name of the file for error messages.</param>
    /// <param name="text">The content of the file.</param>
    public static Sheet Parse(string name, string text) => new(name, [.. CsvText.ReadRows(text)]);

    /// <summary>A row of the table. A missing column or cell is the same as an empty one.</summary>
    public sealed class Row(Sheet sheet, int line, string[] cells)
    {
        /// <summary>Number of the line on which the row begins in the file, starting at 1.</summary>
        public int Line => line;

        /// <summary>
        /// Returns the text of a cell without spaces around it. The case of the column doesn't matter.
        /// </summary>
        public string this[string column] =>
            sheet.columns.TryGetValue(column, out int index) && index < cells.Length ? cells[index].Trim() : "";

        public bool GetFlag(string column) => this[column] is "1" or "true";

        /// <summary>Returns the number in a cell, or 0 if the cell is empty.</summary>
        public double GetNumber(string column)
        {
            var text = this[column];
            if (text == "")
                return 0;
            return double.TryParse(text, CultureInfo.InvariantCulture, out double value)
                ? value
                : throw CreateError(column, "number");
        }

        /// <summary>Returns the color in a cell, such as #ff7ab8, or null if the cell is empty.</summary>
        public SKColor? GetColor(string column)
        {
            var text = this[column];
            if (text == "")
                return null;
            return SKColor.TryParse(text, out var color) ? color : throw CreateError(column, "color");
        }

        InvalidDataException CreateError(string column, string expected) =>
            new($"{sheet.file}, row {line}, {column}: '{this[column]}' is not a valid {expected}.");
    }
}
