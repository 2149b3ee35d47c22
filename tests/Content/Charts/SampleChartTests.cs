using Velmora.Content.Charts;
using Velmora.Content.Songs;
using Velmora.Data;
using Velmora.Data.Charts;

namespace Velmora.Tests;

public class SampleChartTests
{
    static readonly List<ChartFile> charts = [.. new ChartFolder(Repository.Content).All()];

    public static TheoryData<string> Songs => [.. new ChartTables(Repository.Content).Offered.Select(static song => song.Key)];

    [Fact]
    public void The_tables_offer_and_count_the_charts_that_there_are()
    {
        var tables = new ChartTables(Repository.Content);
        Assert.Equal(tables.Offered.SelectMany(static song => song.Select(difficulty => $"{song.Key}_{difficulty}")).Order(), charts.Select(static chart => chart.Name).Where(static name => name != "practice_normal").Order());
        Assert.True(tables.AreTrue(charts), "Notes have changed: let the tool count them with --charts.");
    }

    [Theory]
    [MemberData(nameof(Songs))]
    public void Charts_follow_their_song_and_grow_harder(string name)
    {
        var own = charts.Where(chart => chart.Folder == name).ToDictionary(static chart => chart.Difficulty);
        var song = Arranger.Arrange(own["easy"].Score);
        var heard = song.Notes.Select(static note => note.Bar * Chart.BarSteps + (int)Math.Round(note.Tick / (double)Chart.StepTicks)).ToHashSet();
        var tune = song.Notes.Where(static note => note.Part.Role is PartRole.Melody or PartRole.Answer).Select(static note => note.Bar * Chart.BarSteps + (int)Math.Round(note.Tick / (double)Chart.StepTicks)).ToHashSet();

        double before = 0;
        foreach (var (difficulty, from, to, tuneShare) in new[] { ("easy", 1.0, 1.5, 0.6), ("normal", 2, 2.5, 0.6), ("hard", 2.9, 4, 0.5), ("expert", 4, 6.5, 0.3), ("sc", 5.5, 8, 0.3) })
        {
            if (!own.TryGetValue(difficulty, out var file)) continue;
            var steps = file.Chart.Strokes.Select(static stroke => stroke.Step).Distinct().ToList();
            Assert.All(steps, step => Assert.True(heard.Contains(step), $"{file.Name}: nothing sounds at {ChartText.PlaceOf(step)}."));
            double rate = Drafter.NotesASecond(file.Chart, song), onTune = steps.Count(tune.Contains) / (double)steps.Count;
            Assert.InRange(rate, Math.Max(before, from), to);
            Assert.True(onTune >= tuneShare, $"{file.Name}: only {onTune:P0} of it is the tune.");
            before = rate;

            // A breath before the chorus, and hands that take turns.
            foreach (var chorus in song.Sections.Where(static section => section.Name is "chorus" or "last"))
                Assert.DoesNotContain(steps, step => step >= (chorus.Bar * 4 - 1) * Chart.BeatSteps && step < chorus.Bar * Chart.BarSteps);
            Assert.True(WithTheTune(file.Chart, song) >= 0.8, $"{file.Name}: its lanes don't go the way of the tune.");
            Assert.True(QuickRepeats(file.Chart, song) <= 2, $"{file.Name}: one hand plays what two could.");
        }
    }

    /// <summary>How many steps of a hand to another lane go to the right when the tune rises, and to the left when it falls.</summary>
    static double WithTheTune(Chart chart, Song song)
    {
        var heights = new Listener(song).Listen().Where(static pulse => pulse.Steps > 0).ToDictionary(static pulse => pulse.Step, static pulse => pulse.Height);
        var ways = chart.Strokes.GroupBy(static stroke => stroke.Step).Where(moment => moment.Count() == 1 && heights.ContainsKey(moment.Key)).Select(static moment => moment.First())
            .GroupBy(static stroke => stroke.IsLeft).SelectMany(static hand => hand.Zip(hand.Skip(1)))
            .Where(static pair => pair.Second.Step - pair.First.Step <= Chart.BarSteps)
            .Select(pair => Math.Sign(heights[pair.Second.Step] - heights[pair.First.Step]) * Math.Sign(pair.Second.Pieces[0].Key - pair.First.Pieces[0].Key)).Where(static way => way != 0).ToList();
        return ways.Count == 0 ? 1 : ways.Count(static way => way > 0) / (double)ways.Count;
    }

    /// <summary>How often a hand plays two notes within a fifth of a second, while the other one is free.</summary>
    static int QuickRepeats(Chart chart, Song song)
    {
        int count = 0, heldUntil = 0;
        Stroke? before = null;
        foreach (var moment in chart.Strokes.GroupBy(static stroke => stroke.Step))
        {
            var alone = moment.Count() == 1 ? moment.First() : null;
            if (alone != null && before != null && alone.IsLeft == before.IsLeft && alone.Step > heldUntil && song.SecondsAt(0, (alone.Step - before.Step) * Chart.StepTicks) < 0.21) count++;
            heldUntil = Math.Max(heldUntil, moment.Max(static stroke => stroke.End));
            before = alone;
        }
        return count;
    }

    [Theory]
    [InlineData("easy", 2, "Tap Hold")]
    [InlineData("normal", 4, "Tap Hold Slide Flick")]
    [InlineData("hard", 2, "Tap Hold Vibrato Slide Flick Swing")]
    [InlineData("expert", 2, "Tap Hold Vibrato Slide Flick Swing")]
    public void A_difficulty_brings_its_kinds_of_notes(string difficulty, int lines, string kinds)
    {
        foreach (var chart in charts.Where(chart => chart.Difficulty == difficulty && chart.Folder != "practice"))
        {
            Assert.Equal(lines, chart.Chart.Lines);
            Assert.Equal(kinds, string.Join(' ', chart.Chart.Strokes.Select(static stroke => stroke.Kind).Order().Select(static kind => kind.ToString().Replace("Left", "").Replace("Up", "").Replace("Right", "")).Distinct()));
        }
    }

    [Fact]
    public void One_chart_shows_all_that_charts_can_do()
    {
        var file = charts.Find(static chart => chart.Name == "oblivion_expert")!;
        var chart = ChartBuilder.Build(file.Chart, file.Score);
        Assert.Equal([0, 1, 2, 9, 10, 20, 30, 40, 50, 60, 70], Attributes(0, 15));
        Assert.Equal(Enumerable.Range(101, 8), Attributes(17, 20));
        Assert.Equal(Enumerable.Range(0, (int)EffectorType.Max), Attributes(31, 31));

        IEnumerable<int> Attributes(int first, int last) =>
            chart.Tracks.Where(track => track.Key >= first && track.Key <= last).SelectMany(static track => track.Value.Events).Select(static note => (int)note.Data.Attr).Distinct().Order();
    }

    [Fact]
    public void A_draft_is_the_same_each_time_and_can_be_played()
    {
        var score = new ChartFolder(Repository.Content).ScoreOf("tide_of_gold");
        var song = Arranger.Arrange(score);
        var drafts = Enumerable.Range(0, 2).Select(_ => Drafter.Draft("tide_of_gold", song, DraftRules.All[2])).ToList();
        Assert.Equal(ChartText.Write(drafts[0], Drafter.Headings(song)), ChartText.Write(drafts[1], Drafter.Headings(song)));
        Assert.NotEmpty(B2Writer.SaveToMemory(ChartBuilder.Build(drafts[0], score)));
    }
}
