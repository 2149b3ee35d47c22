using System.Globalization;

namespace Velmora.Content.Charts;

/// <summary>
/// Writes into the tables what only the charts know: how many notes they have, and what scores earn their grades.
/// </summary>
sealed class ChartTables(string source)
{
    public const string FolderName = "tables/Song";
    const string Songs = "vl2_bt_song_cn.csv";
    const string Patterns = "vl2_bt_song_pattern.csv";
    const string Counts = "song_note_count.csv";
    const string CountsHead = "pattern,tap,flick,long,slide,bpm";

    /// <summary>
    /// The grades C, B, A, S and SS as parts of what a flawless play earns with a star that fits the difficulty.
    /// </summary>
    static readonly double[] grades = [0.15, 0.4, 0.6, 0.85, 1];

    static int StarValue(string difficulty) =>
        difficulty switch
        {
            "easy" => 1000,
            "normal" => 1400,
            "hard" => 2000,
            "expert" => 2600,
            _ => 2800,
        };

    /// <summary>The difficulties that the tables offer, by song.</summary>
    public ILookup<string, string> Offered
    {
        get
        {
            var songs = SongNames();
            return Rows(Patterns)
                .Skip(1)
                .ToLookup(
                    row =>
                        songs.GetValueOrDefault(row[1])
                        ?? throw new InvalidDataException(
                            $"{Patterns} has charts of song {row[1]}, which isn't in {Songs}."
                        ),
                    static row => row[2].ToLowerInvariant()
                );
        }
    }

    public void Update(IEnumerable<ChartFile> charts)
    {
        foreach (var (name, text) in Texts(charts))
            File.WriteAllText(PathOf(name), text);
    }

    /// <summary>Whether the tables say what they should.</summary>
    public bool AreTrue(IEnumerable<ChartFile> charts) =>
        Texts(charts).All(table => File.ReadAllText(PathOf(table.Name)) == table.Text);

    IEnumerable<(string Name, string Text)> Texts(IEnumerable<ChartFile> charts)
    {
        var songs = SongNames();
        var counts = charts
            .Where(chart => songs.ContainsValue(chart.Folder))
            .ToDictionary(
                static chart => chart.Name,
                static chart => (chart.Score.Tempo, Count: ChartCount.Of(ChartBuilder.Build(chart.Chart, chart.Score)))
            );
        yield return (
            Counts,
            Lines([
                CountsHead,
                .. counts
                    .OrderBy(static entry => entry.Key, StringComparer.Ordinal)
                    .Select(static entry =>
                        string.Create(
                            CultureInfo.InvariantCulture,
                            $"{entry.Key},{entry.Value.Count.Taps},{entry.Value.Count.Flicks},{entry.Value.Count.Longs},{entry.Value.Count.Slides},{entry.Value.Tempo}"
                        )
                    ),
            ])
        );
        yield return (
            Patterns,
            Lines(
                Rows(Patterns)
                    .Select(
                        (row, i) =>
                        {
                            string difficulty = row[2].ToLowerInvariant();
                            return i == 0 || !counts.TryGetValue($"{songs[row[1]]}_{difficulty}", out var chart)
                                ? string.Join(',', row)
                                : string.Join(
                                    ',',
                                    [
                                        .. row[..4],
                                        .. grades.Select(grade =>
                                            Rounded(grade * chart.Count.Combo * StarValue(difficulty))
                                        ),
                                    ]
                                );
                        }
                    )
            )
        );
    }

    /// <summary>The names of their files, by number.</summary>
    Dictionary<string, string> SongNames() =>
        Sheet.Read(PathOf(Songs)).Rows.ToDictionary(static row => row["song_id"], static row => row["file_name"]);

    List<string[]> Rows(string table) =>
        [.. File.ReadLines(PathOf(table)).Where(static line => line != "").Select(static line => line.Split(','))];

    string PathOf(string table) => Path.Combine(source, FolderName, table);

    /// <summary>Down, or a flawless play would miss the highest grade.</summary>
    static string Rounded(double score) => (Math.Floor(score / 1000) * 1000).ToString(CultureInfo.InvariantCulture);

    static string Lines(IEnumerable<string> lines) => string.Concat(lines.Select(static line => line + "\n"));
}
