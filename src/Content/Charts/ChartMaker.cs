using Velmora.Content.Songs;
using Velmora.Data.Charts;

namespace Velmora.Content.Charts;

/// <summary>
/// Creates the chart files of the game and an overview image of each chart. Fails if a chart is missing or if the
/// tables have outdated note counts.
/// </summary>
sealed class ChartMaker : IMaker
{
    public string Name => "Charts";
    public IEnumerable<string> Code =>
        [IMaker.GetCodePath(), IMaker.GetCodePath("../Songs"), IMaker.GetCodePath("../../Data/Charts")];
    public IEnumerable<string> Inputs => [ChartFolder.FolderName, ChartFolder.SongsFolderName, ChartTables.FolderName];

    public void Make(IOutput output)
    {
        var charts = new ChartFolder(output.Source).All().ToList();
        var tables = new ChartTables(output.Source);
        foreach (
            var missing in tables
                .OfferedDifficulties.SelectMany(static song => song.Select(difficulty => $"{song.Key}_{difficulty}"))
                .Except(charts.Select(static chart => chart.Name))
        )
            throw new InvalidDataException($"There is no chart '{missing}' yet: --charts drafts it.");
        if (!tables.AreUpToDate(charts))
            throw new InvalidDataException("The charts have other notes than their tables say: --charts counts them.");
        foreach (var file in charts)
        {
            try
            {
                output.AddChart(
                    $"{file.Folder}/{file.Difficulty}.orrik",
                    B2Writer.SaveToMemory(ChartBuilder.Build(file.Chart, file.Score))
                );
            }
            catch (InvalidDataException error)
            {
                throw new InvalidDataException($"{file.Folder}/{file.Difficulty}: {error.Message}", error);
            }
            output.AddOverview($"charts/{file.Name}.png", ChartImage.Draw(file.Chart, Arranger.Arrange(file.Score)));
        }
    }
}
