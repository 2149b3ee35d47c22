using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Loads table groups from rows that are written in the tests.</summary>
static class TestTables
{
    /// <summary>Loads a group with the given tables. Its other tables exist, but are empty.</summary>
    public static T With<T>(this T group, params ReadOnlySpan<(string Table, string Text)> tables)
        where T : TableManager
    {
        using var folder = new TestFolder();
        foreach (var table in group.GetLoadBatches().SelectMany(static batch => batch))
            Write(folder, table.Name, "none");
        foreach (var (table, text) in tables)
            Write(folder, table, text);
        group.Load(new(TableFormat.Csv, folder.Path));
        return group;
    }

    public static void Write(TestFolder folder, string table, string text)
    {
        var path = folder.File(table + GroupFiles.CsvExtension);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
