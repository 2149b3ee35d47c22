using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Tests how key presses are reported to the frames.</summary>
public sealed class KeysTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_key_that_is_pressed_twice_within_a_frame_is_reported_twice()
    {
        foreach (int _ in new[] { 1, 2 })
        {
            Keys.Press(Key.Escape);
            Keys.Release(Key.Escape);
        }
        var states = new List<string>();
        for (int i = 0; i < 5; i++)
        {
            host.Step();
            string change = Keys.Back ? "down" : "";
            if (Keys.IsReleased(Key.Escape))
                change += "up";
            states.Add(Keys.IsHeld(Key.Escape) ? $"{change} held" : change);
        }
        Assert.Equal(["down held", "up", "down held", "up", ""], states);
    }

    [Fact]
    public void New_keys_and_touches_are_reported_once_and_repeated_keys_never()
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
