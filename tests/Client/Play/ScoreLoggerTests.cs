namespace Velmora.Tests;

public class ScoreLoggerTests
{
    public static TheoryData<int[], int[]> Logs =>
        new()
        {
            { [], [] },
            { [5, 5, 5], [100, 100, 100] },
            { [3, 0, 12, 3], [-50, int.MaxValue, 1, -7] },
            { [.. Enumerable.Range(0, 300)], [.. Enumerable.Repeat(7, 300)] },
        };

    [Theory]
    [MemberData(nameof(Logs))]
    public void An_encoded_log_can_be_decoded(int[] ticks, int[] scores)
    {
        Assert.True(
            ScoreLogger.DecodeJson(
                ScoreLogger.EncodeJson([.. ticks], [.. scores]),
                out var readTicks,
                out var readScores
            )
        );
        Assert.Equal(ticks, readTicks);
        Assert.Equal(scores, readScores);
    }

    [Fact]
    public void Logs_of_2000_characters_are_too_long()
    {
        string longest = "";
        for (int count = 100; ; count++)
        {
            string text = ScoreLogger.Encode(
                [.. Enumerable.Range(0, count).Select(static i => i * 7)],
                [.. Enumerable.Range(0, count)]
            );
            if (text == "")
                break;
            longest = text;
        }
        Assert.InRange(longest.Length, 1980, 1999);
        Assert.False(ScoreLogger.DecodeJson("""{"Scores":""}""", out _, out _));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{}")]
    [InlineData("""{"Scores":"!"}""")]
    [InlineData("""{"Scores":"//8="}""")]
    [InlineData("""{"Scores":"/////////////w=="}""")]
    public void Invalid_logs_are_rejected(string json)
    {
        Assert.False(ScoreLogger.DecodeJson(json, out var ticks, out var scores));
        Assert.Null(ticks);
        Assert.Null(scores);
    }

    [Fact]
    public void Logs_whose_sum_overflows_are_rejected() =>
        Assert.False(ScoreLogger.DecodeJson(ScoreLogger.EncodeJson([1, 1], [int.MaxValue, 1]), out _, out _));
}
