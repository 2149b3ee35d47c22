namespace Velmora.Tests;

public class JudgeTests
{
    // A note at 10 seconds lies on tick 960. Windows: 30, 60 and 100 ms around a moment 33 ms later; missed after 150 ms.
    [Theory]
    [InlineData(10_033, "7 3 1")]
    [InlineData(10_003, "7 3 1")]
    [InlineData(10_063, "7 3 1")]
    [InlineData(10_064, "7 2 1")]
    [InlineData(9_973, "7 2 1")]
    [InlineData(9_972, "7 1 1")]
    [InlineData(10_133, "7 1 1")]
    [InlineData(9_933, "7 1 1")]
    [InlineData(10_134, "7 0 0")]
    [InlineData(9_932, "7 0 0")]
    public void A_tap_is_judged_by_its_distance(int press, string expected)
    {
        using var play = new TestPlay("7:960").Play(900);
        play.Tap(press, 7);
        play.To(10_200);
        Assert.Equal(expected, play.Judged);
    }
}
