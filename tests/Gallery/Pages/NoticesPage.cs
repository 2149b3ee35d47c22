/*
 * Shows toasts, a busy mark, a button that reacts while held, and the direction of swipes. Build
 * ties the buttons to the same methods that Started calls once, so toasts and the mark appear
 * without a click. Runs of Work share the busy field, through which a new run ends the mark of the
 * one before.
 */
using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>
/// Toasts in the middle and at the bottom, the busy mark, a button that shows that it is held, and swipes.
/// </summary>
sealed class NoticesPage : Page
{
    /// <summary>
    /// Mixes short texts, Chinese characters and a very long sentence, so that one burst covers
    /// different widths and scripts.
    /// </summary>
    static readonly string[] news =
    [
        "Deck saved",
        "Noa has learned a new song",
        "3 gifts wait",
        "你的好友刚刚上线",
        "A long message ends before it leaves the screen, however much a player or the server has to tell about this very day",
    ];

    readonly SampleWorld world = new();
    readonly SwipeDetector swipes = new();
    readonly Label swiped = Text("Swipe anywhere");
    IDisposable? busy;

    protected internal override double Seconds => 1.6;

    protected override void Build()
    {
        var held = RoundButton("plus");
        var timer = held.Object.Add<PressedTimer>();
        // Off until the first press; from then on Pressed and Released switch it, so it only runs
        // while the button is held.
        timer.IsEnabled = false;
        held.Object.Need<Trigger>().Pressed.Add(() => timer.IsEnabled = true);
        held.Object.Need<Trigger>().Released.Add(() => timer.IsEnabled = false);
        swipes.onSwipe.Add(() => swiped.Text = $"{SwipeDetector.current!.Direction}");
        Object.With(
            swipes,
            Card(
                    700,
                    440,
                    Row(
                        24,
                        Button("In the middle", Look.Cool).Then(TellMany),
                        Button("At the bottom", Look.Cool).Then(TellOneByOne)
                    ),
                    Button("Busy for 3 seconds", Look.Go).Then(() => Run(Work())),
                    Row(24, held, Text("Hold it")),
                    swiped
                )
                .At(-560, -20)
        );
    }

    protected override void Started()
    {
        TellMany();
        TellOneByOne();
        Run(Work());
    }

    protected override void Destroyed() => world.Dispose();

    static void TellMany()
    {
        foreach (string text in news)
            Toast.Instance.ShowMiddleToast(text);
    }

    static void TellOneByOne()
    {
        Toast.Instance.ShowBottomToast("Noa is back from her tour", "12 gifts wait in the star room");
        Toast.Instance.ShowBottomToast("Mission complete", "Clear 3 songs");
        Toast.Instance.ShowBottomToast("Level 12", "");
    }

    IEnumerator<object?> Work()
    {
        // Ends the mark of an earlier run, which may still be waiting. That run disposes the same
        // object again when its using block ends, so the mark has to accept a second Dispose.
        busy?.Dispose();
        using (busy = LoadingIndicator.Show(this, 1))
            yield return Wait.Seconds(4);
    }
}
