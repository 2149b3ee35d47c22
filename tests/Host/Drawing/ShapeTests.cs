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

    readonly Drawn drawn = new();

    public void Dispose() => drawn.Dispose();

    [Fact]
    public void AButtonHasARimAnEdgeAndRoundEnds()
    {
        drawn.Add(
            new Shape(200, 80, Blue, Shape.Round) { Shadows = [new(6, 0, White) { Inside = true }, new(10, 0, Red)] }
        );
        Assert.Equal(
            [White, Blue, Blue, Red, Black, Black, Black],
            drawn.At((0, 36), (0, 32), (0, -38), (0, -46), (0, -52), (-96, 36), (96, 36))
        );
    }

    [Fact]
    public void AStrokeLiesInsideAndASpreadShadowAround()
    {
        drawn.Add(
            new Shape(200, 100, null, 20) { Stroke = new(10, Green), Shadows = [new(0, 0, Red) { Spread = 10 }] }
        );
        Assert.Equal([Black, Green, Red, Black], drawn.At((0, 0), (95, 0), (105, 0), (112, 0)));
    }

    [Theory]
    [InlineData(Corners.All, "")]
    [InlineData(Corners.Top, "bottom left, bottom right")]
    [InlineData(Corners.TopLeft | Corners.BottomRight, "top right, bottom left")]
    public void CornersAreRoundWhereTheyShallBe(Corners round, string square)
    {
        using var sheet = SKSurface.Create(new SKImageInfo(10, 10));
        sheet.Canvas.Clear(Red);
        Widget[] widgets =
        [
            new Shape(200, 100, Red, 40) { Rounded = round },
            new Image(Picture.FromImage(sheet.Snapshot(), "red"))
            {
                Width = 200,
                Height = 100,
                Radius = 40,
                Rounded = round,
            },
        ];
        foreach (var widget in widgets)
        {
            drawn.Add(widget);
            var seen = drawn.At((-96, 46), (96, 46), (-96, -46), (96, -46));
            string[] names = ["top left", "top right", "bottom left", "bottom right"];
            Assert.Equal(square, string.Join(", ", names.Where((_, i) => seen[i] == Red)));
            widget.Object.Destroy();
        }
    }

    [Theory]
    [InlineData(90, 0, 255, 127)]
    [InlineData(180, 127, 127, 0)]
    [InlineData(270, 255, 0, 127)]
    public void AGradientFollowsItsAngle(float angle, int left, int right, int top)
    {
        drawn.Add(new Shape(200, 100, new(angle, (0, Black), (1, White))));
        var seen = drawn.At((-99, 0), (98, 0), (0, 48));
        int[] expected = [left, right, top];
        for (int i = 0; i < 3; i++)
            Assert.InRange(seen[i].Red, expected[i] - 8, expected[i] + 8);
    }

    [Theory]
    [InlineData(600, 400, 28, 40, 1)]
    [InlineData(600, 400, 100, 10, 1)]
    [InlineData(216, 84, Shape.Round, 40, 1)] // lower than the blur is wide
    [InlineData(30, 500, 10, 40, 1)]
    [InlineData(600, 300, 60, 40, 200)] // on a lane, where a note is less than a unit high
    public void AKeptBlurLooksLikeAFreshOne(float width, float height, float radius, float blur, float unit)
    {
        var shape = drawn.Add(
            new Shape(width / unit, height / unit, null, radius / unit) { Shadows = [new(0, blur / unit, White)] }
        );
        shape.Object.Scale = new(unit);
        using var kept = drawn.Shot();

        using var fresh = new SKBitmap(Screen.Width, Screen.Height);
        using (var canvas = new SKCanvas(fresh))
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
            radius = Math.Min(radius, Math.Min(width, height) / 2);
            canvas.DrawRoundRect(960 - width / 2, 540 - height / 2, width, height, radius, radius, paint);
        }
        for (int x = 960; x < 960 + width / 2 + 60; x += 7)
        for (int y = 540; y < 540 + height / 2 + 60; y += 7)
            if (Math.Abs(x - 960) > width / 2 + 1 || Math.Abs(y - 540) > height / 2 + 1)
                Assert.True(
                    Math.Abs(kept.GetPixel(x, y).Red - fresh.GetPixel(x, y).Red) <= 14,
                    $"at {x}, {y}: {kept.GetPixel(x, y)}, fresh {fresh.GetPixel(x, y)}"
                );
    }

    [Fact]
    public void AnIconIsFittedAndTinted()
    {
        drawn.Add(new Icon("plus", 240, Green));
        Assert.Equal([Green, Green, Black], drawn.At((0, 0), (60, 0), (60, 60)));
        drawn.Host.Ui.Below<Icon>()!.Name = "no such icon";
        Assert.Equal(Black, drawn.At(0, 0));
    }

    [Fact]
    public void ALineGoesFromPointToPoint()
    {
        drawn.Add(Shape.Line(new(10, Red), new(0, 0), new(100, 0), new(100, 100)));
        Assert.Equal([Red, Red, Black], drawn.At((50, 0), (100, -50), (50, -50)));
    }
}
