using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>Popups without a card: one that slides in from the right, and a show over the whole window.</summary>
class SidePopupPage : Page
{
    readonly PopupTrack track = new();

    protected internal override double Seconds => 1;

    protected override void Build() =>
        Object.With(
            new NightSky(),
            new Mountains(),
            new Icon("star", 460, Theme.Gold).At(-300, 60),
            Row(
                    Theme.Gap,
                    Button("From the side", Look.Go).Then(Show<SidePopup>),
                    Button("Before the blurred screen", Look.Go).Then(Show<DarkSidePopup>),
                    Button("A show", Look.Go).Then(Show<ShowPopup>)
                )
                .At(-300, -420)
        );

    protected override void Started()
    {
        SceneObject.Root.Need<RoutineTaskManager>();
        _ = WidgetScreen.Inst; // it blurs
        First();
    }

    protected override void Destroyed() => track.CloseAll(atOnce: true);

    /// <summary>Opens with the page.</summary>
    protected virtual void First() => Show<SidePopup>();

    protected internal override void Check(Pixels pixels)
    {
        Assert.Equal(SKColors.White, pixels[Screen.VisibleWidth / 2 - 400, 0]);
        Assert.True(pixels[-300, 60] is { Red: > 240, Blue: < 120 }, "The screen beside it isn't as it was.");
    }

    protected void Show<T>()
        where T : Popup => track.Show(Popup.CreatePopup<T>());

    class SidePopup : Popup
    {
        protected virtual bool Dark => false;

        protected override void Build()
        {
            var window = Card(640, 920).Hung(top: 80, right: Theme.Margin);
            window.With(
                Title("Tide of Gold"),
                Text("The screen beside me still takes touches."),
                Button("Close", Look.Go).Then(Close)
            );
            SlideIn(window, Pivot.Right, Dark);
        }

        protected override void OnOpen() { }

        protected override void OnClose() { }
    }

    sealed class DarkSidePopup : SidePopup
    {
        protected override bool Dark => true;
    }

    protected sealed class ShowPopup : Popup
    {
        protected override void Build() =>
            Present(
                new NightSky(),
                new Icon("star", 640, Theme.Pink),
                Button("Close", Look.Go).Then(Close).At(0, -440)
            );

        protected override void OnOpen() { }

        protected override void OnClose() { }
    }
}

/// <summary>The same with a show, over which no toast comes.</summary>
sealed class ShowPopupPage : SidePopupPage
{
    protected override void First()
    {
        Toast.Instance.ShowMiddleToast("Now you know who came");
        Show<ShowPopup>();
    }

    protected internal override void Check(Pixels pixels) =>
        Assert.True(
            pixels[0, 0] is { Red: > 200, Green: < 160 } && pixels[0, 330].Blue > 60,
            "The show doesn't cover the screen, or a toast lies over it."
        );
}
