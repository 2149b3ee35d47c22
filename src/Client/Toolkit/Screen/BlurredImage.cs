using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>What a blurred and darkened picture is made like, and how it appears.</summary>
public abstract class BlurredImage : Component
{
    const double FadeDelay = 0.01;
    const double FadeSeconds = 0.1;

    public int DownsamplingFactor { get; set; } = 8;
    public int BlurRadius { get; set; } = 16;
    public int IterationCount { get; set; } = 2;

    /// <summary>Fades in.</summary>
    public bool UseTween { get; set; } = true;
    public SKColor ColorTint { get; set; } = new(64, 64, 64);

    /// <summary>Asks for the picture; until it is there, input is locked.</summary>
    /// <param name="original">Blurred in place of the screen.</param>
    /// <param name="excludedObjects">Left out of the screen's picture.</param>
    private protected void RequestImage(
        SoftwareBlur blur,
        Action<Texture> show,
        Texture? original = null,
        params SceneObject?[] excludedObjects
    )
    {
        var locked = InputLock.Acquire(this);
        blur.RequestBlurTexture(
            new()
            {
                DownsamplingFactor = DownsamplingFactor,
                BlurRadius = BlurRadius,
                IterationCount = IterationCount,
                OriginalTexture = original,
                ExcludedObjects = [.. excludedObjects.OfType<SceneObject>()],
                OnCompleteHandler = texture =>
                {
                    using (locked)
                        if (IsAlive)
                            show(texture);
                },
            }
        );
    }

    /// <summary>Shows the picture, tells of it, and fades it in.</summary>
    private protected void ShowImage(Image image, Texture texture, float firstAlpha, Action shown)
    {
        image.Texture = texture;
        image.Color = UseTween ? ColorTint.WithAlpha((byte)(255 * firstAlpha)) : ColorTint;
        shown();
        if (UseTween && image.IsAlive)
            image.TintTo(ColorTint, FadeSeconds, FadeDelay);
    }
}
