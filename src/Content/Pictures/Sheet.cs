/*
 * Turns CSV text into rows whose cells are looked up by column name. Parse walks the text once,
 * character by character, and hands the finished lines to the constructor, which takes the first
 * as the header. Cells stay text until a Row converts them on request, so a wrong value is
 * reported at that point, with file, row and column.
 */
using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>A table of texts as people edit it: a CSV file whose first row names the columns.</summary>
public sealed class Sheet
{
    readonly string file;
    readonly Dictionary<string, int> columns;

    public IReadOnlyList<Row> Rows { get; }

    Sheet(string file, List<string[]> lines)
    {
        this.file = file;
        // Names match without regard to case or outer spaces; two that come out equal make
        // ToDictionary throw.
        columns = lines[0].Index().ToDictionary(c => c.Item.Trim(), c => c.Index, StringComparer.OrdinalIgnoreCase);
        // Rows are numbered before blank ones are dropped, so errors match the file: the first row
        // after the header is 2.
        Rows = [.. lines.Skip(1).Index().Where(l => l.Item.Any(cell => cell != "")).Select(l => new Row(this, l.Index + 2, l.Item))];
    }

    public static Sheet Read(string path) => Parse(path, File.ReadAllText(path));

    public static Sheet Parse(string name, string text)
    {
        var lines = new List<string[]>();
        var cells = new List<string>();
        var cell = new StringBuilder();
        bool quoted = false;
        for (int i = 0; i < text.Length; i++)
        {
            char c = text[i];
            // Inside quotes, a doubled quote stands for one, and i++ skips the second: "a ""b"""
            // reads as a "b".
            if (c == '"' && quoted && i + 1 < text.Length && text[i + 1] == '"') cell.Append(text[i++]);
            else if (c == '"') quoted = !quoted;
            else if (quoted || c is not (',' or '\n' or '\r' or '\uFEFF')) cell.Append(c);
            else if (c is ',' or '\n') EndCell(endsLine: c == '\n');
        }
        if (quoted) throw new InvalidDataException($"{name}: a quoted text has no end.");
        // Keeps the last line when the text doesn't end in a line break.
        if (cell.Length > 0 || cells.Count > 0) EndCell(endsLine: true);
        return lines.Count > 0 ? new(name, lines) : throw new InvalidDataException($"{name}: the first row must name the columns.");

        void EndCell(bool endsLine)
        {
            cells.Add(cell.ToString());
            cell.Clear();
            if (!endsLine) return;
            lines.Add([.. cells]);
            cells.Clear();
        }
    }

    /// <summary>One row; a missing column or cell reads as an empty text.</summary>
    public sealed class Row(Sheet sheet, int line, string[] cells)
    {
        public string this[string column] => sheet.columns.TryGetValue(column, out int at) && at < cells.Length ? cells[at].Trim() : "";

        /// <summary>
        /// Case counts here: TRUE reads as false.
        /// </summary>
        public bool Flag(string column) => this[column] is "1" or "true";

        public double Number(string column) => this[column] is "" ? 0
            : double.TryParse(this[column], CultureInfo.InvariantCulture, out double value) ? value : throw Wrong(column, "number");

        /// <summary>A colour such as #ff7ab8, or nothing for an empty cell.</summary>
        public SKColor? Color(string column) => this[column] is "" ? null
            : SKColor.TryParse(this[column], out var color) ? color : throw Wrong(column, "colour");

        InvalidDataException Wrong(string column, string what) => new($"{sheet.file}, row {line}, {column}: '{this[column]}' is no {what}.");
    }
}
