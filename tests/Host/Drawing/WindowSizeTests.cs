using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

public class WindowSizeTests
{
    [Theory]
    [InlineData(1440, 1080)]
    [InlineData(2520, 1080)]
    [InlineData(160, 90)]
    [InlineData(700, 1400)]
    public void TheFieldStaysWholeInTheMiddle(int width, int height)
    {
        using var drawn = new Drawn(width, height);
        drawn.Host.Background = SKColors.Navy;
        drawn.Add(new Block(Screen.Width, Screen.Height, SKColors.White));
        using var shot = drawn.Shot();
        Assert.Equal((width, height), (shot.Width, shot.Height));

        float across = width / Screen.PixelsPerUnit;
        float up = height / Screen.PixelsPerUnit;
        Assert.True(across > Screen.Width - 0.01 && up > Screen.Height - 0.01);
        int left = (int)((across - Screen.Width) / 2 * Screen.PixelsPerUnit);
        int top = (int)((up - Screen.Height) / 2 * Screen.PixelsPerUnit);
        Assert.Equal(SKColors.White, shot.GetPixel(left + 2, top + 2));
        Assert.Equal(SKColors.White, shot.GetPixel(width - left - 3, height - top - 3));
        if (left > 2)
            Assert.Equal(SKColors.Navy, shot.GetPixel(left - 2, height / 2));
        if (top > 2)
            Assert.Equal(SKColors.Navy, shot.GetPixel(width / 2, top - 2));
    }

    [Fact]
    public void APictureIsTakenInAnySizeAndOnlyAfterADrawing()
    {
        using var drawn = new Drawn();
        Assert.Null(drawn.Host.Snapshot());
        drawn.Add(new Block(960, 1080, SKColors.White).At(480, 0));
        drawn.Host.Step();
        using var small = SKBitmap.FromImage(drawn.Host.Snapshot(96, 54)!);
        Assert.Equal((96, 54), (small.Width, small.Height));
        Assert.Equal((SKColors.Black, SKColors.White), (small.GetPixel(40, 27), small.GetPixel(55, 27)));
    }

    [Fact]
    public void StillObjectsTakeNoMemory()
    {
        using var drawn = new Drawn();
        for (int i = 0; i < 30; i++)
        {
            var panel = drawn.Add(new Panel { Depth = i % 3 });
            for (int j = 0; j < 50; j++)
                panel.With(new Block(10, 10, SKColors.White, depth: j % 7));
        }
        for (int i = 0; i < 50; i++)
            Draw();

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 20; i++)
            Draw();
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 20 * 400); // the picture's own wrapper

        void Draw()
        {
            drawn.Host.Step();
            drawn.Host.Snapshot(32, 18)!.Dispose();
        }
    }
}
