/*
 * Draws one texture with four differently colored quarters through an Image and compares single
 * pixels, to check mirroring, filling, tinting, halos, borders, source rectangles, fades and
 * missing sprites. The constructor builds the texture, AddImage shows it in the center of the
 * window, and ReadQuarters runs a frame and reads the center of each quarter. Within a test,
 * properties stay set, so later expectations build on earlier changes. Where nothing is painted,
 * the window is black.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

public sealed class ImageTests : IDisposable
{
    static readonly SKColor Red = SKColors.Red;
    static readonly SKColor Green = SKColors.Lime;
    static readonly SKColor Blue = SKColors.Blue;
    static readonly SKColor White = SKColors.White;
    static readonly SKColor Black = SKColors.Black;

    readonly DrawnGame game = new();

    /// <summary>Red and green at the top, blue and white at the bottom. Each quarter has 30 x 30 pixels.</summary>
    readonly Texture texture;

    public ImageTests()
    {
        using var surface = SKSurface.Create(new SKImageInfo(60, 60));
        using var paint = new SKPaint();
        foreach (var (color, x, y) in new[] { (Red, 0, 0), (Green, 30, 0), (Blue, 0, 30), (White, 30, 30) })
        {
            paint.Color = color;
            surface.Canvas.DrawRect(x, y, 30, 30, paint);
        }
        texture = Texture.FromImage(surface.Snapshot(), "quarters");
    }

    public void Dispose() => game.Dispose();

    Image AddImage() => game.Add(new Image(texture) { Width = 200, Height = 200 });

    /// <summary>
    /// The order is top left, top right, bottom left, bottom right, as in the constructor. The
    /// image reaches 100 units from the center, so 50 is the middle of a quarter.
    /// </summary>
    SKColor[] ReadQuarters() => game.ReadColors((-50, 50), (50, 50), (-50, -50), (50, -50));

    [Fact]
    public void An_image_can_be_mirrored_on_both_axes()
    {
        var image = AddImage();
        Assert.Equal([Red, Green, Blue, White], ReadQuarters());
        image.FlipX = true;
        Assert.Equal([Green, Red, White, Blue], ReadQuarters());
        // FlipX is still set, so both flips together turn the image by 180 degrees and white moves
        // from the bottom right to the top left.
        image.FlipY = true;
        Assert.Equal([White, Blue, Green, Red], ReadQuarters());
    }

    [Theory]
    [InlineData(FillDirection.Right, true, false, true, false)]
    [InlineData(FillDirection.Left, false, true, false, true)]
    [InlineData(FillDirection.Up, false, false, true, true)]
    [InlineData(FillDirection.Down, true, true, false, false)]
    [InlineData(FillDirection.Clockwise, false, true, false, true)]
    [InlineData(FillDirection.Counterclockwise, true, false, true, false)]
    public void A_half_filled_image_shows_the_half_where_its_direction_starts(
        FillDirection direction,
        params bool[] isVisible
    )
    {
        var image = AddImage();
        image.FillAmount = 0.5f;
        image.FillDirection = direction;
        // No quarter of the texture is black, so any other color means visible. Clockwise starts
        // at the top, and half a turn covers the right side: false, true, false, true.
        Assert.Equal(isVisible, ReadQuarters().Select(static color => color != Black));
    }

    [Fact]
    public void A_tint_is_multiplied_and_an_additive_image_is_added()
    {
        game.Add(new Block(300, 300, Green));
        var image = AddImage();
        image.Color = Red;
        // Each channel is multiplied: white times red is red, while green or blue times red is
        // black. The black quarters still cover the green block.
        Assert.Equal([Red, Black, Black, Red], ReadQuarters());
        image.IsAdditive = true;
        // The tinted colors are now added to the block: red and green make yellow, black leaves
        // green.
        Assert.Equal([SKColors.Yellow, Green, Green, SKColors.Yellow], ReadQuarters());
    }

    [Fact]
    public void The_saturation_is_reduced_before_the_tint_is_applied()
    {
        var image = AddImage();
        image.Saturation = 0;
        Assert.All(ReadQuarters(), static color => Assert.Equal((color.Red, color.Red), (color.Green, color.Blue)));
        image.Color = Red;
        // If the tint came first, it would lose its color too, and white could not end up as pure
        // red.
        Assert.Equal(Red, ReadQuarters()[3]);
        Assert.InRange(ReadQuarters()[0].Red, 50, 60); // Red has become a dark gray.
    }

    /// <summary>The halo follows the outline of the visible part, not the widget's rectangle.</summary>
    [Fact]
    public void A_halo_surrounds_the_visible_part_and_fades_with_the_image()
    {
        var image = AddImage();
        image.Halo = new(Down: 0, Blur: 40, White);
        image.FillAmount = 0.5f;
        // Both points are 5 units outside the widget. The visible half ends at x = 0, so the right
        // point is 105 units away from it, too far for a blur of 40.
        var left = game.ReadColor(-105, 0);
        var right = game.ReadColor(105, 0);
        Assert.InRange(left.Red, 60, 140);
        Assert.Equal((left.Red, Black), (left.Green, right));
        image.Alpha = 0.5f;
        Assert.InRange(game.ReadColor(-105, 0).Red, left.Red / 2 - 4, left.Red / 2 + 4);
    }

    [Fact]
    public void The_borders_of_a_stretched_sprite_keep_their_size()
    {
        // The sprite starts at pixel 10 and the red quarter ends at 30, so its first 20 pixels are
        // red, just as wide as the left and top borders. Kept at that size, they end at -100 + 20
        // = -80, between the points -81 and -79. Plain stretching would move this edge to 0.
        AddImage().Sprite = new("frame", texture, SKRectI.Create(10, 10, 40, 40), Border: new(20, 20, 10, 10));
        Assert.Equal([Red, White, White, Red], game.ReadColors((-81, 81), (-79, 79), (90, -90), (-99, 99)));
    }

    [Fact]
    public void The_source_rectangle_selects_a_part_and_repeats_the_texture_beyond_its_edges()
    {
        var image = AddImage();
        // The rectangle is given in fractions of the texture from its top left, so this is the
        // white quarter.
        image.SourceRect = SKRect.Create(0.5f, 0.5f, 0.5f, 0.5f);
        Assert.Equal([White, White, White, White], ReadQuarters());
        // The right half comes from the repetition of the texture.
        image.SourceRect = SKRect.Create(0.5f, 0, 1, 1);
        Assert.Equal([Green, Red, White, Blue], ReadQuarters());
    }

    [Fact]
    public void A_fade_reduces_the_alpha_between_two_heights()
    {
        AddImage().Fade = (-50, 50);
        var colors = game.ReadColors((-50, -60), (-50, -20), (-50, 60));
        Assert.Equal((Blue, Black), (colors[0], colors[2]));
        // At a height of -20 the alpha is (50 + 20) / 100 = 0.7, which makes about 179 of 255.
        Assert.InRange(colors[1].Blue, 170, 188);
    }

    [Fact]
    public void An_image_without_a_usable_sprite_shows_nothing()
    {
        var atlas = new Atlas("atlas", texture, [new("corner", texture, SKRectI.Create(30, 30, 30, 30))]);
        var image = AddImage();
        image.Atlas = atlas;
        foreach (string name in new[] { "", "none", "unknown" })
        {
            image.SpriteName = name;
            Assert.Equal(Black, game.ReadColor(0, 0));
        }
        image.SpriteName = "corner";
        image.SetNativeSize();
        // The sprite has 30 x 30 pixels, so at its native size it ends 15 units from the center.
        Assert.Equal([White, Black], game.ReadColors((14, 14), (16, 16)));
        texture.Dispose();
        // An image whose texture was disposed must stay empty and must not break the frame.
        Assert.Equal(Black, game.ReadColor(0, 0));
    }
}
