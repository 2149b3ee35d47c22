using Velmora.Data;

namespace Velmora.Content.Tables;

/// <summary>
/// Finds cells that name a row, a text or a script that there isn't, and rows that the game can't do without.
/// </summary>
public sealed partial class TableCheck(string folder)
{
    readonly Dictionary<string, Sheet?> sheets = [];
    readonly Dictionary<string, HashSet<string>> cells = [];
    readonly List<string> findings = [];

    /// <summary>One line for each. A table that is missing names nothing.</summary>
    public static IReadOnlyList<string> Findings(string folder)
    {
        var check = new TableCheck(folder);
        foreach (var (column, target) in Names)
            check.CheckColumn(column, target);
        foreach (var (column, ids) in Needed)
            check.CheckNeeded(column, ids);
        foreach (var table in check.Tables(""))
            check.CheckThings(table);
        check.CheckSongs();
        check.CheckScripts();
        check.CheckMaps();
        return check.findings;
    }

    void CheckColumn(string column, string target)
    {
        var (table, name) = Split(column);
        foreach (var title in Numbered(name))
        foreach (var row in Rows(table))
            Demand(table, row, title, target);
    }

    void CheckNeeded(string column, string ids)
    {
        var there = Cells(column);
        if (there.Count == 0)
            return;
        foreach (var id in ids.Split(' '))
            if (!there.Contains(id))
                findings.Add($"{column}: the game needs a row '{id}'");
    }

    /// <summary>Rewards and costs name a thing by its kind and its number.</summary>
    void CheckThings(string table)
    {
        foreach (var pair in new[] { "reward", "cost", "gacha" })
        foreach (var number in new[] { "", "_1", "_2", "_3" })
        foreach (var row in Rows(table))
            if (Things.TryGetValue(row[$"{pair}_type{number}"], out var target))
                Demand(table, row, $"{pair}_id{number}", target);
    }

    /// <summary>
    /// A song that players see in the list has its country, its missions and the gift for all of them.
    /// </summary>
    void CheckSongs()
    {
        var (table, column) = Split(Songs);
        foreach (var song in Rows(table).Where(static song => song["show_songlist"] == "Y"))
        foreach (var target in OfEachSong)
            Demand(table, song, column, target);
    }

    /// <param name="name">What the cell names, if it isn't the whole cell.</param>
    void Demand(string table, Sheet.Row row, string column, string target, string? name = null)
    {
        if (!Exists(target, name ?? row[column]))
            findings.Add($"{table}, row {row.Line}, {column}: there is no '{row[column]}' in {target}");
    }

    /// <summary>An empty cell and 0 name nothing. A target is a column, or a file with "*" for the name.</summary>
    bool Exists(string target, string name) =>
        name is "" or "0"
        || (
            target.Contains('*')
                ? File.Exists(Path.Combine(folder, target.Replace("*", name) + GroupFiles.Text))
                : Cells(target).Contains(name)
        );

    /// <summary>The names of all tables below a folder, in order.</summary>
    IEnumerable<string> Tables(string below)
    {
        var place = Path.Combine(folder, below);
        return !Directory.Exists(place)
            ? []
            : Directory
                .EnumerateFiles(place, "*" + GroupFiles.Text, SearchOption.AllDirectories)
                .Select(file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/'))
                .Order(StringComparer.Ordinal);
    }

    HashSet<string> Cells(string column)
    {
        if (cells.TryGetValue(column, out var found))
            return found;
        var (table, name) = Split(column);
        return cells[column] = [.. Rows(table).Select(row => row[name])];
    }

    IReadOnlyList<Sheet.Row> Rows(string table)
    {
        if (!sheets.TryGetValue(table, out var sheet))
        {
            var file = Path.Combine(folder, table + GroupFiles.Text);
            sheets[table] = sheet = File.Exists(file) ? Sheet.Read(file) : null;
        }
        return sheet?.Rows ?? [];
    }

    static (string Table, string Column) Split(string address) =>
        (address[..address.LastIndexOf('.')], address[(address.LastIndexOf('.') + 1)..]);

    static IEnumerable<string> Numbered(string column) =>
        column.EndsWith('#') ? Enumerable.Range(1, 9).Select(i => column[..^1] + i) : [column];
}
