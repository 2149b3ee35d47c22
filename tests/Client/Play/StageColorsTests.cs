using SkiaSharp;

namespace Velmora.Tests;

public sealed class StageColorsTests
{
    /// <summary>The cover has three stripes. The last one is the smallest.</summary>
    [Theory]
    [InlineData("#0f3f9c", "#63d8ff", "#ff9cc6", 220, 195, 335)]
    [InlineData("#137a63", "#ffe75e", "#ff7d9c", 180, 50, 345)]
    [InlineData("#c22a3c", "#ff9340", "#9af0c4", 345, 28, 150)] // Red is the darkest, although orange is more vivid.
    [InlineData("#202020", "#808080", "#ffffff", 255, 250, 334)] // A gray cover leaves the default colors.
    public void The_colors_come_from_the_cover(string first, string second, string third, params int[] hues)
    {
        using var surface = SKSurface.Create(new SKImageInfo(300, 300));
        surface.Canvas.Clear(SKColor.Parse(first));
        surface.Canvas.DrawRect(0, 120, 300, 180, new() { Color = SKColor.Parse(second) });
        surface.Canvas.DrawRect(0, 240, 300, 60, new() { Color = SKColor.Parse(third) });
        using var cover = surface.Snapshot();
        var (sky, light, accent) = StageColors.FromCover(cover);
        Assert.All(
            new[] { sky, light, accent }.Zip(hues),
            static pair =>
            {
                pair.First.ToHsv(out float hue, out _, out _);
                Assert.InRange(hue, pair.Second - 15, pair.Second + 15);
            }
        );
    }

    /// <summary>Otherwise, notes would be harder to see in some songs.</summary>
    [Fact]
    public void The_stage_is_equally_bright_in_all_colors()
    {
        SKColor[] originals = [new(0x14, 0x0d, 0x33), new(0x7b, 0x4f, 0xe0), new(0xff, 0xd7, 0x5e)];
        for (int hue = 0; hue < 360; hue += 10)
            foreach (var original in originals)
                Assert.Equal(
                    Luminance.Get(original),
                    Luminance.Get(StageColors.Tint(original, SKColor.FromHsv(hue, 100, 60))),
                    tolerance: 0.01f
                );
    }
}
