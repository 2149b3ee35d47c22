/*
 * Shows short notices, a busy indicator, a held button and swipes on one page, to be tried by hand
 * or seen in a screenshot. Build wires the buttons to the same methods that Started calls once by
 * itself, so the notices and the indicator have been started before the screenshot. The game lives
 * as long as the page and is disposed in Destroyed.
 */
using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>
/// Toasts in the middle and at the bottom, the loading indicator, a button with a ring while it is held, and swipes.
/// </summary>
sealed class ToastsPage : Page
{
    static readonly string[] texts =
    [
        "Deck saved",
        "Noa has learned a new song",
        "3 gifts wait",
        "你的好友刚刚上线",
        "A long message ends before it leaves the screen, however much a player or the server has to tell about this very day",
    ];

    readonly SampleGame game = new();
    readonly SwipeDetector swipes = new();
    readonly Label swiped = Text("Swipe anywhere");
    IDisposable? loadingIndicator;

    protected internal override double SecondsBeforeScreenshot => 1.6;

    protected override void Build()
    {
        var held = RoundButton("plus");
        var timer = held.Object.Add<PressedTimer>();
        timer.IsEnabled = false;
        // GetOrAdd hands back the same Trigger on the next line, so pressing and releasing switch
        // one timer, which stays off until the first press.
        held.Object.GetOrAdd<Trigger>().Pressed.Add(() => timer.IsEnabled = true);
        held.Object.GetOrAdd<Trigger>().Released.Add(() => timer.IsEnabled = false);
        swipes.onSwipe.Add(() => swiped.Text = $"{SwipeDetector.current!.Direction}");
        Object.With(
            swipes,
            Card(
                    700,
                    440,
                    Row(
                        24,
                        Button("In the middle", ButtonStyles.Secondary).OnClick(ShowMiddleToasts),
                        Button("At the bottom", ButtonStyles.Secondary).OnClick(ShowBottomToasts)
                    ),
                    Button("Busy for 3 seconds", ButtonStyles.Primary).OnClick(() => Run(ShowLoadingIndicator())),
                    Row(24, held, Text("Hold it")),
                    swiped
                )
                .At(-560, -20)
        );
    }

    protected override void Started()
    {
        ShowMiddleToasts();
        ShowBottomToasts();
        Run(ShowLoadingIndicator());
    }

    protected override void Destroyed() => game.Dispose();

    static void ShowMiddleToasts()
    {
        foreach (string text in texts)
            Toast.Instance.ShowMiddleToast(text);
    }

    static void ShowBottomToasts()
    {
        Toast.Instance.ShowBottomToast("Noa is back from her tour", "12 gifts wait in the star room");
        Toast.Instance.ShowBottomToast("Mission complete", "Clear 3 songs");
        Toast.Instance.ShowBottomToast("Level 12", "");
    }

    IEnumerator<object?> ShowLoadingIndicator()
    {
        // A second click while an earlier run still waits disposes the older indicator here. The
        // older run disposes it once more at the end of its using block, which keeps its own
        // reference and leaves the newer one alone, so Dispose must stand being repeated.
        loadingIndicator?.Dispose();
        using (loadingIndicator = LoadingIndicator.Show(this, 1))
            yield return Wait.Seconds(4);
    }
}
