using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The background of a popup or page: a blurred and darkened image of what the screen showed before.
/// </summary>
public sealed class BlurredScreen : BlurredImage
{
    const float FirstAlpha = 0.1f;

    Action? onPreparedCallback;
    bool initialized;

    Image tex => field ??= Object.GetOrAdd<Image>();

    /// <summary>
    /// Captures the image for the background of a popup or page that is about to be shown. The popup or page itself is
    /// not part of the image, and may still be inactive.
    /// </summary>
    /// <param name="root">Object of the popup or page.</param>
    /// <param name="prepared">
    /// Called when the image is available, or at once if there is no such background.
    /// </param>
    /// <param name="excludedObject">
    /// Another object to leave out of the image, because it will be hidden by then.
    /// </param>
    public static void Prepare(SceneObject root, Action prepared, SceneObject? excludedObject = null)
    {
        if (Find(root) is { IsEnabled: true } background)
            background.Do(prepared, root, excludedObject);
        else
            prepared();
    }

    public void Prepare(Action prepared) => Do(prepared, Object.Parent);

    protected override void Enabled()
    {
        if (!initialized)
            Do(callback: null, Object.Parent);
    }

    /// <summary>
    /// Crops the image instead of distorting it when the window has another aspect ratio than before.
    /// </summary>
    protected override void LateFrame()
    {
        if (tex.Texture is not { } texture)
            return;
        float relativeRatio = Screen.VisibleWidth / Screen.VisibleHeight * texture.Height / texture.Width;
        float width = Math.Min(1, relativeRatio);
        float height = Math.Min(1, 1 / relativeRatio);
        tex.SourceRect = SKRect.Create((1 - width) / 2, (1 - height) / 2, width, height);
    }

    /// <summary>Makes the background request a new image the next time it is shown.</summary>
    protected override void Disabled()
    {
        initialized = false;
        tex.IsEnabled = false;
    }

    /// <summary>Returns the first background on the object or on its active descendants.</summary>
    static BlurredScreen? Find(SceneObject root)
    {
        if (root.Get<BlurredScreen>() is { } own)
            return own;
        foreach (var child in root.Children)
            if (child.Active && Find(child) is { } found)
                return found;
        return null;
    }

    /// <summary>Requests a new image.</summary>
    /// <param name="callback">Called when the image is shown, or at once if no image can be created.</param>
    void Do(Action? callback, params SceneObject?[] excludedObjects)
    {
        initialized = true;
        onPreparedCallback += callback;
        if (SoftwareBlur.Instance is not { } blur)
        {
            NotifyPrepared();
            return;
        }
        // The alpha also applies to the children of the background, so they fade in together with it.
        if (UseTween)
            tex.Alpha = FirstAlpha;
        // Toasts stay visible above the popup or page.
        RequestImage(blur, Show, excludedObjects: [.. excludedObjects, Toast.ToastObject]);
    }

    void Show(Texture texture)
    {
        tex.IsEnabled = true;
        // Keep the size of the window, even when it is resized later.
        Object.GetOrAdd<Anchors>().SetTarget(GameHost.Current!.UiRoot);
        tex.IsOpaqueBackground = texture.Image.Info.IsOpaque;
        ShowImage(tex, texture, FirstAlpha, NotifyPrepared);
    }

    void NotifyPrepared()
    {
        var callback = onPreparedCallback;
        onPreparedCallback = null;
        callback?.Invoke();
    }
}
