using Velmora.Data;

namespace Velmora.Tests;

/// <summary>What the popups before and after a play work out.</summary>
public class PlayPopupTests
{
    [Theory]
    [InlineData(null, null, 7, false, 1, 7, 7)]
    [InlineData(null, null, 0, false, 1, 0, 1)] // too tired for a single play
    [InlineData(3, 5, 1, true, 4, 4, 4)] // between two plays one more must follow
    [InlineData(3, 5, 10, false, 3, 13, 5)]
    [InlineData(5, 5, 0, true, 5, 5, 5)]
    public void A_loop_stays_within_what_the_player_can_pay(
        int? done,
        int? set,
        int playable,
        bool isBetweenPlays,
        int min,
        int max,
        int value
    )
    {
        var count = new LoopCount(
            done == null ? null : new() { CurrentPlayCount = done.Value, SettedLoopCount = set!.Value },
            playable,
            isBetweenPlays
        );
        Assert.Equal((min, max, value), (count.Min, count.Max, count.Value));
        count.Set(int.MaxValue);
        Assert.Equal(Math.Max(min, max), count.Value);
        count.Set(0);
        Assert.Equal(min, count.Value);
    }

    [Fact]
    public void What_costs_nothing_can_be_played_often() =>
        Assert.Equal((99, 3), (LoopCount.PlayableWith(0, 0), LoopCount.PlayableWith(17, 5)));

    [Theory]
    [InlineData(5, 0, ClassType.ClassSS, "S+")]
    [InlineData(1, 900, ClassType.ClassC, "C")]
    [InlineData(0, 400, ClassType.ClassS, "S")]
    [InlineData(0, 399, ClassType.ClassA, "A")]
    [InlineData(0, 0, ClassType.ClassC, "C")]
    [InlineData(6, 0, ClassType.MaxClassType, "N")]
    public void A_play_without_a_grade_gets_that_of_its_score(int grade, int score, ClassType expected, string text)
    {
        var chart = new SongPatternBase
        {
            scoreBaseForB = 200,
            scoreBaseForA = 300,
            scoreBaseForS = 400,
            scoreBaseForSS = 500,
        };
        var found = GrowthRecordPopupLoadingBlock.ConvertGrade(grade, chart, score);
        Assert.Equal((expected, text), (found, GrowthRecordPopup.GradeText(found)));
    }
}
