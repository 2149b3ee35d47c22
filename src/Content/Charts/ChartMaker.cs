/*
 * Checks all charts against the tables before it adds any output, so a missing chart or an
 * outdated table stops Make early. ChartFolder supplies the charts and ChartTables the expected
 * names and values. Each chart then passes through ChartBuilder for the game and ChartImage for
 * the overview.
 */
using Velmora.Content.Songs;
using Velmora.Data.Charts;

namespace Velmora.Content.Charts;

/// <summary>
/// Creates the chart files of the game and an overview image of each chart. Fails if a chart is missing or if the
/// tables have outdated levels or note counts.
/// </summary>
sealed class ChartMaker : IMaker
{
    public string Name => "Charts";
    public IEnumerable<string> Code =>
        [IMaker.GetCodePath(), IMaker.GetCodePath("../Songs"), IMaker.GetCodePath("../../Data/Charts")];
    public IEnumerable<string> Inputs => [ChartFolder.FolderName, ChartFolder.SongsFolderName, ChartTables.FolderName];

    public void Make(IOutput output)
    {
        // ReadAll is lazy, so without the list each later pass would read the files again.
        var charts = new ChartFolder(output.Source).ReadAll().ToList();
        var tables = new ChartTables(output.Source);
        // Both sides use names such as "oblivion_easy". Only the first missing one is reported,
        // and charts that the tables don't list are no error here.
        var missing = tables
            .Difficulties.SelectMany(static song => song.Select(difficulty => $"{song.Key}_{difficulty}"))
            .Except(charts.Select(static chart => chart.Name))
            .FirstOrDefault();
        if (missing != null)
            throw new InvalidDataException(
                $"The chart '{missing}' is missing. Run the tool with --charts to draft it."
            );
        if (!tables.AreUpToDate(charts))
            throw new InvalidDataException(
                "The levels or note counts in the tables don't match the charts. Run the tool with --charts to update them."
            );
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
                // Adds which chart failed, and keeps the first error as the inner exception.
                throw new InvalidDataException($"{file.Folder}/{file.Difficulty}: {error.Message}", error);
            }
            output.AddOverview($"charts/{file.Name}.png", ChartImage.Draw(file.Chart, Arranger.Arrange(file.Score)));
        }
    }
}
