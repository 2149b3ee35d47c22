/*
 * Tests the blur on three levels: the functions that resize and blur pixels, the requests that
 * SoftwareBlur.Instance collects and answers in the next frame, and the components that show the
 * result. Each test has its own host with a red screen of 1920 x 1080, so a correct picture of the
 * screen is pure red and any other color shows that something else was captured. Input is locked
 * from the moment a background waits for its picture, and the tests check that it is unlocked
 * again in each case.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

/// <summary>Blurred pictures, and the backgrounds that show them.</summary>
public sealed class BlurTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();

    public BlurTests()
    {
        _ = WidgetScreen.Inst;
        host.UiRoot.With(new Shape(1920, 1080, SKColors.Red));
        host.Step();
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Repeats each gray value three times, as the blur works on pixels of three bytes, without
    /// alpha.
    /// </summary>
    static byte[] CreateGrayPixels(params byte[] grays) =>
        [.. grays.SelectMany(static gray => new[] { gray, gray, gray })];

    [Fact]
    public void Resizing_takes_the_pixel_in_the_center_of_each_part()
    {
        // Going from 8 pixels to 2, each part has 4 pixels, and the one at offset 4 / 2 = 2 is
        // taken: pixels 2 and 6. The next line does the same with rows.
        Assert.Equal(CreateGrayPixels(2, 6), SoftwareBlur.Resize(CreateGrayPixels(0, 1, 2, 3, 4, 5, 6, 7), 8, 1, 2, 1));
        Assert.Equal(CreateGrayPixels(2, 6), SoftwareBlur.Resize(CreateGrayPixels(0, 1, 2, 3, 4, 5, 6, 7), 1, 8, 1, 2));
        Assert.Equal(CreateGrayPixels(0, 1, 2), SoftwareBlur.Resize(CreateGrayPixels(0, 1, 2), 3, 1, 3, 1));
    }

    /// <summary>
    /// Each pixel becomes the sum of its window divided by 2 * radius + 1, also at the edges: 90 /
    /// 3 = 30 and 90 / 5 = 18. With a radius of 50, 90 / 101 is rounded down to 0.
    /// </summary>
    [Theory]
    [InlineData(0, new byte[] { 0, 0, 90, 0, 0 })]
    [InlineData(1, new byte[] { 0, 30, 30, 30, 0 })]
    [InlineData(2, new byte[] { 18, 18, 18, 18, 18 })]
    [InlineData(50, new byte[] { 0, 0, 0, 0, 0 })]
    public void A_point_is_spread_over_its_neighbors(int radius, byte[] expected)
    {
        foreach (var (width, height) in (ReadOnlySpan<(int, int)>)[(5, 1), (1, 5)])
        {
            var pixels = CreateGrayPixels(0, 0, 90, 0, 0);
            SoftwareBlur.FastBoxBlur(pixels, width, height, radius);
            Assert.Equal(CreateGrayPixels(expected), pixels);
        }
    }

    [Fact]
    public void Requests_with_the_same_factor_share_a_picture_and_all_are_answered_in_one_frame()
    {
        List<Texture> pictures = [];
        foreach (int factor in (int[])[8, 4, 8, 0])
            SoftwareBlur.Instance!.RequestBlurTexture(
                new() { DownsamplingFactor = factor, OnCompleteHandler = pictures.Add }
            );
        host.Step();
        // The answers come grouped by factor, 8, 8, 4, 0, and not in the order of the requests. A
        // height of 1080 / 8 = 135 becomes 136, and a factor of 0 keeps the full size.
        Assert.Equal(
            [(240, 136), (240, 136), (480, 270), (1920, 1080)],
            pictures.Select(static picture => (picture.Width, picture.Height))
        );
        Assert.Same(pictures[0], pictures[1]);
        Assert.Equal([255, 0, 0], pictures[0].ToPixels(alpha: false)[..3]);
        Assert.False(SoftwareBlur.Instance!.requested);
    }

    [Fact]
    public void The_background_of_a_popup_shows_the_screen_without_the_popup()
    {
        var background = new Image();
        background.Object.Add<BlurredScreen>().UseTween = false;
        var popup = new Shape(1920, 1080, SKColors.Blue).With(background);
        host.UiRoot.With(popup);
        // Adding the background is enough to lock the input, even before Prepare is called.
        Assert.True(InputLock.LockInputState);
        int prepared = 0;
        BlurredScreen.Prepare(popup.Object, () => prepared++);
        host.Step();
        Assert.Equal(1, prepared);
        // The second frame must not call the callback again.
        host.Step();
        Assert.Equal(
            (1, false, 1920, 1080),
            (prepared, InputLock.LockInputState, (int)background.Width, (int)background.Height)
        );
        // Red means that the blue popup is not in the picture, although it covers the screen. It
        // must not stay hidden after that.
        Assert.Equal([255, 0, 0], background.Texture!.ToPixels(alpha: false)[..3]);
        Assert.False(popup.Object.IsHidden);

        var first = background.Texture;
        // The screen may have changed while the popup was inactive, so activating it has to take a
        // new picture.
        popup.Object.Active = false;
        popup.Object.Active = true;
        host.Step();
        Assert.NotSame(first, background.Texture);
    }

    /// <summary>A toast stays visible above the popup.</summary>
    [Fact]
    public void The_background_of_a_popup_does_not_show_toasts()
    {
        Toast.Instance.ShowMiddleToast("A message");
        // The frames give the toast time to appear. Without them, the test could pass because
        // there is nothing to see yet.
        for (int i = 0; i < 30; i++)
            host.Step();
        var background = new Image();
        background.Object.Add<BlurredScreen>().UseTween = false;
        host.UiRoot.With(background);
        host.Step();
        Assert.Equal(
            [new SKColor(255, 0, 0)],
            background.Texture!.ToPixels(alpha: false).Chunk(3).Select(ToColor).Distinct()
        );

        static SKColor ToColor(byte[] pixel) => new(pixel[0], pixel[1], pixel[2]);
    }

    /// <summary>
    /// The screen is 16:9. A picture of 2:1 is too wide and shows (16 / 9) / 2 = 8 / 9 of its
    /// width, and a square one is too high and shows 9 / 16 of its height. The visible part stays
    /// centered at 0.5.
    /// </summary>
    [Theory]
    [InlineData(2, 1, 8f / 9, 1)]
    [InlineData(1, 1, 1, 9f / 16)]
    public void A_background_with_another_aspect_ratio_is_cropped_and_not_distorted(
        int width,
        int height,
        float visibleWidth,
        float visibleHeight
    )
    {
        var background = new Image(
            Texture.FromPixels(CreateGrayPixels(new byte[width * height]), width, height, "another window")
        );
        background.Object.Add<BlurredScreen>();
        host.UiRoot.With(background);
        background.Object.Get<BlurredScreen>()!.UseTween = false;
        var picture = background.Texture;
        host.Step();
        // Sets the test's own picture again after the first frame, so that the second one crops it
        // and not a picture with the shape of the screen.
        background.Texture = picture;
        host.Step();
        Assert.Equal(
            [visibleWidth, visibleHeight, 0.5f, 0.5f],
            new[]
            {
                background.SourceRect.Width,
                background.SourceRect.Height,
                background.SourceRect.MidX,
                background.SourceRect.MidY,
            },
            (a, b) => Math.Abs(a - b) < 1e-5
        );
    }

    /// <summary>
    /// Prepare locks the input for an inactive popup as well. Destroying it has to unlock the input
    /// without calling the callback, as there is no popup left to open.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void Input_is_unlocked_if_the_background_is_destroyed_before_its_picture_arrives(bool isActive)
    {
        var popup = new Widget().With(new BlurredScreen());
        popup.Object.Active = isActive;
        host.UiRoot.With(popup);
        bool prepared = false;
        BlurredScreen.Prepare(popup.Object, () => prepared = true);
        Assert.True(InputLock.LockInputState);
        popup.Object.Destroy();
        host.Step();
        Assert.Equal((false, false), (prepared, InputLock.LockInputState));
    }

    [Fact]
    public void Waiting_requests_get_a_usable_texture_when_the_blur_is_destroyed()
    {
        Texture? received = null;
        SoftwareBlur.Instance!.RequestBlurTexture(new() { OnCompleteHandler = texture => received = texture });
        // No frame runs after the request, so it is still waiting here. The callback has to come
        // from Destroy itself.
        SoftwareBlur.Instance!.Destroy();
        Assert.True(received?.IsAlive);
    }

    [Fact]
    public void A_texture_is_blurred_only_once()
    {
        var image = new Image(Texture.FromPixels(CreateGrayPixels([.. Enumerable.Repeat<byte>(90, 64)]), 8, 8, "gray"));
        image.Object.Add<BlurredTexture>().OriginalTexture = image;
        host.UiRoot.With(image);
        host.Step();
        var blurred = image.Texture!;
        // If each frame blurred the result again, these frames would change the texture and the
        // color further.
        for (int i = 0; i < 10; i++)
            host.Step();
        Assert.Equal(
            ("Blur", 2, new SKColor(64, 64, 64), false),
            (blurred.Name, blurred.Width, image.Color, InputLock.LockInputState)
        );

        image.Object.Active = false;
        // Unlike a BlurredScreen, which takes a new picture when activated, this component keeps
        // its texture.
        image.Object.Active = true;
        host.Step();
        Assert.Same(blurred, image.Texture);
    }

    [Fact]
    public void A_popup_without_a_background_opens_at_once()
    {
        bool prepared = false;
        // The object has no BlurredScreen, so there is nothing to wait for, and the callback runs
        // inside Prepare, without a frame.
        BlurredScreen.Prepare(new("popup"), () => prepared = true);
        Assert.True(prepared);
    }
}
