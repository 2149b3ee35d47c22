using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// The common backgrounds, animations and texts of popups.
partial class Popup
{
    const string DefaultButtonTextKey = "DEFAULT_BUTTON_TEXT";

    protected const float ContentWidth = Theme.Popups.Width - 2 * Theme.Popups.PaddingSide;
    protected const float TextGap = 26;
    protected const float GapAboveButtons = 48;

    PopupBackground? background;
    bool allowsScreenInput;

    /// <summary>Whether another message appears once this popup is closed. If so, the background stays dark.</summary>
    protected virtual bool HasNextMessage => false;

    /// <summary>Shows a window in front of the blurred screen, with the usual opening and closing animations.</summary>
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

    /// <summary>Shows a window that slides in from a side of the screen, and out again when the popup closes.</summary>
    /// <param name="dark">
    /// Whether to blur and darken the screen behind the window. If not, the player can still use the screen beside it.
    /// </param>
    protected void SetSlidingContent(Widget window, Pivot side, bool dark = false)
    {
        // The window may be at the edge of the safe area or, in wide windows of the game, at that of the virtual
        // screen.
        float edgeDistance = Math.Max(WidgetScreen.Inst.SideMargin, (Screen.VisibleWidth - Screen.Width) / 2);
        Vector2 outside = side switch
        {
            Pivot.Left => new(-window.Width - 2 * Theme.Margin - edgeDistance, 0),
            Pivot.Right => new(window.Width + 2 * Theme.Margin + edgeDistance, 0),
            Pivot.Top => new(0, window.Height + 2 * Theme.Margin),
            _ => new(0, -window.Height - 2 * Theme.Margin),
        };
        allowsScreenInput = !dark;
        window.Object.GetOrAdd<Trigger>(); // Keeps touches on the window from reaching the screen below.
        SetContent(
            window,
            dark,
            new Clip(OpenClip, 0.3).Slide(window, outside, default),
            new Clip(CloseClip, 0.15).Slide(window, default, outside, Ease.InCubic)
        );
    }

    /// <summary>
    /// Shows content that fades in over the whole screen and takes all touches. Toasts wait until the popup is closed.
    /// </summary>
    protected void SetOverlayContent(params ReadOnlySpan<Component> content)
    {
        SetPageContent(content);
        SuspendToasts();
    }

    /// <summary>
    /// Makes toasts wait from the start of the opening until the popup is closed, because they would cover its content.
    /// </summary>
    protected void SuspendToasts() => Toast.SuspendWhile(this, () => IsOn || stage == Stage.Opening);

    /// <summary>Shows a full-screen page that fades in and takes all touches. Toasts stay visible on it.</summary>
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
    /// Takes over the background of a popup that this one hides, so that only the window seems to change.
    /// </summary>
    protected void TakeOverBackground(Popup hidden)
    {
        if (parentPopupTrack == hidden.NestedTrack && hidden.background is { } hiddenBackground)
            background?.CopyFrom(hiddenBackground);
        background?.SkipFadeIn();
    }

    // Buttons without a text get the default text.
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
                alpha =>
                {
                    bool staysDark = HasNextMessage || parentPopupTrack is { HasNext: true };
                    background.Alpha = staysDark ? 1 : alpha;
                },
                1,
                0,
                Ease.InQuad
            );
        }
        var animations = Object.With(window).Add<AnimationPlayer>();
        animations.DefaultClip = OpenClip;

        // With unscaled time, popups also open and close while the game is paused.
        animations.UsesUnscaledTime = true;
        animations.Add(open);
        animations.Add(close);
    }
}
