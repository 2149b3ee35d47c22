using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>
/// Renders large screens at a lower resolution, which a table of rules determines. The window keeps its size, and the
/// rendered image is scaled up to it.
/// </summary>
public static class LowResolution
{
    /// <summary>Screens of a smaller height keep their resolution.</summary>
    const int MinReducedHeight = 720;

    /// <summary>From this height on, the resolution is halved instead of following the rules.</summary>
    const int MinHalvedHeight = 1920;

    /// <summary>Render sizes for screens of exactly these sizes.</summary>
    static readonly Dictionary<(int Width, int Height), (int Width, int Height)> exactSizes = new()
    {
        [(2732, 2048)] = (1536, 1152),
        [(2224, 1668)] = (1440, 1080),
        [(2048, 1536)] = (1280, 960),
        [(1920, 1080)] = (1336, 750),
        [(1336, 750)] = (1136, 640),
        [(2436, 1125)] = (2436, 1125),
        [(1136, 640)] = (1136, 640),
        [(2880, 1440)] = (1920, 960),
        [(2960, 1440)] = (2220, 1080),
    };

    /// <summary>
    /// Render heights for other screens that are not halved. The rule with the nearest screen height applies, and the
    /// aspect ratio stays the same. The first rule is for heights between 1744 and <see cref="MinHalvedHeight"/>.
    /// </summary>
    static readonly (int ScreenHeight, int RenderHeight)[] heightRules =
    [
        (2048, 1152),
        (1440, 960),
        (1080, 720),
        (720, 640),
    ];

    /// <summary>
    /// Turns the lower resolution on or off. While it is on, it is adjusted whenever the window changes its size.
    /// </summary>
    public static void Apply(bool useLowResolution)
    {
        Screen.Changed -= UpdateRenderSize;
        if (useLowResolution)
        {
            Screen.Changed += UpdateRenderSize;
            UpdateRenderSize();
        }
        else
            Screen.SetRenderSize(null);
    }

    static void UpdateRenderSize()
    {
        var (width, height) = GetRenderSize(Screen.PixelWidth, Screen.PixelHeight);
        if ((width, height) == (Screen.RenderWidth, Screen.RenderHeight))
            return;
        double ratio = (double)width * height / ((double)Screen.PixelWidth * Screen.PixelHeight);
        Debug.Log($"SetResolution: {width}x{height}\nPixel count ratio: {(1 - ratio) * 100}%");
        Screen.SetRenderSize((width, height));
    }

    static (int Width, int Height) GetRenderSize(int width, int height)
    {
        if (exactSizes.TryGetValue((width, height), out var target))
            return target;
        if (height < MinReducedHeight)
            return (width, height);
        if (height >= MinHalvedHeight)
            return (width / 2, height / 2);
        int targetHeight = heightRules.MinBy(rule => Math.Abs(rule.ScreenHeight - height)).RenderHeight;
        return (width * targetHeight / height, targetHeight);
    }
}
