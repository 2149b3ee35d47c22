using Orrik.Host;

namespace Velmora;

/// <summary>Shows the picture of an image blurred from now on. It does so once.</summary>
public sealed class BlurredTexture : BlurredImage
{
    bool blurred;

    public Image? OriginalTexture { get; set; }

    /// <summary>
    /// Blurs the picture below this object, and calls back once that is done; at once where there is none.
    /// </summary>
    public static void Prepare(SceneObject root, Action onPreparedCallback)
    {
        if (root.FindInChildren<BlurredTexture>() is { } found)
            found.Prepare(onPreparedCallback);
        else
            onPreparedCallback();
    }

    public void Prepare(Action? onPreparedCallback)
    {
        blurred = true;
        if (SoftwareBlur.Instance is { } blur && OriginalTexture is { Texture: { IsAlive: true } original } image)
            RequestImage(blur, result => ShowImage(image, result, 0, () => onPreparedCallback?.Invoke()), original);
        else
            onPreparedCallback?.Invoke();
    }

    protected override void Enabled()
    {
        if (!blurred)
            Prepare(null);
    }
}
