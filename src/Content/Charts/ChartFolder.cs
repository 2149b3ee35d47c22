using Orrik.Foundation;
using Velmora.Content.Songs;

namespace Velmora.Content.Charts;

/// <summary>A chart that was read from its text file, with the score of its song.</summary>
/// <param name="Folder">Name of the folder, which is the file name of the song in the game's tables.</param>
/// <param name="Difficulty">Name of the difficulty in lower case, such as "easy".</param>
sealed record ChartFile(string Folder, string Difficulty, Chart Chart, Score Score)
{
    public string Name => $"{Folder}_{Difficulty}";
}

/// <summary>Reads and creates the text files of charts, such as charts/oblivion/easy.txt.</summary>
/// <param name="source">Root folder of the editable content.</param>
sealed class ChartFolder(string source)
{
    public const string FolderName = "charts";
    public const string SongsFolderName = "songs";
    const string Extension = ".txt";

    readonly Dictionary<string, Score> scores = [];

    /// <summary>Reads all charts, sorted by path.</summary>
    public IEnumerable<ChartFile> ReadAll()
    {
        var paths = Directory
            .GetFiles(Path.Combine(source, FolderName), "*" + Extension, SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal);
        foreach (var path in paths)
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

    /// <summary>Returns the score of a song. Each file is read only once.</summary>
    public Score GetScore(string song) =>
        scores.GetOrAdd(song, _ => Score.Read(Path.Combine(source, SongsFolderName, song + Extension)));

    /// <summary>Creates a draft for each of the given difficulties that has no chart yet.</summary>
    public void DraftMissing(string song, IEnumerable<string> difficulties)
    {
        var arrangedSong = Arranger.Arrange(GetScore(song));
        foreach (var rules in DifficultyRules.All.Where(rules => difficulties.Contains(rules.Name)))
        {
            var path = Path.Combine(source, FolderName, song, rules.Name + Extension);
            if (File.Exists(path))
                continue;
            var draft = ChartDrafter.Draft(song, arrangedSong, rules);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, ChartText.Write(draft, ChartDrafter.GetHeadings(arrangedSong)));
        }
    }
}
