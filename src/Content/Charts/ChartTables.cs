using System.Globalization;

namespace Velmora.Content.Charts;

/// <summary>
/// Updates the columns of the song tables that are calculated from the charts: the numbers of notes, the levels, and
/// the scores that are needed for each grade.
/// </summary>
/// <param name="source">Root folder of the editable content.</param>
sealed class ChartTables(string source)
{
    public const string FolderName = "tables/Song";
    const string SongsFile = "vl2_bt_song_cn.csv";

    /// <summary>
    /// The charts of all songs. The columns are the ID of the chart, the ID of the song, the difficulty, its level, and
    /// the score for each grade.
    /// </summary>
    const string PatternsFile = "vl2_bt_song_pattern.csv";
    const string CountsFile = "song_note_count.csv";
    const string CountsHeader = "pattern,tap,flick,long,slide,bpm";

    /// <summary>The difficulty of the charts of the story. Most of them are demonstrations.</summary>
    const string Demonstration = "normal1";

    /// <summary>
    /// Scores for the grades C, B, A, S and SS, as fractions of the score of a perfect play with a star of the
    /// strength that is usual for the difficulty.
    /// </summary>
    static readonly double[] gradeFractions = [0.15, 0.4, 0.6, 0.85, 1];

    /// <summary>Returns how much a note scores with a star of the strength that is usual for the difficulty.</summary>
    static int GetScorePerNote(string difficulty) =>
        difficulty switch
        {
            "easy" or Demonstration => 1000,
            "normal" => 1300,
            "hard" => 1600,
            "expert" => 1850,
            _ => 2000,
        };

    /// <summary>
    /// Returns the name of a chart in the table of note counts. The game looks up a demonstration by the name of its
    /// song alone.
    /// </summary>
    static string GetCountsName(ChartFile chart) => chart.Difficulty == Demonstration ? chart.Folder : chart.Name;

    /// <summary>The difficulties of each song in lower case, by the song's file name.</summary>
    public ILookup<string, string> Difficulties
    {
        get
        {
            var songs = ReadSongNames();
            return ReadRows(PatternsFile)
                .Skip(1)
                .ToLookup(
                    row =>
                        songs.GetValueOrDefault(row[1])
                        ?? throw new InvalidDataException(
                            $"{PatternsFile} has charts of song {row[1]}, which isn't in {SongsFile}."
                        ),
                    static row => row[2].ToLowerInvariant()
                );
        }
    }

    /// <summary>Rewrites the tables so that they match the charts.</summary>
    public void Update(IEnumerable<ChartFile> charts)
    {
        foreach (var (name, text) in CreateTables(charts))
            File.WriteAllText(GetPath(name), text);
    }

    /// <summary>Whether the tables match the charts, so that <see cref="Update"/> would change nothing.</summary>
    public bool AreUpToDate(IEnumerable<ChartFile> charts) =>
        CreateTables(charts).All(table => File.ReadAllText(GetPath(table.Name)) == table.Text);

    /// <summary>Returns the names and the up-to-date contents of the tables.</summary>
    IEnumerable<(string Name, string Text)> CreateTables(IEnumerable<ChartFile> charts)
    {
        var songs = ReadSongNames();
        var counts = charts
            .Where(chart => songs.ContainsValue(chart.Folder))
            .ToDictionary(
                static chart => chart.Name,
                static chart =>
                    (
                        CountsName: GetCountsName(chart),
                        chart.Score.Tempo,
                        Level: ChartStrain.GetLevel(chart),
                        Count: NoteCounts.FromChart(ChartBuilder.Build(chart.Chart, chart.Score))
                    )
            );
        var countRows = counts
            .Values.OrderBy(static chart => chart.CountsName, StringComparer.Ordinal)
            .Select(static chart => FormatCounts(chart.CountsName, chart.Count, chart.Tempo));
        yield return (CountsFile, JoinLines([CountsHeader, .. countRows]));
        yield return (PatternsFile, JoinLines(ReadRows(PatternsFile).Select(UpdatePatternRow)));

        string UpdatePatternRow(string[] row, int index)
        {
            string difficulty = row[2].ToLowerInvariant();
            // Keep the first row, which has the names of the columns, and songs without charts.
            if (index == 0 || !counts.TryGetValue($"{songs[row[1]]}_{difficulty}", out var chart))
                return string.Join(',', row);
            var scores = gradeFractions.Select(grade =>
                FormatRoundedDown(grade * chart.Count.Combo * GetScorePerNote(difficulty))
            );
            return string.Join(',', [.. row[..3], chart.Level.ToString(CultureInfo.InvariantCulture), .. scores]);
        }
    }

    static string FormatCounts(string name, NoteCounts count, double tempo) =>
        string.Create(
            CultureInfo.InvariantCulture,
            $"{name},{count.Taps},{count.Flicks},{count.LongNotes},{count.Slides},{tempo}"
        );

    /// <summary>Returns the file names of all songs by their IDs.</summary>
    Dictionary<string, string> ReadSongNames() =>
        Sheet.Read(GetPath(SongsFile)).Rows.ToDictionary(static row => row["song_id"], static row => row["file_name"]);

    List<string[]> ReadRows(string table) =>
        [.. File.ReadLines(GetPath(table)).Where(static line => line != "").Select(static line => line.Split(','))];

    string GetPath(string table) => Path.Combine(source, FolderName, table);

    /// <summary>Rounds down to thousands. If it rounded up, a perfect play could miss the highest grade.</summary>
    static string FormatRoundedDown(double score) =>
        (Math.Floor(score / 1000) * 1000).ToString(CultureInfo.InvariantCulture);

    static string JoinLines(IEnumerable<string> lines) => string.Concat(lines.Select(static line => line + "\n"));
}
