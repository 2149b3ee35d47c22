using Orrik.Host;

namespace Velmora;

/// <summary>
/// The blurred screen behind a popup. From one popup to the next it stays dark: the old one remains until the new one
/// is there.
/// </summary>
sealed class PopupBackground : Component
{
    Image image => field ??= Object.GetOrAdd<Image>();

    public float Alpha
    {
        set => image.Alpha = value;
    }

    public static PopupBackground Create() => Layout.BlurredBackground().Object.Add<PopupBackground>();

    /// <summary>From now on it doesn't fade in.</summary>
    public void SkipFadeIn()
    {
        Object.GetOrAdd<BlurredScreen>().UseTween = false;
        Alpha = 1;
    }

    /// <summary>Shows what that one shows: only the windows before them seem to change.</summary>
    public void CopyFrom(PopupBackground other)
    {
        if (other.image.Texture is { } texture)
            image.Texture = texture;
    }

    /// <summary>
    /// Its popup goes, and the next one has no background yet: until then this one stands at the same depth.
    /// </summary>
    public void KeepUntilNext(PopupTrack track, SceneObject popup)
    {
        if (image is not { IsOn: true, Alpha: 1 })
            return;
        var panel = new Panel { Depth = popup.Get<Panel>()!.Depth };
        popup.Parent!.With(panel);
        track.RemainingBackground = panel.With(this).Object;
    }

    /// <summary>A hidden popup may come back: then the old picture shows until there is a new one.</summary>
    protected override void Enabled() => image.IsEnabled = image.Texture != null;

    protected override void Disabled() => SkipFadeIn();
}
