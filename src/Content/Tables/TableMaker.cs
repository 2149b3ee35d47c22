using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Content.Tables;

/// <summary>
/// Encodes the CSV tables and packs them in groups, as the game loads them. Fails if a table is missing or unknown.
/// </summary>
public sealed class TableMaker : IMaker
{
    const string Folder = "tables";
    const string JudgementTable = "judgement";
    const string TextsFolder = "String";

    public string Name => "Tables";
    public IEnumerable<string> Code => [IMaker.GetCodePath(), IMaker.GetCodePath("../../Data/Tables")];
    public IEnumerable<string> Inputs => [Folder];

    public void Make(IOutput output)
    {
        var folder = Path.Combine(output.Source, Folder);
        var tables = new VL2DataManager()
            .Groups.SelectMany(group => group.GetLoadBatches())
            .SelectMany(batch => batch)
            .ToDictionary(table => table.Name);
        var packs = new SortedDictionary<string, PackWriter>(StringComparer.Ordinal);

        var files = Directory
            .EnumerateFiles(folder, "*" + GroupFiles.CsvExtension, SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal);
        foreach (var file in files)
        {
            var name = Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');
            var text = File.ReadAllBytes(file);
            // The judgements are not packed: they are installed with the game, which reads them from this file.
            if (name == JudgementTable)
            {
                output.AddBuiltIn($"Tables/{JudgementTable}{GroupFiles.CsvExtension}", text);
                continue;
            }
            var table =
                tables.GetValueOrDefault(name)
                ?? FindOnDemandTable(name)
                ?? throw new InvalidDataException(
                    $"The game doesn't read the table '{name}'. Delete it, or correct its path."
                );
            var (pack, path) = TableSource.GetLocation(name);
            packs.GetOrAdd(pack, static _ => new()).Add(path + GroupFiles.StoredExtension, table.Encode(text));
            tables.Remove(name);
        }
        if (tables.Count > 0)
            throw new InvalidDataException($"These tables are missing: {string.Join(", ", tables.Keys)}. Add them.");

        foreach (var (name, writer) in packs)
        {
            var path = $"{TableSource.FolderName}/{name}{GroupFiles.PackExtension}";
            var pack = writer.ToArray();
            output.AddPatchFile(path, pack);
            // The first screens need texts before the game has downloaded any data.
            if (name.StartsWith(TextsFolder, StringComparison.Ordinal))
                output.AddBuiltIn("vl2_res/" + path, pack);
        }
    }

    /// <summary>
    /// Returns a table that belongs to no group because the game loads it only when it is needed. Returns null for
    /// other names.
    /// </summary>
    static GameTable? FindOnDemandTable(string name) =>
        name.Split('/') switch
        {
            [_, "Sequence", _] => new GameTable<SequenceInfo>(name),
            [_, var subfolder, _] when subfolder.StartsWith("Talk_", StringComparison.Ordinal) =>
                new GameTable<TalkInfo>(name),
            ["Scenario", "Scenario"] or ["Adventure", "AdventureTalk"] => new GameTable<ScenarioInfo>(name),
            ["Theater", _, _] => new GameTable<TheaterScript>(name),
            ["Adventure", "Map", _] => new GameTable<AdventureMapPos>(name),
            ["String", "nicknames_recommend"] => new GameTable<NicknameRecommendBase>(name),
            _ => null,
        };
}
