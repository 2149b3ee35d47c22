/*
 * Checks that the cells of the sample tables refer to existing things, and has a second test,
 * which is skipped, for loading them from packs. That test makes the packs through an output that
 * writes patch files to a temporary folder, loads each group from there and writes a report.
 */
using System.Diagnostics;
using Velmora.Content;
using Velmora.Content.Tables;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The tables that people edit, made into packs and read as the game reads them. What they hold is told in artifacts/tables.txt.</summary>
public class SampleWorldTests
{
    /// <summary>Puts the packs where the game would find them once patched.</summary>
    sealed class Output(string source, string folder) : IOutput
    {
        public string Source => source;
        public void AddBuiltIn(string path, byte[] content) { }
        public void AddImage(string path, byte[] content) { }

        /// <summary>
        /// The path may contain folders that don't exist yet, so they are created first.
        /// </summary>
        public void AddPatchFile(string path, byte[] content, bool onDemand)
        {
            var file = Path.Combine(folder, path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, content);
        }
    }

    [Fact]
    public void Its_cells_name_only_what_there_is() => Assert.Empty(TableCheck.Findings(Repository.File("content/tables")));

    [Fact(Skip = "The groups have no tables yet.")]
    public void All_groups_load_from_their_packs()
    {
        using var folder = new TestFolder();
        new TableMaker().Make(new Output(Repository.File("content"), folder.Path));

        var report = new List<string>();
        var errors = new List<string>();
        // Each group is loaded on its own, and an error is noted instead of thrown, so one bad
        // group doesn't hide the others.
        foreach (var group in new VL2DataManager().Groups)
        {
            long start = Stopwatch.GetTimestamp();
            try
            {
                group.Load(new(TableForm.Packs, folder.File(TableSource.FolderName)));
            }
            catch (TableException error)
            {
                errors.Add(error.Message);
            }
            // Joins the waves to one list after loading, when the rows can be counted.
            var tables = group.Waves().SelectMany(wave => wave).ToList();
            report.Add($"{group.Name,-10} {tables.Count,3} tables {tables.Sum(table => table.RowCount),6} rows {Stopwatch.GetElapsedTime(start).TotalMilliseconds,7:0.0} ms");
        }
        var findings = TableCheck.Findings(Repository.File("content/tables"));
        // Comes before the assertion, so that the report is there even if a group fails.
        File.WriteAllLines(Repository.File("artifacts/tables.txt"), [.. report, "", .. errors, .. findings, $"{findings.Count} findings"]);

        Assert.Empty(errors);
    }
}
