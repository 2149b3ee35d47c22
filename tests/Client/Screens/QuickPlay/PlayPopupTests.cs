using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests the calculations of the popups that are shown before and after a play.</summary>
public class PlayPopupTests
{
    [Theory]
    [InlineData(null, null, 7, false, 1, 7, 7)]
    [InlineData(null, null, 0, false, 1, 0, 1)] // Not enough stamina for a single play.
    [InlineData(3, 5, 1, true, 4, 4, 4)] // Between two plays, at least one more must follow.
    [InlineData(3, 5, 10, false, 3, 13, 5)]
    [InlineData(5, 5, 0, true, 5, 5, 5)]
    public void The_length_of_a_loop_is_limited_by_the_stamina_of_the_player(
        int? finishedPlays,
        int? selectedCount,
        int affordablePlays,
        bool isBetweenPlays,
        int min,
        int max,
        int value
    )
    {
        var count = new LoopCount(
            finishedPlays == null
                ? null
                : new() { CurrentPlayCount = finishedPlays.Value, SettedLoopCount = selectedCount!.Value },
            affordablePlays,
            isBetweenPlays
        );
        Assert.Equal((min, max, value), (count.Min, count.Max, count.Value));
        count.Set(int.MaxValue);
        Assert.Equal(Math.Max(min, max), count.Value);
        count.Set(0);
        Assert.Equal(min, count.Value);
    }

    [Fact]
    public void Free_plays_can_be_repeated_up_to_99_times() =>
        Assert.Equal((99, 3), (LoopCount.GetAffordablePlays(0, 0), LoopCount.GetAffordablePlays(17, 5)));

    [Theory]
    [InlineData(5, 0, ClassType.ClassSS, "S+")]
    [InlineData(1, 900, ClassType.ClassC, "C")]
    [InlineData(0, 400, ClassType.ClassS, "S")]
    [InlineData(0, 399, ClassType.ClassA, "A")]
    [InlineData(0, 0, ClassType.ClassC, "C")]
    [InlineData(6, 0, ClassType.MaxClassType, "N")]
    public void A_missing_grade_is_derived_from_the_score(int grade, int score, ClassType expected, string text)
    {
        var chart = new SongPatternBase
        {
            scoreBaseForB = 200,
            scoreBaseForA = 300,
            scoreBaseForS = 400,
            scoreBaseForSS = 500,
        };
        var converted = GrowthRecordPopupLoadingBlock.ConvertGrade(grade, chart, score);
        Assert.Equal((expected, text), (converted, GrowthRecordPopup.GetGradeText(converted)));
    }
}
