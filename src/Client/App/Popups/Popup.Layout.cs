using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// What most popups look like, and how they move.
partial class Popup
{
    const string DefaultButtonTextKey = "DEFAULT_BUTTON_TEXT";

    protected const float ContentWidth = Theme.Popups.Width - 2 * Theme.Popups.PaddingSide;
    protected const float TextGap = 26;
    protected const float GapAboveButtons = 48;

    PopupBackground? background;
    bool allowsScreenInput;

    /// <summary>Whether another message shows once this one is gone: then the background stays dark.</summary>
    protected virtual bool HasNextMessage => false;

    /// <summary>
    /// Puts the window before the blurred screen. It springs up when the popup opens, and sinks when it closes.
    /// </summary>
    protected void SetContent(Widget window) =>
        SetContent(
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
    protected void SetSlidingContent(Widget window, Pivot side, bool dark = false)
    {
        Vector2 outside = side switch
        {
            Pivot.Left => new(-Screen.VisibleWidth, 0),
            Pivot.Right => new(Screen.VisibleWidth, 0),
            Pivot.Top => new(0, Screen.VisibleHeight),
            _ => new(0, -Screen.VisibleHeight),
        };
        allowsScreenInput = !dark;
        window.Object.GetOrAdd<Trigger>(); // what is touched on it doesn't reach the screen below
        SetContent(
            window,
            dark,
            new Clip(OpenClip, 0.4).Slide(window, outside, default),
            new Clip(CloseClip, 0.25).Slide(window, default, outside, Ease.InCubic)
        );
    }

    /// <summary>Fades in over the whole window and takes all touches. Toasts wait until it is gone.</summary>
    protected void SetOverlayContent(params ReadOnlySpan<Component> content)
    {
        SetPageContent(content);
        SuspendToasts();
    }

    /// <summary>They would lie over what it shows, from its first picture on.</summary>
    protected void SuspendToasts() => Toast.SuspendWhile(this, () => IsOn || stage == Stage.Opening);

    /// <summary>The same for a page on which things are done: toasts tell how they went.</summary>
    protected void SetPageContent(params ReadOnlySpan<Component> content)
    {
        var window = TouchBlocker().With(content);
        SetContent(
            window,
            dark: false,
            new Clip(OpenClip, 0.3).Fade(window, 0, 1, Ease.OutQuad),
            new Clip(CloseClip, 0.3).Fade(window, 1, 0, Ease.InQuad)
        );
    }

    /// <summary>
    /// An open popup goes out of sight for this one: its background stays as if only the window changed.
    /// </summary>
    protected void TakeOverBackground(Popup hidden)
    {
        if (parentPopupTrack == hidden.NestedTrack && hidden.background is { } hiddenBackground)
            background?.CopyFrom(hiddenBackground);
        background?.SkipFadeIn();
    }

    // A button without words of its own gets those that all share.
    protected static string GetPositiveText(string text) =>
        string.IsNullOrEmpty(text) ? StringAccessor.Popup.GetPositiveButtonText(DefaultButtonTextKey) : text;

    protected static string GetNegativeText(string text) =>
        string.IsNullOrEmpty(text) ? StringAccessor.Popup.GetNegativeButtonText(DefaultButtonTextKey) : text;

    void SetContent(Widget window, bool dark, Clip open, Clip close)
    {
        if (dark)
        {
            background = PopupBackground.Create();
            Object.With(background);
            close.Animate(
                alpha => background.Alpha = HasNextMessage || parentPopupTrack is { HasNext: true } ? 1 : alpha,
                1,
                0,
                Ease.InQuad
            );
        }
        var animations = Object.With(window).Add<AnimationPlayer>();
        (animations.DefaultClip, animations.UsesUnscaledTime) = (OpenClip, true); // also while the game stands still
        animations.Add(open);
        animations.Add(close);
    }
}
