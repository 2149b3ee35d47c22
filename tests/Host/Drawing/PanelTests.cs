using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

public sealed class PanelTests : IDisposable
{
    readonly Drawn drawn = new();

    public void Dispose() => drawn.Dispose();

    [Fact]
    public void AlphaComesFromAllAbove()
    {
        var card = new Block(200, 200, SKColors.White.WithAlpha(128)).With(
            new Block(100, 100, SKColors.White).At(300, 0)
        );
        var panel = drawn.Add(new Panel().With(card));
        Assert.Equal(128, drawn.At(300, 0).Red);
        panel.Alpha = 0.5f;
        Assert.InRange(drawn.At(300, 0).Red, 63, 65);
        card.Alpha = 0;
        Assert.Equal(0, drawn.At(300, 0).Red);
    }

    [Fact]
    public void AFadedPanelDoesNotShineThroughItself()
    {
        drawn.Add(
            new Panel { Alpha = 0.5f }.With(new Block(100, 100, SKColors.Red), new Block(100, 100, SKColors.Blue))
        );
        var seen = drawn.At(0, 0);
        Assert.Equal(0, seen.Red);
        Assert.InRange(seen.Blue, 127, 129);
    }

    [Fact]
    public void HardSoftAndInnerRegionsCut()
    {
        var inner = new Panel { Clipping = Clipping.Hard, RegionSize = new(400, 40) }.With(
            new Block(1000, 1000, SKColors.White)
        );
        var outer = drawn.Add(
            new Panel
            {
                Clipping = Clipping.Soft,
                RegionSize = new(200, 200),
                Softness = new(40, 0),
                Offset = new(10, 0),
            }.With(inner)
        );
        var seen = drawn.At((0, 0), (0, 30), (108, 0), (112, 0), (90, 0));
        Assert.Equal([255, 0], seen[..2].Select(static color => (int)color.Red));
        Assert.InRange(seen[2].Red, 1, 30);
        Assert.Equal(0, seen[3].Red);
        Assert.InRange(seen[4].Red, 115, 140);

        outer.Clipping = Clipping.ConstrainOnly;
        Assert.Equal(255, drawn.At(190, 0).Red);
    }

    [Theory]
    [InlineData(-10, 10, 0)] // fits
    [InlineData(60, 120, -20)]
    [InlineData(-200, -150, 100)]
    [InlineData(-50, 250, -50)] // larger: has to cover the region
    [InlineData(-300, 110, 0)]
    public void ContentsAreHeldInside(float min, float max, float way)
    {
        var panel = new Panel { Clipping = Clipping.ConstrainOnly, RegionSize = new(200, 200) };
        Assert.Equal(new Vector2(way, 0), panel.Constrain(new(min, -10), new(max, 10)));
    }

    [Fact]
    public void ATurnedPanelKnowsItsPoints()
    {
        var panel = drawn.Add(new Panel { Clipping = Clipping.Hard, RegionSize = new(200, 20) });
        panel.Object.Angles = new(0, 0, 90);
        Assert.True(panel.Contains(new(0, 90, 0)));
        Assert.False(panel.Contains(new(90, 0, 0)));
    }

    [Fact]
    public void APictureMasksThePanel()
    {
        using var left = Picture.FromPixels([0, 0, 0, 255, 0, 0, 0, 0], 2, 1, "left");
        var panel = drawn.Add(
            new Panel { RegionSize = new(200, 200), Mask = left }.With(new Block(400, 400, SKColors.White))
        );
        Assert.Equal([SKColors.White, SKColors.Black, SKColors.Black], drawn.At((-90, 0), (90, 0), (-110, 0)));
        panel.Mask = null;
        Assert.Equal(SKColors.White, drawn.At(90, 0));
    }

    [Fact]
    public void ASoftEdgeLeavesNoLineBetweenPixels()
    {
        using var clear = Picture.FromPixels(new byte[4], 1, 1, "clear");
        var panel = drawn.Add(
            new Panel
            {
                Clipping = Clipping.Soft,
                RegionSize = new(200.9f, 200.9f),
                Softness = new(100, 100),
            }.With(new Block(400, 400, SKColors.White))
        );
        for (int round = 0; round < 2; round++)
        {
            using var shot = drawn.Shot();
            for (int x = 855; x < 865; x++)
                Assert.InRange(shot.GetPixel(x, 540).Red, 0, 20);
            panel.Mask = clear;
        }
        Assert.Equal(SKColors.Black, drawn.At(0, 0));
    }
}
