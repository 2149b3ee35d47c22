using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>Draws pages without a window.</summary>
static class Screenshots
{
    /// <summary>
    /// The window's shapes, and what they add to the file's name. Small ones are drawn faster, and show as well what
    /// lies where.
    /// </summary>
    static readonly (string Suffix, int Width, int Height)[] windowSizes =
    [
        ("", 1920, 1080),
        ("-4x3", 720, 540),
        ("-21x9", 1260, 540),
    ];

    static readonly TimeSpan loadingTimeout = TimeSpan.FromSeconds(20);
    static readonly SKPngEncoderOptions fastEncoding = new(SKPngEncoderFilterFlags.Sub, 1);

    /// <summary>Draws one page in every shape as PAGE.png and looks for its faults.</summary>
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
                SpinWait.SpinUntil(static () => Background.IsIdle, loadingTimeout); // what loads meanwhile comes in the next frame
            }

            using var frame = host.Snapshot() ?? throw new InvalidOperationException("Nothing was drawn.");
            using var pixels = new Pixels(SKBitmap.FromImage(frame));
            using (var file = File.Create(Path.Combine(folder, Page.GetName(page) + suffix + ".png")))
                pixels.Bitmap.PeekPixels().Encode(file, fastEncoding);
            instance.Check(pixels);
        }
    }
}
