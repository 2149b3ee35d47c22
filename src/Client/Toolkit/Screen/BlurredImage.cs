using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Base class of components that show a blurred and darkened image.</summary>
public abstract class BlurredImage : Component
{
    const double FadeDelay = 0.01;
    const double FadeSeconds = 0.1;

    public int DownsamplingFactor { get; set; } = 8;

    /// <inheritdoc cref="SoftwareBlur.RequestContext.BlurRadius"/>
    public int BlurRadius { get; set; } = 16;
    public int IterationCount { get; set; } = 2;

    /// <summary>Whether the image fades in.</summary>
    public bool UseTween { get; set; } = true;
    public SKColor ColorTint { get; set; } = new(64, 64, 64);

    /// <summary>Requests the image. Input is locked until it is available.</summary>
    /// <param name="original">Texture to blur instead of the screen.</param>
    /// <param name="excludedObjects">Objects to leave out when the screen is captured.</param>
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

    /// <summary>Shows the image and fades it in.</summary>
    /// <param name="shown">Called when the image is visible, before it fades in.</param>
    private protected void ShowImage(Image image, Texture texture, float firstAlpha, Action shown)
    {
        image.Texture = texture;
        image.Color = UseTween ? ColorTint.WithAlpha((byte)(255 * firstAlpha)) : ColorTint;
        shown();
        if (UseTween && image.IsAlive)
            image.TintTo(ColorTint, FadeSeconds, FadeDelay);
    }
}
