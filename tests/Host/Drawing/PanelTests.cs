/*
 * Checks what a panel does to its contents: passing on alpha, fading them as one group, cutting
 * them off at a region or mask, and telling how far they must move to stay inside. The drawing
 * tests put blocks into panels, run frames through DrawnGame and read colors. For white contents
 * on the black background, the red channel shows directly how much opacity is left. Constrain and
 * Contains are called without running a frame.
 */
using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

public sealed class PanelTests : IDisposable
{
    readonly DrawnGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_alpha_of_all_ancestors_applies()
    {
        var card = new Block(200, 200, SKColors.White.WithAlpha(128)).With(
            new Block(100, 100, SKColors.White).At(300, 0)
        );
        var panel = game.Add(new Panel().With(card));
        // The child is at x = 300 and the card ends at 100, so only the child is read. Its 128
        // comes from the alpha of the card's color, and the panel then halves it to 64.
        Assert.Equal(128, game.ReadColor(300, 0).Red);
        panel.Alpha = 0.5f;
        Assert.InRange(game.ReadColor(300, 0).Red, 63, 65);
        card.Alpha = 0;
        Assert.Equal(0, game.ReadColor(300, 0).Red);
    }

    [Fact]
    public void Widgets_of_a_transparent_panel_do_not_show_through_each_other()
    {
        game.Add(
            new Panel { Alpha = 0.5f }.With(new Block(100, 100, SKColors.Red), new Block(100, 100, SKColors.Blue))
        );
        var color = game.ReadColor(0, 0);
        // If each block were faded on its own, about 255 x 0.5 x 0.5 = 64 of the red one would
        // shine through the blue one.
        Assert.Equal(0, color.Red);
        Assert.InRange(color.Blue, 127, 129);
    }

    [Fact]
    public void Contents_are_cut_off_at_hard_soft_and_nested_regions()
    {
        var inner = new Panel { Clipping = Clipping.Hard, RegionSize = new(400, 40) }.With(
            new Block(1000, 1000, SKColors.White)
        );
        var outer = game.Add(
            new Panel
            {
                Clipping = Clipping.Soft,
                RegionSize = new(200, 200),
                Softness = new(40, 0),
                Offset = new(10, 0),
            }.With(inner)
        );
        // The offset moves the outer region to -90..110, and its edge fades over 40 units. So 108
        // is 2 units inside, about 13 of 255, and 90 is 20 units inside, about half. The point (0,
        // 30) is cut off by the inner region, which ends at 20.
        var colors = game.ReadColors((0, 0), (0, 30), (108, 0), (112, 0), (90, 0));
        Assert.Equal([255, 0], colors[..2].Select(static color => (int)color.Red));
        Assert.InRange(colors[2].Red, 1, 30);
        Assert.Equal(0, colors[3].Red);
        Assert.InRange(colors[4].Red, 115, 140);

        outer.Clipping = Clipping.ConstrainOnly;
        // The outer panel no longer cuts anything off, so only the inner region counts, which
        // reaches to 200.
        Assert.Equal(255, game.ReadColor(190, 0).Red);
    }

    [Theory]
    [InlineData(-10, 10, 0)] // The contents fit.
    [InlineData(60, 120, -20)]
    [InlineData(-200, -150, 100)]
    // Larger contents have to cover the region.
    [InlineData(-50, 250, -50)]
    [InlineData(-300, 110, 0)]
    public void Constrain_returns_the_distance_back_into_the_region(float min, float max, float expected)
    {
        // The region spans -100 to 100. Contents from 60 to 120 stick out by 20 and get -20.
        // Contents from -50 to 250 are wider than the region and leave a gap of 50 on the left, so
        // they get -50, while -300 to 110 already covers both edges.
        var panel = new Panel { Clipping = Clipping.ConstrainOnly, RegionSize = new(200, 200) };
        Assert.Equal(new Vector2(expected, 0), panel.Constrain(new(min, -10), new(max, 10)));
    }

    [Fact]
    public void Contains_respects_the_rotation_of_a_panel()
    {
        var panel = game.Add(new Panel { Clipping = Clipping.Hard, RegionSize = new(200, 20) });
        panel.Object.EulerAngles = new(0, 0, 90);
        // After the turn, the region is 20 units wide and 200 high.
        Assert.True(panel.Contains(new(0, 90, 0)));
        Assert.False(panel.Contains(new(90, 0, 0)));
    }

    [Fact]
    public void A_mask_hides_contents_where_it_is_transparent()
    {
        // The left pixel is opaque black and the right one is transparent. White contents stay
        // white on the left, so only the mask's alpha counts. The mask also ends at the region,
        // which makes -110 black.
        using var mask = Texture.FromPixels([0, 0, 0, 255, 0, 0, 0, 0], 2, 1, "left");
        var panel = game.Add(
            new Panel { RegionSize = new(200, 200), Mask = mask }.With(new Block(400, 400, SKColors.White))
        );
        Assert.Equal([SKColors.White, SKColors.Black, SKColors.Black], game.ReadColors((-90, 0), (90, 0), (-110, 0)));
        panel.Mask = null;
        Assert.Equal(SKColors.White, game.ReadColor(90, 0));
    }

    [Fact]
    public void Soft_edges_and_masks_also_hide_partly_covered_pixels()
    {
        using var transparent = Texture.FromPixels(new byte[4], 1, 1, "clear");
        var panel = game.Add(
            new Panel
            {
                Clipping = Clipping.Soft,
                RegionSize = new(200.9f, 200.9f),
                Softness = new(100, 100),
            }.With(new Block(400, 400, SKColors.White))
        );
        for (int round = 0; round < 2; round++)
        {
            using var image = game.Capture();
            // The left edge lies at 960 - 100.45 = 859.55, so pixel 859 is only partly covered and
            // must not stand out as a bright line. At pixel 864 the fade has reached about 5 /
            // 100, or 13 of 255.
            for (int x = 855; x < 865; x++)
                Assert.InRange(image.GetPixel(x, 540).Red, 0, 20);
            // The second round expects the same pixels to stay dark under a fully transparent
            // mask.
            panel.Mask = transparent;
        }
        Assert.Equal(SKColors.Black, game.ReadColor(0, 0));
    }
}
