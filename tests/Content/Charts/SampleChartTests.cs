using Velmora.Content;
using Velmora.Content.Charts;
using Velmora.Content.Songs;
using Velmora.Data;
using Velmora.Data.Charts;

namespace Velmora.Tests;

public class SampleChartTests
{
    static readonly List<ChartFile> charts = [.. new ChartFolder(Repository.Content).ReadAll()];

    /// <summary>The number of the sentence that says that the song plays itself.</summary>
    const int WatchOnly = 1;

    /// <summary>The number of the card that explains a kind of note, and the gestures that demonstrate it.</summary>
    static readonly Dictionary<ChartNoteKind, (int Lesson, string[] Gestures)> explanations = new()
    {
        [ChartNoteKind.Tap] = (2, ["tap"]),
        [ChartNoteKind.Hold] = (3, ["hold"]),
        [ChartNoteKind.Slide] = (4, ["slide", "step", "stepback"]),
        [ChartNoteKind.SwingLeft] = (5, ["swingleft"]),
        [ChartNoteKind.SwingRight] = (5, ["swingright"]),
        [ChartNoteKind.FlickLeft] = (6, ["left"]),
        [ChartNoteKind.FlickRight] = (6, ["right"]),
        [ChartNoteKind.FlickUp] = (6, []),
        [ChartNoteKind.Vibrato] = (7, ["shake"]),
    };

    public static TheoryData<string> Songs =>
        [.. new ChartTables(Repository.Content).Difficulties.Select(static song => song.Key)];

    [Fact]
    public void Tables_contain_every_chart_with_its_level_and_number_of_notes()
    {
        // The chart for practicing belongs to no song that players can select.
        var tables = new ChartTables(Repository.Content);
        Assert.Equal(
            tables
                .Difficulties.SelectMany(static song => song.Select(difficulty => $"{song.Key}_{difficulty}"))
                .Order(),
            charts.Select(static chart => chart.Name).Where(static name => name != "practice_normal").Order()
        );
        Assert.True(
            tables.AreUpToDate(charts),
            "The song tables are outdated. Run the content tool with --charts to update them."
        );
    }

    [Fact]
    public void Levels_rise_with_the_difficulty_and_leave_no_large_gap()
    {
        var levels = Sheet
            .Read(Repository.File("content/tables/Song/vl2_bt_song_pattern.csv"))
            .Rows.Where(static chart => chart["difficulty"] != "NORMAL1")
            .GroupBy(static chart => chart["song_id"], static chart => int.Parse(chart["level"]))
            .ToList();
        // The table lists the charts of a song from easy to hard.
        Faults.AssertNone(
            levels
                .Where(static song => song.Zip(song.Skip(1)).Any(static pair => pair.First >= pair.Second))
                .Select(static song => $"The levels of song {song.Key} don't rise: {string.Join(", ", song)}.")
        );
        var missingLevels = Enumerable.Range(1, 20).Except(levels.SelectMany(static song => song));
        Assert.InRange(missingLevels.Count(), 0, 2);
    }

    /// <summary>
    /// The goals are written by hand, so they become too low or too high when the number of notes in a chart changes.
    /// </summary>
    [Fact]
    public void Adventure_stages_ask_for_the_scores_of_the_grades_C_A_and_S()
    {
        var charts = Sheet
            .Read(Repository.File("content/tables/Song/vl2_bt_song_pattern.csv"))
            .Rows.ToDictionary(static chart => (chart["song_id"], chart["difficulty"]));
        Faults.AssertNone(
            from stage in Sheet.Read(Repository.File("content/tables/Adventure/vl2_bt_adventure_stage.csv")).Rows
            where stage["handicap"] != "perfectplus" // Only the best hits score there, so its goals are lower.
            let chart = charts[(stage["song_id"], stage["difficulty"])]
            let goals = $"{stage["star_1"]},{stage["star_2"]},{stage["star_3"]}"
            let grades = $"{chart["judgment_c"]},{chart["judgment_a"]},{chart["judgment_s"]}"
            where goals != grades
            select $"Stage {stage["stage_id"]} has the goals {goals}. Change them to {grades}."
        );
    }

    /// <summary>
    /// When a new kind of note first comes in a song of the story, a card explains it, and a hand demonstrates it on
    /// its lane. Players who have to hit notes meanwhile need more time to read.
    /// </summary>
    /// <param name="lastKnownLesson">Number of the last card that the song doesn't have to repeat.</param>
    [Theory]
    [InlineData("1", 1, 2)]
    [InlineData("2", 1, 3)]
    [InlineData("3", 2, 2)]
    [InlineData("5", 2, 2)]
    [InlineData("31", 3, 4)]
    public void Songs_of_the_story_explain_new_kinds_of_notes(string quest, int lastKnownLesson, double minSeconds)
    {
        var (chart, score) = GetStoryChart(quest);
        var firstNotes = chart
            .Notes.Where(note => explanations[note.Kind].Lesson > lastKnownLesson)
            .DistinctBy(static note => explanations[note.Kind].Lesson);
        Faults.AssertNone(
            from note in firstNotes
            where !IsExplained(note) || !IsDemonstrated(note)
            select $"{ChartText.FormatPosition(note.Step)} has the first {note.Kind} of the song. "
                + $"Add 'lesson={explanations[note.Kind].Lesson}' for {minSeconds} seconds, and a hand on its key."
        );

        bool IsExplained(ChartNote note)
        {
            var lessons = chart.Cues.Where(static cue => cue.IsLesson).ToList();
            int current = lessons.FindLastIndex(cue => cue.Step <= note.Step);
            double minSteps = minSeconds * score.Tempo / 60 * Chart.BeatSteps;
            return current >= 0
                && lessons[current].Value == explanations[note.Kind].Lesson
                && lessons[current + 1].Step - lessons[current].Step >= minSteps;
        }

        bool IsDemonstrated(ChartNote note)
        {
            string hand = Cue.Guide + Chart.Keys[note.Segments[0].Key];
            var gesture = chart.Cues.LastOrDefault(cue => cue.Name == hand && cue.Step <= note.Step);
            return gesture.Name == hand && explanations[note.Kind].Gestures.Contains(ChartText.Gestures[gesture.Value]);
        }
    }

    /// <summary>
    /// The other songs of the first episode play themselves. Players who don't know that press keys in vain, and nobody
    /// wants to watch for long.
    /// </summary>
    [Theory]
    [InlineData("1")]
    [InlineData("3")]
    [InlineData("5")]
    public void Demonstrations_say_that_players_watch_and_end_when_each_kind_of_note_was_repeated(string quest)
    {
        var (chart, score) = GetStoryChart(quest);
        Assert.Equal((0, WatchOnly), (chart.Cues.First(static cue => cue.IsLesson).Step, GetLessons(chart)[0]));
        var kinds = chart
            .Notes.Where(static note => note.Kind != ChartNoteKind.Tap)
            .CountBy(static note => explanations[note.Kind].Lesson);
        Assert.All(kinds, static kind => Assert.InRange(kind.Value, 2, int.MaxValue));
        Assert.InRange(chart.Bars!.Value * Chart.BarSteps / Chart.BeatSteps * 60 / score.Tempo, 15, 30);
    }

    [Fact]
    public void The_first_own_song_does_not_say_that_players_only_watch() =>
        Assert.DoesNotContain(WatchOnly, GetLessons(GetStoryChart("2").Chart));

    [Theory]
    [MemberData(nameof(Songs))]
    public void Sample_charts_have_no_faults(string name) =>
        Faults.AssertNone(ChartReview.FindFaults(charts.Where(chart => chart.Folder == name)));

    [Fact]
    public void One_chart_contains_every_kind_of_note_and_effect()
    {
        var file = charts.Find(static candidate => candidate.Name == "oblivion_expert")!;
        var chart = ChartBuilder.Build(file.Chart, file.Score);
        // The tracks of the lanes, of the dance moves and of the effects on notes.
        Assert.Equal([0, 1, 2, 9, 10, 20, 30, 40, 50, 60, 70], GetAttributes(0, 15));
        Assert.Equal(Enumerable.Range(101, 8), GetAttributes(17, 20));
        Assert.Equal(Enumerable.Range(0, (int)EffectorType.Max), GetAttributes(31, 31));

        IEnumerable<int> GetAttributes(int first, int last) =>
            chart
                .Tracks.Where(track => track.Key >= first && track.Key <= last)
                .SelectMany(static track => track.Value.Events)
                .Select(static note => (int)note.Data.Attr)
                .Distinct()
                .Order();
    }

    [Fact]
    public void Drafts_are_reproducible_and_playable()
    {
        var score = new ChartFolder(Repository.Content).GetScore("tide_of_gold");
        var song = Arranger.Arrange(score);
        var drafts = Enumerable
            .Range(0, 2)
            .Select(_ => ChartDrafter.Draft("tide_of_gold", song, DifficultyRules.All[2]))
            .ToList();
        Assert.Equal(
            ChartText.Write(drafts[0], ChartDrafter.GetHeadings(song)),
            ChartText.Write(drafts[1], ChartDrafter.GetHeadings(song))
        );
        Assert.NotEmpty(B2Writer.SaveToMemory(ChartBuilder.Build(drafts[0], score)));
    }

    static List<int> GetLessons(Chart chart) =>
        [.. chart.Cues.Where(static cue => cue.IsLesson).Select(static cue => cue.Value)];

    /// <summary>Returns the chart that a quest of the story plays, and the score of its song.</summary>
    static (Chart Chart, Score Score) GetStoryChart(string quest)
    {
        string patternId = Find("MainQuest/vl2_bt_main_quest", "main_quest_id", quest)["song_pattern_id"];
        var pattern = Find("Song/vl2_bt_song_pattern", "song_pattern_id", patternId);
        string song = Find("Song/vl2_bt_song_cn", "song_id", pattern["song_id"])["file_name"];
        string difficulty = pattern["difficulty"].ToLowerInvariant();
        var file = charts.Find(chart => chart.Folder == song && chart.Difficulty == difficulty)!;
        return (file.Chart, file.Score);

        static Sheet.Row Find(string table, string column, string id) =>
            Sheet.Read(Repository.File($"content/tables/{table}.csv")).Rows.First(row => row[column] == id);
    }
}
