using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>Saves images of pages. No window opens for it.</summary>
static class Screenshots
{
    /// <summary>
    /// Sizes of the window, and what each adds to the name of the file. The additional shapes are small: that is
    /// faster, and enough to see the layout.
    /// </summary>
    static readonly (string Suffix, int Width, int Height)[] windowSizes =
    [
        ("", 1920, 1080),
        ("-4x3", 720, 540),
        ("-21x9", 1260, 540),
    ];

    static readonly TimeSpan loadingTimeout = TimeSpan.FromSeconds(20);
    static readonly SKPngEncoderOptions fastEncoding = new(SKPngEncoderFilterFlags.Sub, 1);

    /// <summary>
    /// Saves a page as PAGE.png, and with a suffix for each additional shape of window, and runs its checks.
    /// </summary>
    public static void Take(Type page, string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var (suffix, width, height) in windowSizes)
        {
            using var host = GameHost.CreateForTests(width: width, height: height);
            Template.Create<NightSky>(host.UiRoot);
            var instance = (Page)new Template(page).Create(host.UiRoot);
            for (double seconds = 0; seconds < instance.SecondsBeforeScreenshot; seconds += 1.0 / 60)
            {
                host.Step();
                // Wait for background work, so that the next frame shows its results.
                SpinWait.SpinUntil(static () => Background.IsIdle, loadingTimeout);
            }

            using var frame = host.Snapshot() ?? throw new InvalidOperationException("Nothing was drawn.");
            using var pixels = new Pixels(SKBitmap.FromImage(frame));
            using (var file = File.Create(Path.Combine(folder, Page.GetName(page) + suffix + ".png")))
                pixels.Bitmap.PeekPixels().Encode(file, fastEncoding);
            instance.Check(pixels);
        }
    }
}
