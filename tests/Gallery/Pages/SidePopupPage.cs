/*
 * Shows popups over a scene with a gold star and checks by sampled pixels what stays visible.
 * Started prepares the camera of the UI and opens the first popup through the virtual ShowFirst,
 * while the buttons open more through Show. Show hands each new popup to the one PopupTrack, which
 * Destroyed uses to close them. FullScreenPopupPage reuses this flow and replaces just the first
 * popup and the pixel check.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>Popups that slide in from the right, and one that fills the whole window.</summary>
class SidePopupPage : Page
{
    readonly PopupTrack track = new();

    protected internal override double SecondsBeforeScreenshot => 1;

    protected override void Build() =>
        Object.With(
            new NightSky(),
            new Mountains(),
            new Icon("star", 460, Theme.Gold).At(-300, 60),
            Row(
                    Theme.Gap,
                    Button("From the side", ButtonStyles.Primary).OnClick(Show<SidePopup>),
                    Button("With a blurred screen", ButtonStyles.Primary).OnClick(Show<DarkSidePopup>),
                    Button("Full screen", ButtonStyles.Primary).OnClick(Show<FullScreenPopup>)
                )
                .At(-300, -420)
        );

    protected override void Started()
    {
        SceneObject.Root.GetOrAdd<RoutineTaskManager>();
        _ = WidgetScreen.Inst; // Creates the camera of the UI, whose picture is blurred.
        ShowFirst();
    }

    /// <summary>
    /// Popups are opened through the track and not added to the page's Object, so the page has to
    /// close them itself.
    /// </summary>
    protected override void Destroyed() => track.CloseAll(atOnce: true);

    /// <summary>Opens the popup that is visible at the start.</summary>
    protected virtual void ShowFirst() => Show<SidePopup>();

    protected internal override void Check(Pixels pixels)
    {
        // Positions count from the center of the screen. With a visible width of 1920 this is x =
        // 560, 400 from the right edge and so inside the card, which is 640 wide.
        Assert.Equal(SKColors.White, pixels[Screen.VisibleWidth / 2 - 400, 0]);
        // This is where Build puts the gold star. Much red with little blue means that it is
        // neither covered nor darkened.
        Assert.True(pixels[-300, 60] is { Red: > 240, Blue: < 120 }, "The screen beside the popup is not visible.");
    }

    protected void Show<T>()
        where T : Popup => track.Show(Popup.CreatePopup<T>());

    class SidePopup : Popup
    {
        /// <summary>
        /// Read while the content is built, so a subclass has to override it instead of setting
        /// something later.
        /// </summary>
        protected virtual bool IsDark => false;

        protected override void Build()
        {
            var window = Card(640, 920).Anchored(top: 80, right: Theme.Margin);
            window.With(
                Title("Tide of Gold"),
                Text("You can still use the screen."),
                Button("Close", ButtonStyles.Primary).OnClick(Close)
            );
            SetSlidingContent(window, Pivot.Right, IsDark);
        }

        protected override void OnOpen() { }

        protected override void OnClose() { }
    }

    sealed class DarkSidePopup : SidePopup
    {
        protected override bool IsDark => true;
    }

    /// <summary>
    /// Protected because FullScreenPopupPage opens it too.
    /// </summary>
    protected sealed class FullScreenPopup : Popup
    {
        protected override void Build() =>
            SetOverlayContent(
                new NightSky(),
                new Icon("star", 640, Theme.Pink),
                Button("Close", ButtonStyles.Primary).OnClick(Close).At(0, -440)
            );

        protected override void OnOpen() { }

        protected override void OnClose() { }
    }
}

/// <summary>The page with the popup that fills the window. It also covers toasts.</summary>
sealed class FullScreenPopupPage : SidePopupPage
{
    protected override void ShowFirst()
    {
        // The toast comes first, so that the check can tell whether the popup ends up in front of
        // it.
        Toast.Instance.ShowMiddleToast("Now you know who came");
        Show<FullScreenPopup>();
    }

    /// <summary>
    /// The center must show the popup's pink star. That star is 640 in size and reaches 320 from
    /// the center, so the sample at 330 lies just past it, on the popup's own night sky.
    /// </summary>
    protected internal override void Check(Pixels pixels) =>
        Assert.True(
            pixels[0, 0] is { Red: > 200, Green: < 160 } && pixels[0, 330].Blue > 60,
            "The popup doesn't cover the screen, or a toast is in front of it."
        );
}
