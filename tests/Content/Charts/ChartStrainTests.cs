using Velmora.Content.Charts;

namespace Velmora.Tests;

public class ChartStrainTests
{
    /// <summary>
    /// The skill that a simulated player needs to clear the charts of the game in 8 of 10 plays. The numbers only have
    /// to be in the right order. Remove the number of a chart that you have rewritten.
    /// </summary>
    // csharpier-ignore
    static readonly Dictionary<string, double> neededSkill = new()
    {
        ["glass_weather_easy"] = 2.6, ["glass_weather_normal"] = 3.3,
        ["glass_weather_hard"] = 5.7, ["glass_weather_expert"] = 10.4,
        ["higher_than_night_easy"] = 2.3, ["higher_than_night_normal"] = 4.4,
        ["higher_than_night_hard"] = 7.4, ["higher_than_night_expert"] = 8.3,
        ["higher_than_night_sc"] = 9.3,
        ["oblivion_easy"] = 2.1, ["oblivion_normal"] = 4.2,
        ["oblivion_hard"] = 5.4, ["oblivion_expert"] = 7.3,
        ["petal_parade_easy"] = 2.1, ["petal_parade_normal"] = 4.0,
        ["petal_parade_hard"] = 6.5, ["petal_parade_expert"] = 8.9,
        ["rooftop_signal_easy"] = 2.8, ["rooftop_signal_normal"] = 3.7,
        ["rooftop_signal_hard"] = 7.0, ["rooftop_signal_expert"] = 9.9,
        ["saturn_sugar_easy"] = 2.3, ["saturn_sugar_normal"] = 4.9,
        ["saturn_sugar_hard"] = 7.0, ["saturn_sugar_expert"] = 7.9,
        ["thunder_sneakers_easy"] = 3.1, ["thunder_sneakers_normal"] = 4.0,
        ["thunder_sneakers_hard"] = 7.4, ["thunder_sneakers_expert"] = 7.9,
        ["tide_of_gold_easy"] = 2.3, ["tide_of_gold_normal"] = 4.0,
        ["tide_of_gold_hard"] = 6.1, ["tide_of_gold_expert"] = 7.3,
        ["turn_me_over_easy"] = 2.2, ["turn_me_over_normal"] = 4.6,
        ["turn_me_over_hard"] = 6.3, ["turn_me_over_expert"] = 7.7,
    };

    /// <summary>Each row has two charts of eight eighth notes. The second one is harder.</summary>
    [Theory]
    [InlineData("more notes", "D . K . D . K .", "D . K . D K D K")]
    [InlineData("both hands", "D . K . D . K .", "DK . DK . DK . DK .")]
    [InlineData("other keys", "F J F J F J F J", "F J D K S L D K")]
    [InlineData("all notes in one half", "D . K . D . K .", "D K D K . . . .")]
    public void Harder_charts_have_more_strain(string reason, string easier, string harder) =>
        Assert.True(Estimate(easier) < Estimate(harder), reason);

    [Fact]
    public void Levels_follow_the_skill_that_charts_need()
    {
        var charts = new ChartFolder(Repository.Content)
            .ReadAll()
            .Where(static chart => neededSkill.ContainsKey(chart.Name))
            .ToList();
        double correlation = GetRankCorrelation(
            [.. charts.Select(static chart => (double)ChartStrain.GetLevel(chart))],
            [.. charts.Select(static chart => neededSkill[chart.Name])]
        );
        Assert.InRange(correlation, 0.95, 1);
    }

    static double Estimate(string eighths)
    {
        var notes = eighths
            .Split(' ')
            .SelectMany(
                static (keys, index) =>
                    keys.Where(static key => key != '.')
                        .Select(key => new ChartNote(index * 2, ChartNoteKind.Tap, Chart.Keys.IndexOf(key)))
            );
        var score = new ChartFolder(Repository.Content).GetScore("oblivion");
        return ChartStrain.Estimate(new("oblivion", "hard", new("oblivion", 6, null, [.. notes], []), score));
    }

    /// <summary>
    /// Returns Spearman's correlation: 1 if both lists have the same order, and 0 if they are unrelated.
    /// </summary>
    static double GetRankCorrelation(List<double> first, List<double> second)
    {
        var firstRanks = GetRanks(first);
        var secondRanks = GetRanks(second);
        double mean = firstRanks.Average();
        double covariance = firstRanks.Zip(secondRanks, (x, y) => (x - mean) * (y - mean)).Sum();
        return covariance / Math.Sqrt(GetSquares(firstRanks) * GetSquares(secondRanks));

        double GetSquares(List<double> ranks) => ranks.Sum(rank => (rank - mean) * (rank - mean));

        // Equal values share the average of their ranks.
        static List<double> GetRanks(List<double> values) =>
            [
                .. values.Select(value =>
                    values.Count(other => other < value) + values.Count(other => other == value) / 2.0
                ),
            ];
    }
}
