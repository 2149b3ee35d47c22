using Velmora.Content.Songs;
using Velmora.Data.Charts;

namespace Velmora.Content.Charts;

/// <summary>Makes the chart files of the game, and a picture of each chart.</summary>
sealed class ChartMaker : IMaker
{
    public string Name => "Charts";
    public int Version => 1;
    public IEnumerable<string> Inputs => [ChartFolder.Name, ChartFolder.SongsName];

    public void Make(IOutput output)
    {
        foreach (var file in new ChartFolder(output.Source).All())
        {
            try
            {
                output.AddChart($"{file.Folder}/{file.Difficulty}.orrik", B2Writer.SaveToMemory(ChartBuilder.Build(file.Chart, file.Score)));
            }
            catch (InvalidDataException error)
            {
                throw new InvalidDataException($"{file.Folder}/{file.Difficulty}: {error.Message}", error);
            }
            output.AddPage($"charts/{file.Name}.png", ChartPicture.Draw(file.Chart, Arranger.Arrange(file.Score)));
        }
    }
}
