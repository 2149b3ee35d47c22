using Orrik.Host;

namespace Velmora;

// What most popups look like, and how they move.
partial class Popup
{
    protected const float InnerWidth = Theme.Popups.Width - 2 * Theme.Popups.PaddingSide, TextDown = 26, ButtonsDown = 48;

    Image? backdrop;

    /// <summary>Whether another message shows once this one is gone: then the background stays dark.</summary>
    protected virtual bool HasMoreBelow => false;

    /// <summary>Puts the window before the blurred screen. It springs up when the popup opens, and sinks when it closes.</summary>
    protected void Dress(Widget window)
    {
        backdrop = Backdrop();
        Object.With(backdrop, window);
        var clips = Object.Add<ClipPlayer>();
        (clips.DefaultClip, clips.Unscaled) = (OpenClip, true); // also while the game stands still
        clips.Add(new Clip(OpenClip, 0.34)
            .Fade(window, 0, 1, Ease.OutQuad, (0, 0.14)).Scale(window, 0.8f, 1, Ease.OutBack, (0, 0.3)).Slide(window, new(0, -50), default, Ease.OutCubic, (0, 0.24)));
        clips.Add(new Clip(CloseClip, 0.18)
            .Fade(window, 1, 0, Ease.InQuad).Scale(window, 1, 0.88f, Ease.InCubic).Slide(window, default, new(0, -30), Ease.InCubic)
            .Number(share => backdrop.Alpha = HasMoreBelow || parentPopupTrack is { HasNext: true } ? 1 : share, 1, 0, Ease.InQuad));
    }

    /// <summary>An open popup goes out of sight for this one: its background stays as if only the window changed.</summary>
    protected void TakeBackground(Popup hidden)
    {
        if (parentPopupTrack == hidden.NestedTrack && hidden.backdrop is { Picture: { } same }) backdrop?.Picture = same;
        StayDark();
    }

    /// <summary>The next popup on the track is still without a background: this one stays until then.</summary>
    void LeaveCurtain()
    {
        if (parentPopupTrack is not { HasNext: true } track || backdrop is not { IsOn: true, Alpha: 1 }) return;
        var curtain = new Panel { Depth = Object.Get<Panel>()!.Depth };
        Object.Parent!.With(curtain);
        curtain.With(backdrop);
        track.Curtain = curtain.Object;
    }

    /// <summary>It may come back: then the old background shows until there is a new one.</summary>
    protected override void Enabled() => backdrop?.IsEnabled = backdrop.Picture != null;
    protected override void Disabled() => StayDark();

    void StayDark()
    {
        backdrop?.Object.Get<BlurredScreen>()?.UseTween = false;
        backdrop?.Alpha = 1;
    }
}
