using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

/// <summary>Blurred pictures, and the backgrounds that are made of them.</summary>
public sealed class BlurTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();

    public BlurTests()
    {
        _ = WidgetScreen.Inst;
        host.Ui.With(new Shape(1920, 1080, SKColors.Red));
        host.Step();
    }

    public void Dispose() => host.Dispose();

    static byte[] Rgb(params byte[] greys) => [.. greys.SelectMany(static grey => new[] { grey, grey, grey })];

    [Fact]
    public void ASmallerPictureTakesTheMiddleOfEachPart()
    {
        Assert.Equal(Rgb(2, 6), SoftwareBlur.Resize(Rgb(0, 1, 2, 3, 4, 5, 6, 7), 8, 1, 2, 1));
        Assert.Equal(Rgb(2, 6), SoftwareBlur.Resize(Rgb(0, 1, 2, 3, 4, 5, 6, 7), 1, 8, 1, 2));
        Assert.Equal(Rgb(0, 1, 2), SoftwareBlur.Resize(Rgb(0, 1, 2), 3, 1, 3, 1));
    }

    [Theory]
    [InlineData(0, new byte[] { 0, 0, 90, 0, 0 })]
    [InlineData(1, new byte[] { 0, 30, 30, 30, 0 })]
    [InlineData(2, new byte[] { 18, 18, 18, 18, 18 })]
    [InlineData(50, new byte[] { 0, 0, 0, 0, 0 })]
    public void APointSpreadsOverItsNeighbours(int radius, byte[] expected)
    {
        foreach (var (width, height) in (ReadOnlySpan<(int, int)>)[(5, 1), (1, 5)])
        {
            var pixels = Rgb(0, 0, 90, 0, 0);
            SoftwareBlur.FastBoxBlur(pixels, width, height, radius);
            Assert.Equal(Rgb(expected), pixels);
        }
    }

    [Fact]
    public void TheSameFactorSharesAPictureAndAllComeInOneFrame()
    {
        List<Picture> pictures = [];
        foreach (int factor in (int[])[8, 4, 8, 0])
            SoftwareBlur.Instance!.RequestBlurTexture(
                new() { DownsamplingFactor = factor, OnCompleteHandler = pictures.Add }
            );
        host.Step();
        Assert.Equal(
            [(240, 136), (240, 136), (480, 270), (1920, 1080)],
            pictures.Select(static picture => (picture.Width, picture.Height))
        );
        Assert.Same(pictures[0], pictures[1]);
        Assert.Equal([255, 0, 0], pictures[0].ToPixels(alpha: false)[..3]);
        Assert.False(SoftwareBlur.Instance!.requested);
    }

    [Fact]
    public void ABackgroundShowsTheScreenWithoutItsOwnPopup()
    {
        var background = new Image();
        background.Object.Add<BlurredScreen>().UseTween = false;
        var popup = new Shape(1920, 1080, SKColors.Blue).With(background);
        host.Ui.With(popup);
        Assert.True(InputLock.LockInputState);
        int prepared = 0;
        BlurredScreen.Prepare(popup.Object, () => prepared++);
        host.Step();
        Assert.Equal(1, prepared);
        host.Step();
        Assert.Equal(
            (1, false, 1920, 1080),
            (prepared, InputLock.LockInputState, (int)background.Width, (int)background.Height)
        );
        Assert.Equal([255, 0, 0], background.Picture!.ToPixels(alpha: false)[..3]);
        Assert.False(popup.Object.Unseen);

        var first = background.Picture;
        popup.Object.Active = false;
        popup.Object.Active = true;
        host.Step();
        Assert.NotSame(first, background.Picture);
    }

    [Theory]
    [InlineData(2, 1, 8f / 9, 1)]
    [InlineData(1, 1, 1, 9f / 16)]
    public void ABackgroundOfAnotherShapeThanTheWindowIsCutNotSqueezed(int width, int height, float wide, float high)
    {
        var background = new Image(Picture.FromPixels(Rgb(new byte[width * height]), width, height, "another window"));
        background.Object.Add<BlurredScreen>();
        host.Ui.With(background);
        background.Object.Get<BlurredScreen>()!.UseTween = false;
        var picture = background.Picture;
        host.Step();
        background.Picture = picture;
        host.Step();
        Assert.Equal(
            [wide, high, 0.5f, 0.5f],
            new[] { background.Part.Width, background.Part.Height, background.Part.MidX, background.Part.MidY },
            (a, b) => Math.Abs(a - b) < 1e-5
        );
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void ABackgroundThatGoesBeforeItsPictureLeavesInputFree(bool shown)
    {
        var popup = new Widget().With(new BlurredScreen());
        popup.Object.Active = shown;
        host.Ui.With(popup);
        bool prepared = false;
        BlurredScreen.Prepare(popup.Object, () => prepared = true);
        Assert.True(InputLock.LockInputState);
        popup.Object.Destroy();
        host.Step();
        Assert.Equal((false, false), (prepared, InputLock.LockInputState));
    }

    [Fact]
    public void APictureIsBlurredOnce()
    {
        var image = new Image(Picture.FromPixels(Rgb([.. Enumerable.Repeat<byte>(90, 64)]), 8, 8, "grey"));
        image.Object.Add<BlurredTexture>().OriginalTexture = image;
        host.Ui.With(image);
        host.Step();
        var blurred = image.Picture!;
        for (int i = 0; i < 10; i++)
            host.Step();
        Assert.Equal(
            ("Blur", 2, new SKColor(64, 64, 64), false),
            (blurred.Name, blurred.Width, image.Color, InputLock.LockInputState)
        );

        image.Object.Active = false;
        image.Object.Active = true;
        host.Step();
        Assert.Same(blurred, image.Picture);
    }

    [Fact]
    public void WithoutABackgroundAPopupOpensAtOnce()
    {
        bool prepared = false;
        BlurredScreen.Prepare(new("popup"), () => prepared = true);
        Assert.True(prepared);
    }
}
