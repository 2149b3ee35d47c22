using Velmora.Data;

namespace Velmora.Content.Tables;

/// <summary>
/// Finds cells that name a row, a text or a script that there isn't, and rows that the game can't do without.
/// </summary>
public sealed partial class TableCheck(string folder)
{
    readonly Dictionary<string, Sheet?> sheets = [];
    readonly Dictionary<string, HashSet<string>> columnValues = [];
    readonly List<string> findings = [];

    /// <summary>One line for each. A table that is missing names nothing.</summary>
    public static IReadOnlyList<string> Findings(string folder)
    {
        var check = new TableCheck(folder);
        foreach (var (column, target) in references)
            check.CheckReferences(column, target);
        foreach (var (column, ids) in requiredRows)
            check.CheckRequiredRows(column, ids);
        foreach (var table in check.GetTables(""))
            check.CheckRewards(table);
        check.CheckSongs();
        check.CheckScripts();
        check.CheckMaps();
        return check.findings;
    }

    void CheckReferences(string column, string target)
    {
        var (table, name) = SplitAddress(column);
        foreach (var columnName in ExpandNumbers(name))
        foreach (var row in GetRows(table))
            CheckReference(table, row, columnName, target);
    }

    void CheckRequiredRows(string column, string ids)
    {
        var existing = GetValues(column);
        if (existing.Count == 0)
            return;
        foreach (var id in ids.Split(' '))
            if (!existing.Contains(id))
                findings.Add($"{column}: the game needs a row '{id}'");
    }

    /// <summary>Rewards and costs name a thing by its kind and its number.</summary>
    void CheckRewards(string table)
    {
        foreach (var prefix in new[] { "reward", "cost", "gacha" })
        foreach (var number in new[] { "", "_1", "_2", "_3" })
        foreach (var row in GetRows(table))
            if (rewardTargets.TryGetValue(row[$"{prefix}_type{number}"], out var target))
                CheckReference(table, row, $"{prefix}_id{number}", target);
    }

    /// <summary>
    /// A song that players see in the list has its country, its missions and the gift for all of them.
    /// </summary>
    void CheckSongs()
    {
        var (table, column) = SplitAddress(Songs);
        foreach (var song in GetRows(table).Where(static song => song["show_songlist"] == "Y"))
        foreach (var target in songReferences)
            CheckReference(table, song, column, target);
    }

    /// <param name="name">What the cell names, if it isn't the whole cell.</param>
    void CheckReference(string table, Sheet.Row row, string column, string target, string? name = null)
    {
        if (!Exists(target, name ?? row[column]))
            findings.Add($"{table}, row {row.Line}, {column}: there is no '{row[column]}' in {target}");
    }

    /// <summary>An empty cell and 0 name nothing. A target is a column, or a file with "*" for the name.</summary>
    bool Exists(string target, string name) =>
        name is "" or "0"
        || (
            target.Contains('*')
                ? File.Exists(Path.Combine(folder, target.Replace("*", name) + GroupFiles.CsvExtension))
                : GetValues(target).Contains(name)
        );

    /// <summary>The names of all tables below a folder, in order.</summary>
    IEnumerable<string> GetTables(string subfolder)
    {
        var path = Path.Combine(folder, subfolder);
        return !Directory.Exists(path)
            ? []
            : Directory
                .EnumerateFiles(path, "*" + GroupFiles.CsvExtension, SearchOption.AllDirectories)
                .Select(file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/'))
                .Order(StringComparer.Ordinal);
    }

    HashSet<string> GetValues(string column)
    {
        if (columnValues.TryGetValue(column, out var found))
            return found;
        var (table, name) = SplitAddress(column);
        return columnValues[column] = [.. GetRows(table).Select(row => row[name])];
    }

    IReadOnlyList<Sheet.Row> GetRows(string table)
    {
        if (!sheets.TryGetValue(table, out var sheet))
        {
            var file = Path.Combine(folder, table + GroupFiles.CsvExtension);
            sheets[table] = sheet = File.Exists(file) ? Sheet.Read(file) : null;
        }
        return sheet?.Rows ?? [];
    }

    static (string Table, string Column) SplitAddress(string address) =>
        (address[..address.LastIndexOf('.')], address[(address.LastIndexOf('.') + 1)..]);

    static IEnumerable<string> ExpandNumbers(string column) =>
        column.EndsWith('#') ? Enumerable.Range(1, 9).Select(i => column[..^1] + i) : [column];
}
