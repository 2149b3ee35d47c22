using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Content.Tables;

/// <summary>
/// Finds errors in the tables: references to rows, texts or scripts that don't exist, and missing rows that the game
/// needs.
/// </summary>
/// <param name="folder">Folder of the tables' CSV files.</param>
public sealed partial class TableCheck(string folder)
{
    /// <summary>The tables that were read so far, by name. Null if there is no such file.</summary>
    readonly Dictionary<string, Sheet?> sheets = [];

    /// <summary>The values of the columns that were read so far, by "table.column".</summary>
    readonly Dictionary<string, HashSet<string>> columnValues = [];
    readonly List<string> faults = [];

    /// <summary>Returns a line of text for each error. Missing tables are treated as empty.</summary>
    public static IReadOnlyList<string> FindFaults(string tablesFolder)
    {
        var check = new TableCheck(tablesFolder);
        foreach (var (column, target) in references)
            check.CheckReferences(column, target);
        foreach (var (column, ids) in requiredRows)
            check.CheckRequiredRows(column, ids);
        foreach (var table in check.GetTables(""))
            check.CheckRewards(table);
        check.CheckSongs();
        check.CheckScripts();
        check.CheckMaps();
        return check.faults;
    }

    /// <summary>Checks that all cells of a column refer to something that exists.</summary>
    void CheckReferences(string column, string target)
    {
        var (table, name) = SplitAddress(column);
        foreach (var columnName in ExpandNumbers(name))
        foreach (var row in GetRows(table))
            CheckReference(table, row, columnName, target);
    }

    /// <summary>Checks that a table has the rows that the game needs, unless the table is empty.</summary>
    /// <param name="column">The column that identifies the rows.</param>
    /// <param name="ids">The required values of the column, separated by spaces.</param>
    void CheckRequiredRows(string column, string ids)
    {
        var existing = GetValues(column);
        if (existing.Count == 0)
            return;
        foreach (var id in ids.Split(' '))
            if (!existing.Contains(id))
                faults.Add($"{column}: the game needs a row '{id}'");
    }

    /// <summary>
    /// Checks the rewards and costs in a table, each of which has a column with its type and one with its ID.
    /// </summary>
    void CheckRewards(string table)
    {
        foreach (var prefix in new[] { "reward", "cost", "gacha" })
        foreach (var number in new[] { "", "_1", "_2", "_3" })
        foreach (var row in GetRows(table))
            if (rewardTargets.TryGetValue(row[$"{prefix}_type{number}"], out var target))
                CheckReference(table, row, $"{prefix}_id{number}", target);
    }

    /// <summary>
    /// Checks that each song in the game's list has a country, missions and a reward for all missions.
    /// </summary>
    void CheckSongs()
    {
        var (table, column) = SplitAddress(Songs);
        foreach (var song in GetRows(table).Where(static song => song["show_songlist"] == "Y"))
        foreach (var target in songReferences)
            CheckReference(table, song, column, target);
    }

    /// <summary>Reports a cell if it refers to something that doesn't exist.</summary>
    /// <param name="target">A column that must contain the name, or a file with "*" in place of the name.</param>
    /// <param name="name">The name to look for, if it isn't the whole cell.</param>
    void CheckReference(string table, Sheet.Row row, string column, string target, string? name = null)
    {
        if (!Exists(target, name ?? row[column]))
            faults.Add($"{table}, row {row.Line}, {column}: there is no '{row[column]}' in {target}");
    }

    /// <summary>
    /// Whether a target contains a name. Always true for "" and "0", which mean that a cell refers to nothing.
    /// </summary>
    bool Exists(string target, string name)
    {
        if (name is "" or "0")
            return true;
        if (target.Contains('*'))
            return File.Exists(Path.Combine(folder, target.Replace("*", name) + GroupFiles.CsvExtension));
        return GetValues(target).Contains(name);
    }

    /// <summary>Returns the names of all tables below a folder, sorted.</summary>
    IEnumerable<string> GetTables(string subfolder)
    {
        var path = Path.Combine(folder, subfolder);
        if (!Directory.Exists(path))
            return [];
        return Directory
            .EnumerateFiles(path, "*" + GroupFiles.CsvExtension, SearchOption.AllDirectories)
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/'))
            .Order(StringComparer.Ordinal);
    }

    /// <summary>Returns all values of a column, which is given as "table.column".</summary>
    HashSet<string> GetValues(string column) =>
        columnValues.GetOrAdd(
            column,
            _ =>
            {
                var (table, name) = SplitAddress(column);
                return [.. GetRows(table).Select(row => row[name])];
            }
        );

    /// <summary>Returns the rows of a table, or none if it doesn't exist.</summary>
    IReadOnlyList<Sheet.Row> GetRows(string table) => sheets.GetOrAdd(table, ReadSheet)?.Rows ?? [];

    Sheet? ReadSheet(string table)
    {
        var file = Path.Combine(folder, table + GroupFiles.CsvExtension);
        return File.Exists(file) ? Sheet.Read(file) : null;
    }

    /// <summary>Splits "table.column" into its parts.</summary>
    static (string Table, string Column) SplitAddress(string address)
    {
        int dot = address.LastIndexOf('.');
        return (address[..dot], address[(dot + 1)..]);
    }

    /// <summary>Returns a column's name. If it ends with "#", returns the names with 1 to 9 in its place.</summary>
    static IEnumerable<string> ExpandNumbers(string column) =>
        column.EndsWith('#') ? Enumerable.Range(1, 9).Select(i => column[..^1] + i) : [column];
}
