using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>What a blurred and darkened picture is made like, and how it appears.</summary>
public abstract class BlurredPicture : Component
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
    /// <param name="without">Left out of the screen's picture.</param>
    private protected void Request(
        SoftwareBlur blur,
        Action<Picture> show,
        Picture? original = null,
        params SceneObject?[] without
    )
    {
        var locked = InputLock.Take(this);
        blur.RequestBlurTexture(
            new()
            {
                DownsamplingFactor = DownsamplingFactor,
                BlurRadius = BlurRadius,
                IterationCount = IterationCount,
                OriginalTexture = original,
                Without = [.. without.OfType<SceneObject>()],
                OnCompleteHandler = picture =>
                {
                    using (locked)
                        if (Alive)
                            show(picture);
                },
            }
        );
    }

    /// <summary>Shows the picture, tells of it, and fades it in.</summary>
    private protected void Show(Image image, Picture picture, float firstAlpha, Action shown)
    {
        image.Picture = picture;
        image.Color = UseTween ? ColorTint.WithAlpha((byte)(255 * firstAlpha)) : ColorTint;
        shown();
        if (UseTween && image.Alive)
            image.TintTo(ColorTint, FadeSeconds, FadeDelay);
    }
}
