using Orrik.Host;

namespace Velmora.Tests;

public sealed class InGameDisplayTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests(width: 480, height: 270);

    public void Dispose() => host.Dispose();

    /// <summary>The grades lie at 100 to 500 of 555; before the first one there is a pale C.</summary>
    [Theory]
    [InlineData(new[] { 100 }, "C 0.25")]
    [InlineData(new[] { 101 }, "C 1")]
    [InlineData(new[] { 200 }, "C 1")]
    [InlineData(new[] { 401 }, "S 1")]
    [InlineData(new[] { 401, 555 }, "SS 1")]
    public void A_grade_is_reached_above_its_points(int[] scores, string expected)
    {
        var display = Template.Create<UIInGame_Score>(host.Ui);
        display.InitializeScoreData([100, 200, 300, 400, 500], 0);
        foreach (int score in scores) display.SetScore(score);
        var letter = display.Object.AllBelow<Label>(inactive: true).First(static label => label.Italic);
        Assert.Equal(expected, FormattableString.Invariant($"{letter.Text} {letter.Alpha:0.##}"));
    }

    [Fact]
    public void Lost_HP_stays_visible_for_a_moment()
    {
        var display = Template.Create<UIInGame_HP>(host.Ui);
        display.SetHP(100, 100);
        var (lost, left) = display.Object.AllBelow<Bar>(inactive: true) is [var first, var second] ? (first, second) : default;
        string Bars() => FormattableString.Invariant($"{lost.Value:0.0} {left.Value:0.0}");

        display.SetHP(50, 100);
        Assert.Equal("1.0 0.5", Bars());
        Pass(0.15);
        Assert.Equal("1.0 0.5", Bars());
        Pass(0.3); // half of the way
        Assert.Equal("0.8 0.5", Bars());
        display.SetHP(90, 100);
        Pass(0.6); // it turns at once
        Assert.Equal("0.9 0.9", Bars());
    }

    void Pass(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.01) host.Step(0.01);
    }
}
