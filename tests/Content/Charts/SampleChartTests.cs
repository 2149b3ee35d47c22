using Velmora.Content.Charts;
using Velmora.Content.Songs;
using Velmora.Data;
using Velmora.Data.Charts;

namespace Velmora.Tests;

public class SampleChartTests
{
    static readonly List<ChartFile> charts = [.. new ChartFolder(Repository.Content).All()];

    public static TheoryData<string> Songs =>
        [.. new ChartTables(Repository.Content).Offered.Select(static song => song.Key)];

    [Fact]
    public void The_tables_offer_and_count_the_charts_that_there_are()
    {
        var tables = new ChartTables(Repository.Content);
        Assert.Equal(
            tables.Offered.SelectMany(static song => song.Select(difficulty => $"{song.Key}_{difficulty}")).Order(),
            charts.Select(static chart => chart.Name).Where(static name => name != "practice_normal").Order()
        );
        Assert.True(tables.AreTrue(charts), "Notes have changed: let the tool count them with --charts.");
    }

    [Theory]
    [MemberData(nameof(Songs))]
    public void Charts_follow_their_song_and_grow_harder(string name) =>
        Faults.None(ChartReview.Faults(charts.Where(chart => chart.Folder == name)));

    [Fact]
    public void One_chart_shows_all_that_charts_can_do()
    {
        var file = charts.Find(static chart => chart.Name == "oblivion_expert")!;
        var chart = ChartBuilder.Build(file.Chart, file.Score);
        Assert.Equal([0, 1, 2, 9, 10, 20, 30, 40, 50, 60, 70], Attributes(0, 15));
        Assert.Equal(Enumerable.Range(101, 8), Attributes(17, 20));
        Assert.Equal(Enumerable.Range(0, (int)EffectorType.Max), Attributes(31, 31));

        IEnumerable<int> Attributes(int first, int last) =>
            chart
                .Tracks.Where(track => track.Key >= first && track.Key <= last)
                .SelectMany(static track => track.Value.Events)
                .Select(static note => (int)note.Data.Attr)
                .Distinct()
                .Order();
    }

    [Fact]
    public void A_draft_is_the_same_each_time_and_can_be_played()
    {
        var score = new ChartFolder(Repository.Content).ScoreOf("tide_of_gold");
        var song = Arranger.Arrange(score);
        var drafts = Enumerable
            .Range(0, 2)
            .Select(_ => Drafter.Draft("tide_of_gold", song, DraftRules.All[2]))
            .ToList();
        Assert.Equal(
            ChartText.Write(drafts[0], Drafter.Headings(song)),
            ChartText.Write(drafts[1], Drafter.Headings(song))
        );
        Assert.NotEmpty(B2Writer.SaveToMemory(ChartBuilder.Build(drafts[0], score)));
    }
}
