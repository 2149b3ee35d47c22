/*
 * Draws shapes, icons and lines and compares pixels close to their edges with the expected colors.
 * The tests add a widget to a DrawnGame, where it sits in the center of the window, and read
 * colors in units from there. The blur test works differently: it captures a frame and compares
 * many of its pixels with a shadow that Skia draws directly.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

public sealed class ShapeTests : IDisposable
{
    static readonly SKColor Red = SKColors.Red;
    static readonly SKColor Green = SKColors.Lime;
    static readonly SKColor Blue = SKColors.Blue;
    static readonly SKColor White = SKColors.White;
    static readonly SKColor Black = SKColors.Black;

    readonly DrawnGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_box_can_have_inner_and_outer_shadows_and_round_ends()
    {
        game.Add(
            new Shape(200, 80, Blue, Shape.Round) { Shadows = [new(6, 0, White) { Inside = true }, new(10, 0, Red)] }
        );
        // The box ends at y = 40 and -40. The inner shadow is 6 units high, so white ends at 34,
        // between 36 and 32. The outer shadow is moved down by 10, so red ends at -50, between -46
        // and -52. The last two points lie in the corners that the round ends leave free.
        Assert.Equal(
            [White, Blue, Blue, Red, Black, Black, Black],
            game.ReadColors((0, 36), (0, 32), (0, -38), (0, -46), (0, -52), (-96, 36), (96, 36))
        );
    }

    [Fact]
    public void A_stroke_lies_inside_the_box_and_a_spread_shadow_around_it()
    {
        game.Add(new Shape(200, 100, null, 20) { Stroke = new(10, Green), Shadows = [new(0, 0, Red) { Spread = 10 }] });
        // The stroke covers 90 to 100 and the shadow 100 to 110. The center is black because a
        // shadow does not show through a box without a fill.
        Assert.Equal([Black, Green, Red, Black], game.ReadColors((0, 0), (95, 0), (105, 0), (112, 0)));
    }

    [Theory]
    [InlineData(Corners.All, "")]
    [InlineData(Corners.Top, "bottom left, bottom right")]
    [InlineData(Corners.TopLeft | Corners.BottomRight, "top right, bottom left")]
    public void Only_the_selected_corners_are_rounded(Corners roundedCorners, string squareCorners)
    {
        using var surface = SKSurface.Create(new SKImageInfo(10, 10));
        surface.Canvas.Clear(Red);
        Widget[] widgets =
        [
            new Shape(200, 100, Red, 40) { RoundedCorners = roundedCorners },
            new Image(Texture.FromImage(surface.Snapshot(), "red"))
            {
                Width = 200,
                Height = 100,
                Radius = 40,
                RoundedCorners = roundedCorners,
            },
        ];
        foreach (var widget in widgets)
        {
            game.Add(widget);
            // Each point is 4 units from two edges. The corner's circle has its center 36 units
            // further in on both axes, so the point is about 51 units from it, outside the radius
            // of 40. It is therefore red only if the corner is square.
            var colors = game.ReadColors((-96, 46), (96, 46), (-96, -46), (96, -46));
            string[] names = ["top left", "top right", "bottom left", "bottom right"];
            Assert.Equal(squareCorners, string.Join(", ", names.Where((_, i) => colors[i] == Red)));
            // Otherwise the first widget would still be visible behind the corners of the second
            // one.
            widget.Object.Destroy();
        }
    }

    [Theory]
    [InlineData(90, 0, 255, 127)]
    [InlineData(180, 127, 127, 0)]
    [InlineData(270, 255, 0, 127)]
    public void A_gradient_follows_its_angle(float angle, int left, int right, int top)
    {
        game.Add(new Shape(200, 100, new(angle, (0, Black), (1, White))));
        // An angle of 90 runs from left to right, 180 from top to bottom and 270 from right to
        // left. The points lie 1 or 2 units inside the edges, where the gradient is already up to
        // 5 of 255 away from its end color; the tolerance of 8 allows for that.
        var colors = game.ReadColors((-99, 0), (98, 0), (0, 48));
        int[] expected = [left, right, top];
        for (int i = 0; i < 3; i++)
            Assert.InRange(colors[i].Red, expected[i] - 8, expected[i] + 8);
    }

    [Theory]
    [InlineData(600, 400, 28, 40, 1)]
    [InlineData(600, 400, 100, 10, 1)]
    [InlineData(216, 84, Shape.Round, 40, 1)] // The box is lower than its blur is wide.
    [InlineData(30, 500, 10, 40, 1)]
    // On a lane, a note is less than one unit high.
    [InlineData(600, 300, 60, 40, 200)]
    public void A_cached_blur_looks_like_a_newly_drawn_one(
        float width,
        float height,
        float radius,
        float blur,
        float unit
    )
    {
        // All sizes are divided by the unit and the scale multiplies them again, so the shape has
        // the same size on the screen for any unit. A unit of 200 turns 600 x 300 into 3 x 1.5.
        var shape = game.Add(
            new Shape(width / unit, height / unit, null, radius / unit) { Shadows = [new(0, blur / unit, White)] }
        );
        shape.Object.Scale = new(unit);
        using var cached = game.Capture();

        using var expected = new SKBitmap(Screen.Width, Screen.Height);
        using (var canvas = new SKCanvas(expected))
        using (
            var paint = new SKPaint
            {
                Color = White,
                IsAntialias = true,
                MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur / 2),
            }
        )
        {
            canvas.Clear(Black);
            // Shape.Round has to be limited to half of the shorter side here, as the shape does
            // itself: 42 for a height of 84.
            radius = Math.Min(radius, Math.Min(width, height) / 2);
            canvas.DrawRoundRect(960 - width / 2, 540 - height / 2, width, height, radius, radius, paint);
        }
        // One quarter is enough because the shadow is symmetric. The samples reach 60 pixels
        // beyond the box, past a blur of 40, and skip the box itself, where the shape shows no
        // shadow.
        for (int x = 960; x < 960 + width / 2 + 60; x += 7)
        for (int y = 540; y < 540 + height / 2 + 60; y += 7)
            if (Math.Abs(x - 960) > width / 2 + 1 || Math.Abs(y - 540) > height / 2 + 1)
                Assert.True(
                    Math.Abs(cached.GetPixel(x, y).Red - expected.GetPixel(x, y).Red) <= 14,
                    $"at {x}, {y}: {cached.GetPixel(x, y)}, fresh {expected.GetPixel(x, y)}"
                );
    }

    [Fact]
    public void An_icon_fits_its_widget_and_has_its_color()
    {
        game.Add(new Icon("plus", 240, Green));
        Assert.Equal([Green, Green, Black], game.ReadColors((0, 0), (60, 0), (60, 60)));
        // Changing the name of an icon that was already drawn must take effect in the next frame,
        // and an unknown name draws nothing.
        game.Host.UiRoot.FindInChildren<Icon>()!.Name = "no such icon";
        Assert.Equal(Black, game.ReadColor(0, 0));
    }

    [Fact]
    public void A_line_connects_its_points()
    {
        game.Add(Shape.Line(new(10, Red), new(0, 0), new(100, 0), new(100, 100)));
        // The points of a line have y down, but colors are read with y up. The corner (100, 100)
        // is therefore at (100, -100), and the second segment passes through (100, -50).
        Assert.Equal([Red, Red, Black], game.ReadColors((50, 0), (100, -50), (50, -50)));
    }
}
