using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Shows the picture of an image blurred from now on. It does so once.</summary>
public sealed class BlurredTexture : Component
{
    bool blurred;

    public Image? OriginalTexture { get; set; }
    public int DownsamplingFactor { get; set; } = 8;
    public int BlurRadius { get; set; } = 16;
    public int IterationCount { get; set; } = 2;
    public SKColor ColorTint { get; set; } = new(64, 64, 64);

    /// <summary>Blurs the picture below this object, and calls back once that is done; at once where there is none.</summary>
    public static void Prepare(SceneObject root, Action onPreparedCallback)
    {
        if (root.Below<BlurredTexture>() is { } found) found.Do(onPreparedCallback);
        else onPreparedCallback();
    }

    protected override void Enabled()
    {
        if (!blurred) Do(null);
    }

    void Do(Action? prepared)
    {
        blurred = true;
        if (SoftwareBlur.Instance is not { } blur || OriginalTexture?.Picture is not { Alive: true } picture)
        {
            prepared?.Invoke();
            return;
        }
        var locked = InputLock.Take(this);
        blur.RequestBlurTexture(new()
        {
            DownsamplingFactor = DownsamplingFactor, BlurRadius = BlurRadius, IterationCount = IterationCount, OriginalTexture = picture,
            OnCompleteHandler = result =>
            {
                using (locked)
                    if (Alive && OriginalTexture.Alive)
                    {
                        (OriginalTexture.Picture, OriginalTexture.Color) = (result, ColorTint);
                        prepared?.Invoke();
                    }
            },
        });
    }
}
