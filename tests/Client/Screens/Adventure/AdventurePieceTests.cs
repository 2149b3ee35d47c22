using Orrik.Host;

namespace Velmora.Tests;

/// <summary>
/// Checks the pieces on the map: their callbacks come exactly once, even if animations are interrupted.
/// </summary>
public sealed class AdventurePieceTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests(static () => { });
    readonly AdventurePiece piece = new(1) { BossStageId = 101 };
    readonly List<string> ended = [];

    public AdventurePieceTests() => piece.Object.Parent = GameHost.Current!.UiRoot;

    public void Dispose() => host.Dispose();

    void Advance(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.05)
            host.Step(0.05);
    }

    string Percent => piece.Object.FindAllInChildren<Label>(includeInactive: true).Single().Text;

    [Theory]
    [InlineData(37.26f, 100, "37.3%", true)]
    [InlineData(0, 100, "0.0%", true)]
    [InlineData(5, 0, "", false)]
    public void Health_is_shown_as_a_percentage(float hp, float max, string text, bool isVisible)
    {
        piece.UpdateHp(hp, max);
        Assert.Equal(
            (text, isVisible),
            (Percent, piece.Object.FindInChildren<Bar>(includeInactive: true)!.Object.ActiveInHierarchy)
        );
    }

    [Theory]
    [InlineData(80, 80, true)]
    [InlineData(80, 60, false)]
    public void The_health_animation_calls_back_at_its_end(float from, float to, bool atOnce)
    {
        piece.UpdateHp(from, to, 100, () => ended.Add("hp"));
        Assert.Equal(atOnce, ended.Count == 1);
        Advance(1.5);
        Assert.Equal(("hp", $"{to:F1}%"), (Assert.Single(ended), Percent));
    }

    [Fact]
    public void A_hidden_piece_disappears_unless_it_is_shown_again()
    {
        piece.At(100, 50);
        piece.Hide(showEffect: true, () => ended.Add("hide"));
        Advance(0.3);
        Assert.True(piece.Object.Active);
        piece.Show(showEffect: true, () => ended.Add("show")); // Interrupts the other animation.
        Advance(1.5);
        Assert.Equal((true, 100), (piece.Object.Active, piece.Object.X));
        piece.RunAway(showEffect: true, () => ended.Add("run"));
        Advance(2);
        Assert.Equal((false, 0), (piece.Object.Active, piece.Object.X)); // Hiding a piece resets its position.
        piece.Hide(showEffect: true, () => ended.Add("hidden already"));
        piece.Show(showEffect: false, () => ended.Add("at once"));
        Assert.Equal(["hide", "show", "run", "hidden already", "at once"], ended);
    }
}
