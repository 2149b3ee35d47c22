using Orrik.Host;

namespace Velmora;

/// <summary>Replaces the texture of an image by a blurred version. This happens only once.</summary>
public sealed class BlurredTexture : BlurredImage
{
    bool blurred;

    public Image? OriginalTexture { get; set; }

    /// <summary>
    /// Prepares the first <see cref="BlurredTexture"/> below an object. The callback is called when the blurred texture
    /// is visible, or immediately if there is nothing to blur.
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
