using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// What most popups look like, and how they move.
partial class Popup
{
    const string DefaultButtons = "DEFAULT_BUTTON_TEXT";

    protected const float InnerWidth = Theme.Popups.Width - 2 * Theme.Popups.PaddingSide;
    protected const float TextDown = 26;
    protected const float ButtonsDown = 48;

    PopupBackground? background;
    bool leavesScreenFree;

    /// <summary>Whether another message shows once this one is gone: then the background stays dark.</summary>
    protected virtual bool HasMoreBelow => false;

    /// <summary>
    /// Puts the window before the blurred screen. It springs up when the popup opens, and sinks when it closes.
    /// </summary>
    protected void Dress(Widget window) =>
        Dress(
            window,
            dark: true,
            new Clip(OpenClip, 0.34)
                .Fade(window, 0, 1, Ease.OutQuad, (0, 0.14))
                .Scale(window, 0.8f, 1, Ease.OutBack, (0, 0.3))
                .Slide(window, new(0, -50), default, Ease.OutCubic, (0, 0.24)),
            new Clip(CloseClip, 0.18)
                .Fade(window, 1, 0, Ease.InQuad)
                .Scale(window, 1, 0.88f, Ease.InCubic)
                .Slide(window, default, new(0, -30), Ease.InCubic)
        );

    /// <summary>Lets the window slide in from a side, and out again.</summary>
    /// <param name="dark">
    /// Before the blurred screen; else the screen beside the window stays as it is, and takes touches.
    /// </param>
    protected void SlideIn(Widget window, Pivot side, bool dark = false)
    {
        Vector2 outside = side switch
        {
            Pivot.Left => new(-Screen.VisibleWidth, 0),
            Pivot.Right => new(Screen.VisibleWidth, 0),
            Pivot.Top => new(0, Screen.VisibleHeight),
            _ => new(0, -Screen.VisibleHeight),
        };
        leavesScreenFree = !dark;
        window.Object.Need<Trigger>(); // what is touched on it doesn't reach the screen below
        Dress(
            window,
            dark,
            new Clip(OpenClip, 0.4).Slide(window, outside, default),
            new Clip(CloseClip, 0.25).Slide(window, default, outside, Ease.InCubic)
        );
    }

    /// <summary>Fades in over the whole window and takes all touches. Toasts wait until it is gone.</summary>
    protected void Present(params ReadOnlySpan<Component> show)
    {
        Fill(show);
        HoldToasts();
    }

    /// <summary>They would lie over what it shows, from its first picture on.</summary>
    protected void HoldToasts() => Toast.WaitFor(this, () => IsOn || stage == Stage.Opening);

    /// <summary>The same for a page on which things are done: toasts tell how they went.</summary>
    protected void Fill(params ReadOnlySpan<Component> page)
    {
        var stage = Screenful().With(page);
        Dress(
            stage,
            dark: false,
            new Clip(OpenClip, 0.3).Fade(stage, 0, 1, Ease.OutQuad),
            new Clip(CloseClip, 0.3).Fade(stage, 1, 0, Ease.InQuad)
        );
    }

    /// <summary>
    /// An open popup goes out of sight for this one: its background stays as if only the window changed.
    /// </summary>
    protected void TakeBackground(Popup hidden)
    {
        if (parentPopupTrack == hidden.NestedTrack && hidden.background is { } same)
            background?.ShowSameAs(same);
        background?.StayDark();
    }

    // A button without words of its own gets those that all share.
    protected static string Positive(string text) =>
        string.IsNullOrEmpty(text) ? StringAccessor.Popup.GetPositiveButtonText(DefaultButtons) : text;

    protected static string Negative(string text) =>
        string.IsNullOrEmpty(text) ? StringAccessor.Popup.GetNegativeButtonText(DefaultButtons) : text;

    void Dress(Widget window, bool dark, Clip open, Clip close)
    {
        if (dark)
        {
            background = PopupBackground.New();
            Object.With(background);
            close.Number(
                share => background.Alpha = HasMoreBelow || parentPopupTrack is { HasNext: true } ? 1 : share,
                1,
                0,
                Ease.InQuad
            );
        }
        var clips = Object.With(window).Add<ClipPlayer>();
        (clips.DefaultClip, clips.Unscaled) = (OpenClip, true); // also while the game stands still
        clips.Add(open);
        clips.Add(close);
    }
}
