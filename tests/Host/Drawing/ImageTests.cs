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

    readonly Drawn drawn = new();

    /// <summary>Red and green above, blue and white below; each quarter is 30 x 30.</summary>
    readonly Picture picture;

    public ImageTests()
    {
        using var sheet = SKSurface.Create(new SKImageInfo(60, 60));
        using var paint = new SKPaint();
        foreach (var (color, x, y) in new[] { (Red, 0, 0), (Green, 30, 0), (Blue, 0, 30), (White, 30, 30) })
        {
            paint.Color = color;
            sheet.Canvas.DrawRect(x, y, 30, 30, paint);
        }
        picture = Picture.FromImage(sheet.Snapshot(), "quarters");
    }

    public void Dispose() => drawn.Dispose();

    Image Show(Action<Image>? change = null)
    {
        var image = drawn.Add(new Image(picture) { Width = 200, Height = 200 });
        change?.Invoke(image);
        return image;
    }

    SKColor[] Quarters() => drawn.At((-50, 50), (50, 50), (-50, -50), (50, -50));

    [Fact]
    public void APictureStandsUprightOrMirrored()
    {
        var image = Show();
        Assert.Equal([Red, Green, Blue, White], Quarters());
        image.MirroredSideways = true;
        Assert.Equal([Green, Red, White, Blue], Quarters());
        image.MirroredUpright = true;
        Assert.Equal([White, Blue, Green, Red], Quarters());
    }

    [Theory]
    [InlineData(FillWay.Right, true, false, true, false)]
    [InlineData(FillWay.Left, false, true, false, true)]
    [InlineData(FillWay.Up, false, false, true, true)]
    [InlineData(FillWay.Down, true, true, false, false)]
    [InlineData(FillWay.Clockwise, false, true, false, true)]
    [InlineData(FillWay.Counterclockwise, true, false, true, false)]
    public void HalfOfItIsThere(FillWay way, params bool[] there)
    {
        Show(image => (image.Filled, image.FillWay) = (0.5f, way));
        Assert.Equal(there, Quarters().Select(static color => color != Black));
    }

    [Fact]
    public void ATintMultipliesAndAnAddedPictureBrightens()
    {
        drawn.Add(new Block(300, 300, Green));
        var image = Show(image => image.Color = Red);
        Assert.Equal([Red, Black, Black, Red], Quarters());
        image.Added = true;
        Assert.Equal([SKColors.Yellow, Green, Green, SKColors.Yellow], Quarters());
    }

    [Fact]
    public void ItsColoursGoBeforeTheTintComes()
    {
        var image = Show(image => image.Saturation = 0);
        Assert.All(Quarters(), static color => Assert.Equal((color.Red, color.Red), (color.Green, color.Blue)));
        image.Color = Red;
        Assert.Equal(Red, Quarters()[3]);
        Assert.InRange(Quarters()[0].Red, 50, 60); // a red that has become a dark grey
    }

    /// <summary>It follows the outline, not the box, and fades with the picture.</summary>
    [Fact]
    public void AHaloShinesAroundWhatIsShown()
    {
        var image = Show(image => (image.Halo, image.Filled) = (new(0, 40, White), 0.5f));
        var (left, right) = (drawn.At(-105, 0), drawn.At(105, 0));
        Assert.InRange(left.Red, 60, 140);
        Assert.Equal((left.Red, Black), (left.Green, right));
        image.Alpha = 0.5f;
        Assert.InRange(drawn.At(-105, 0).Red, left.Red / 2 - 4, left.Red / 2 + 4);
    }

    [Fact]
    public void ASliceKeepsItsBorders()
    {
        Show(image => image.Sprite = new("frame", picture, SKRectI.Create(10, 10, 40, 40), new(20, 20, 10, 10)));
        Assert.Equal([Red, White, White, Red], drawn.At((-81, 81), (-79, 79), (90, -90), (-99, 99)));
    }

    [Fact]
    public void APartMovesOverThePicture()
    {
        Show(image => image.Part = SKRect.Create(0.5f, 0.5f, 0.5f, 0.5f));
        Assert.Equal([White, White, White, White], Quarters());
        drawn.Host.Ui.Below<Image>()!.Part = SKRect.Create(0.5f, 0, 1, 1); // half of it from the picture's next copy
        Assert.Equal([Green, Red, White, Blue], Quarters());
    }

    [Fact]
    public void AlphaFallsBetweenTwoHeights()
    {
        Show(image => image.Fade = (-50, 50));
        var seen = drawn.At((-50, -60), (-50, -20), (-50, 60));
        Assert.Equal((Blue, Black), (seen[0], seen[2]));
        Assert.InRange(seen[1].Blue, 170, 188);
    }

    [Fact]
    public void WhatHasNoPictureShowsNothing()
    {
        var atlas = new Atlas("atlas", picture, [new("corner", picture, SKRectI.Create(30, 30, 30, 30))]);
        var image = Show(image => image.Atlas = atlas);
        foreach (string name in new[] { "", "none", "unknown" })
        {
            image.SpriteName = name;
            Assert.Equal(Black, drawn.At(0, 0));
        }
        image.SpriteName = "corner";
        image.TakeNativeSize();
        Assert.Equal([White, Black], drawn.At((14, 14), (16, 16)));
        picture.Dispose();
        Assert.Equal(Black, drawn.At(0, 0));
    }
}
