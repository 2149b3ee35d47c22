using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The background of a popup or page: what the screen showed before, blurred and darkened.</summary>
public sealed class BlurredScreen : BlurredImage
{
    const float FirstAlpha = 0.1f;

    Action? onPreparedCallback;
    bool initialized;

    Image tex => field ??= Object.GetOrAdd<Image>();

    /// <summary>
    /// Takes the picture for the background of this object, and calls back once it is there; without a background that
    /// is at once. The object itself isn't in the picture; it may still be switched off.
    /// </summary>
    /// <param name="excludedObject">Stands on the screen only until then, and isn't in the picture either.</param>
    public static void Prepare(SceneObject root, Action onPreparedCallback, SceneObject? excludedObject = null)
    {
        if (Find(root) is { IsEnabled: true } background)
            background.Do(onPreparedCallback, root, excludedObject);
        else
            onPreparedCallback();
    }

    public void Prepare(Action onPreparedCallback) => Do(onPreparedCallback, Object.Parent);

    protected override void Enabled()
    {
        if (!initialized)
            Do(null, Object.Parent);
    }

    /// <summary>The picture keeps its own shape when the window changes: what no longer fits is cut off.</summary>
    protected override void LateFrame()
    {
        if (tex.Texture is not { } texture)
            return;
        float relativeRatio = Screen.VisibleWidth / Screen.VisibleHeight * texture.Height / texture.Width;
        var (width, height) = (Math.Min(1, relativeRatio), Math.Min(1, 1 / relativeRatio));
        tex.SourceRect = SKRect.Create((1 - width) / 2, (1 - height) / 2, width, height);
    }

    /// <summary>The next time it shows another picture.</summary>
    protected override void Disabled()
    {
        initialized = false;
        tex.IsEnabled = false;
    }

    /// <summary>The first one that will be there when the object is.</summary>
    static BlurredScreen? Find(SceneObject root)
    {
        if (root.Get<BlurredScreen>() is { } own)
            return own;
        foreach (var child in root.Children)
            if (child.Active && Find(child) is { } found)
                return found;
        return null;
    }

    void Do(Action? callback, params SceneObject?[] excludedObjects)
    {
        initialized = true;
        onPreparedCallback += callback;
        if (SoftwareBlur.Instance is not { } blur)
        {
            NotifyPrepared();
            return;
        }
        if (UseTween)
            tex.Alpha = FirstAlpha; // what lies on it comes with the picture
        RequestImage(blur, Show, excludedObjects: excludedObjects);
    }

    void Show(Texture texture)
    {
        tex.IsEnabled = true;
        Object.GetOrAdd<Anchors>().SetTarget(GameHost.Current!.UiRoot); // as large as the window, also after that changed
        ShowImage(tex, texture, FirstAlpha, NotifyPrepared);
    }

    void NotifyPrepared()
    {
        var callback = onPreparedCallback;
        onPreparedCallback = null;
        callback?.Invoke();
    }
}
