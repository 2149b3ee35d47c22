using Orrik.Host;

namespace Velmora;

/// <summary>
/// The blurred screen behind a popup. From one popup to the next it stays dark: the old one remains until the new one
/// is there.
/// </summary>
sealed class PopupBackground : Component
{
    Image picture => field ??= Object.Need<Image>();

    public float Alpha
    {
        set => picture.Alpha = value;
    }

    public static PopupBackground New() => Layout.Backdrop().Object.Add<PopupBackground>();

    /// <summary>From now on it doesn't fade in.</summary>
    public void StayDark()
    {
        Object.Need<BlurredScreen>().UseTween = false;
        Alpha = 1;
    }

    /// <summary>Shows what that one shows: only the windows before them seem to change.</summary>
    public void ShowSameAs(PopupBackground other)
    {
        if (other.picture.Picture is { } same)
            picture.Picture = same;
    }

    /// <summary>
    /// Its popup goes, and the next one has no background yet: until then this one stands at the same depth.
    /// </summary>
    public void StayFor(PopupTrack track, SceneObject popup)
    {
        if (picture is not { IsOn: true, Alpha: 1 })
            return;
        var curtain = new Panel { Depth = popup.Get<Panel>()!.Depth };
        popup.Parent!.With(curtain);
        track.Curtain = curtain.With(this).Object;
    }

    /// <summary>A hidden popup may come back: then the old picture shows until there is a new one.</summary>
    protected override void Enabled() => picture.IsEnabled = picture.Picture != null;

    protected override void Disabled() => StayDark();
}
