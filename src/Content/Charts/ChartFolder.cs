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
    public const string FolderName = "charts";
    public const string SongsFolderName = "songs";
    const string Extension = ".txt";

    readonly Dictionary<string, Score> scores = [];

    public IEnumerable<ChartFile> All()
    {
        foreach (
            var path in Directory
                .GetFiles(Path.Combine(source, FolderName), "*" + Extension, SearchOption.AllDirectories)
                .Order(StringComparer.Ordinal)
        )
        {
            var chart = ChartText.Read(path);
            yield return new(
                Path.GetFileName(Path.GetDirectoryName(path)!),
                Path.GetFileNameWithoutExtension(path),
                chart,
                GetScore(chart.Song)
            );
        }
    }

    public Score GetScore(string song)
    {
        if (!scores.TryGetValue(song, out var score))
            scores[song] = score = Score.Read(Path.Combine(source, SongsFolderName, song + Extension));
        return score;
    }

    /// <summary>Writes a first form of each chart that a song should have and hasn't.</summary>
    public void DraftMissing(string song, IEnumerable<string> difficulties)
    {
        var arrangedSong = Arranger.Arrange(GetScore(song));
        foreach (var rules in DifficultyRules.All.Where(rules => difficulties.Contains(rules.Name)))
        {
            var path = Path.Combine(source, FolderName, song, rules.Name + Extension);
            if (File.Exists(path))
                continue;
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(
                path,
                ChartText.Write(ChartDrafter.Draft(song, arrangedSong, rules), ChartDrafter.GetHeadings(arrangedSong))
            );
        }
    }
}
