using Orrik.Host;

namespace Velmora;

/// <summary>
/// The blurred and darkened screen behind a popup. Between two popups, the old background stays until the new one is
/// ready, so that the screen doesn't light up.
/// </summary>
sealed class PopupBackground : Component
{
    Image Image => field ??= Object.GetOrAdd<Image>();

    public float Alpha
    {
        set => Image.Alpha = value;
    }

    public static PopupBackground Create() => Layout.BlurredBackground().Object.Add<PopupBackground>();

    /// <summary>Shows the background at once instead of fading it in.</summary>
    public void SkipFadeIn()
    {
        Object.GetOrAdd<BlurredScreen>().UseTween = false;
        Alpha = 1;
    }

    /// <summary>
    /// Shows the same image as another background, so that only the windows in front of them seem to change.
    /// </summary>
    public void CopyFrom(PopupBackground other)
    {
        if (other.Image.Texture is { } texture)
            Image.Texture = texture;
    }

    /// <summary>
    /// Keeps the background on the screen after its popup is destroyed, until the next popup of the track has its own.
    /// </summary>
    public void KeepUntilNext(PopupTrack track, SceneObject popup)
    {
        if (Image is not { IsOn: true, Alpha: 1 })
            return;
        var panel = new Panel { Depth = popup.Get<Panel>()!.Depth };
        popup.Parent!.With(panel);
        track.RemainingBackground = panel.With(this).Object;
    }

    /// <summary>Shows the previous image when a hidden popup reappears, until there is a new one.</summary>
    protected override void Enabled() => Image.IsEnabled = Image.Texture != null;

    /// <summary>When a hidden popup reappears, its background must not fade in again.</summary>
    protected override void Disabled() => SkipFadeIn();
}
