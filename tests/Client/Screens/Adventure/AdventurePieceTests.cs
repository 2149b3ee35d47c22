using Orrik.Host;

namespace Velmora.Tests;

/// <summary>A little star on a board: every completion comes once, whatever comes between.</summary>
public sealed class AdventurePieceTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests(static () => { });
    readonly AdventurePiece piece = new(1) { BossStageId = 101 };
    readonly List<string> ended = [];

    public AdventurePieceTests() => piece.Object.Parent = GameHost.Current!.Ui;

    public void Dispose() => host.Dispose();

    void Pass(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.05)
            host.Step(0.05);
    }

    string Percent => piece.Object.AllBelow<Label>(inactive: true).Single().Text;

    [Theory]
    [InlineData(37.26f, 100, "37.3%", true)]
    [InlineData(0, 100, "0.0%", true)]
    [InlineData(5, 0, "", false)]
    public void Health_is_told_in_percent(float hp, float max, string text, bool shows)
    {
        piece.UpdateHp(hp, max);
        Assert.Equal((text, shows), (Percent, piece.Object.Below<Bar>(inactive: true)!.Object.ActiveInTree));
    }

    [Theory]
    [InlineData(80, 80, true)]
    [InlineData(80, 60, false)]
    public void Health_runs_to_its_end_and_tells_it(float from, float to, bool atOnce)
    {
        piece.UpdateHp(from, to, 100, () => ended.Add("hp"));
        Assert.Equal(atOnce, ended.Count == 1);
        Pass(1.5);
        Assert.Equal(("hp", $"{to:F1}%"), (Assert.Single(ended), Percent));
    }

    [Fact]
    public void Who_goes_is_gone_at_the_end_and_who_comes_back_stays()
    {
        piece.At(100, 50);
        piece.Hide(showEffect: true, () => ended.Add("hide"));
        Pass(0.3);
        Assert.True(piece.Object.Active);
        piece.Show(showEffect: true, () => ended.Add("show")); // before she was gone
        Pass(1.5);
        Assert.Equal((true, 100), (piece.Object.Active, piece.Object.X));
        piece.RunAway(showEffect: true, () => ended.Add("run"));
        Pass(2);
        Assert.Equal((false, 0), (piece.Object.Active, piece.Object.X));
        piece.Hide(showEffect: true, () => ended.Add("hidden already"));
        piece.Show(showEffect: false, () => ended.Add("at once"));
        Assert.Equal(["hide", "show", "run", "hidden already", "at once"], ended);
    }
}
