using Velmora.Content.Songs;

namespace Velmora.Content.Charts;

/// <summary>A chart as people edit it, with the song that it is played to.</summary>
/// <param name="Folder">The name by which players choose it; mostly that of the song.</param>
sealed record ChartFile(string Folder, string Difficulty, Chart Chart, Score Score)
{
    public string Name => $"{Folder}_{Difficulty}";
}

/// <summary>The charts below the folder that people edit: charts/oblivion/easy.txt.</summary>
sealed class ChartFolder(string source)
{
    public const string Name = "charts";
    public const string SongsName = "songs";
    const string Extension = ".txt";

    readonly Dictionary<string, Score> scores = [];

    public IEnumerable<ChartFile> All()
    {
        foreach (
            var path in Directory
                .GetFiles(Path.Combine(source, Name), "*" + Extension, SearchOption.AllDirectories)
                .Order(StringComparer.Ordinal)
        )
        {
            var chart = ChartText.Read(path);
            yield return new(
                Path.GetFileName(Path.GetDirectoryName(path)!),
                Path.GetFileNameWithoutExtension(path),
                chart,
                ScoreOf(chart.Song)
            );
        }
    }

    public Score ScoreOf(string song)
    {
        if (!scores.TryGetValue(song, out var score))
            scores[song] = score = Score.Read(Path.Combine(source, SongsName, song + Extension));
        return score;
    }

    /// <summary>Writes a first form of each chart that a song should have and hasn't.</summary>
    public void DraftMissing(string song, IEnumerable<string> difficulties)
    {
        var notes = Arranger.Arrange(ScoreOf(song));
        foreach (var rules in DraftRules.All.Where(rules => difficulties.Contains(rules.Name)))
        {
            var path = Path.Combine(source, Name, song, rules.Name + Extension);
            if (File.Exists(path))
                continue;
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, ChartText.Write(Drafter.Draft(song, notes, rules), Drafter.Headings(notes)));
        }
    }
}
