using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

public class WindowSizeTests
{
    [Theory]
    [InlineData(1920, 1080, 1, 1600, 900)]
    [InlineData(3840, 2160, 2, 3200, 1800)]
    [InlineData(3200, 1600, 2, 2702, 1520)]
    [InlineData(1280, 720, 1, 1216, 684)]
    public void A_new_window_has_the_scale_of_the_screen_and_fits_on_it(
        int screenWidth,
        int screenHeight,
        float scale,
        int width,
        int height
    ) => Assert.Equal((width, height), GameWindow.GetInitialSize(screenWidth, screenHeight, scale));

    [Theory]
    [InlineData(1440, 1080)]
    [InlineData(2520, 1080)]
    [InlineData(160, 90)]
    [InlineData(700, 1400)]
    public void The_virtual_screen_is_completely_visible_and_centered_in_any_window(int width, int height)
    {
        using var game = new DrawnGame(width, height);
        game.Host.Background = SKColors.Navy;
        game.Add(new Block(Screen.Width, Screen.Height, SKColors.White));
        using var image = game.Capture();
        Assert.Equal((width, height), (image.Width, image.Height));

        float visibleWidth = width / Screen.PixelsPerUnit;
        float visibleHeight = height / Screen.PixelsPerUnit;
        Assert.True(visibleWidth > Screen.Width - 0.01 && visibleHeight > Screen.Height - 0.01);
        int left = (int)((visibleWidth - Screen.Width) / 2 * Screen.PixelsPerUnit);
        int top = (int)((visibleHeight - Screen.Height) / 2 * Screen.PixelsPerUnit);
        Assert.Equal(SKColors.White, image.GetPixel(left + 2, top + 2));
        Assert.Equal(SKColors.White, image.GetPixel(width - left - 3, height - top - 3));
        if (left > 2)
            Assert.Equal(SKColors.Navy, image.GetPixel(left - 2, height / 2));
        if (top > 2)
            Assert.Equal(SKColors.Navy, image.GetPixel(width / 2, top - 2));
    }

    [Fact]
    public void A_snapshot_can_have_any_size_and_is_null_before_the_first_frame()
    {
        using var game = new DrawnGame();
        Assert.Null(game.Host.Snapshot());
        game.Add(new Block(960, 1080, SKColors.White).At(480, 0));
        game.Host.Step();
        using var small = SKBitmap.FromImage(game.Host.Snapshot(96, 54)!);
        Assert.Equal((96, 54), (small.Width, small.Height));
        Assert.Equal((SKColors.Black, SKColors.White), (small.GetPixel(40, 27), small.GetPixel(55, 27)));
    }

    [Fact]
    public void Drawing_unchanged_objects_allocates_no_memory()
    {
        using var game = new DrawnGame();
        for (int i = 0; i < 30; i++)
        {
            var panel = game.Add(new Panel { Depth = i % 3 });
            for (int j = 0; j < 50; j++)
                panel.With(new Block(10, 10, SKColors.White, depth: j % 7));
        }
        for (int i = 0; i < 50; i++)
            Draw();

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 20; i++)
            Draw();
        // Each snapshot allocates its wrapper object.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 20 * 400);

        void Draw()
        {
            game.Host.Step();
            game.Host.Snapshot(32, 18)!.Dispose();
        }
    }
}
