using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Keys as the frames see them.</summary>
public sealed class KeysTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();

    public void Dispose() => host.Dispose();

    [Fact]
    public void AKeyTappedTwiceWithinAFrameIsSeenTwice()
    {
        foreach (int _ in new[] { 1, 2 })
        {
            Keys.Press(Key.Escape);
            Keys.Release(Key.Escape);
        }
        var seen = new List<string>();
        for (int i = 0; i < 5; i++)
        {
            host.Step();
            seen.Add(
                $"{(Keys.Back ? "down" : "")}{(Keys.IsReleased(Key.Escape) ? "up" : "")}{(Keys.IsHeld(Key.Escape) ? " held" : "")}"
            );
        }
        Assert.Equal(["down held", "up", "down held", "up", ""], seen);
    }

    [Fact]
    public void AnyKeyOrTouchCountsOnceAndARepeatedKeyDoesNot()
    {
        Keys.Press(Key.A);
        host.Step();
        Assert.True(Keys.Any);
        Keys.Press(Key.A);
        host.Step();
        Assert.False(Keys.Any);
        Touches.Press(default);
        host.Step();
        Assert.True(Keys.Any);
        host.Step();
        Assert.False(Keys.Any);
    }
}
