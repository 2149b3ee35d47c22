/*
 * Plays scene covers in an endless loop over a white shape, so that a cover that fails to hide it
 * is easy to notice. Started gets the covers from CreateCovers, which the subclass overrides to
 * show just one, and runs PlayTransitions on them. That coroutine takes each cover through its
 * three states and then terminates it.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>The covers of scene transitions, one after another in front of a plain white screen.</summary>
class CoversPage : Page
{
    static readonly SceneTransitionState[] states =
    [
        SceneTransitionState.Opening,
        SceneTransitionState.Full,
        SceneTransitionState.Closing,
    ];

    /// <summary>
    /// Belongs to the page, which disposes it in Destroyed.
    /// </summary>
    readonly SampleGame game = new();

    protected internal override double SecondsBeforeScreenshot => 1;

    protected override void Build() => Object.With(new Shape(1400, 700, SKColors.White, Theme.Cards.LargeRadius));

    protected override void Started() => Run(PlayTransitions(CreateCovers()));

    protected override void Destroyed() => game.Dispose();

    protected virtual SceneTransition[] CreateCovers() =>
        [CreateNamedCover(), CreateCover<TransitionTypeB>(), CreateCover<FadeTransition>()];

    /// <summary>The cover shows the name of the scene and hides the white screen.</summary>
    protected internal override void Check(Pixels pixels)
    {
        // The cover hides the white shape, so the white still found is that of the scene name.
        Assert.False(pixels.FindBounds(static color => color == SKColors.White).IsEmpty);
        // The point lies within the white shape, which reaches 700 to the side and 350 up and
        // down. Uncovered, its red value would be 255.
        Assert.True(pixels[-600, 300].Red < 100, "The screen behind the cover is still visible.");
    }

    /// <summary>
    /// Creates the cover inactive, so that covers waiting for their turn don't show.
    /// </summary>
    protected T CreateCover<T>()
        where T : SceneTransition => Template.Create<T>(Object, active: false);

    TransitionTypeA CreateNamedCover()
    {
        var cover = CreateCover<TransitionTypeA>();
        cover.SceneNameLabel.Text = "Star deck";
        return cover;
    }

    static IEnumerator<object?> PlayTransitions(SceneTransition[] covers)
    {
        while (true)
            foreach (var cover in covers)
            {
                foreach (var state in states)
                {
                    cover.OnBeginState(state);
                    // Waits at least one frame before the first update, then goes on until the
                    // cover reports that the state is done.
                    do yield return null;
                    while (!cover.OnUpdateState(state));
                    // Holds the full and the closed cover for a second, but goes from opening to
                    // full without a pause.
                    if (state != SceneTransitionState.Opening)
                        yield return Wait.Seconds(1);
                }
                cover.OnTerminate();
            }
    }
}

/// <summary>The cover with the loading screen, on which a star hops.</summary>
sealed class LoadingCoverPage : CoversPage
{
    protected internal override double SecondsBeforeScreenshot => 1.2;

    protected override SceneTransition[] CreateCovers() => [CreateCover<TransitionTypeB>()];

    /// <summary>
    /// The limit is higher than in the base class, so this cover may be brighter, yet plain white
    /// still fails.
    /// </summary>
    protected internal override void Check(Pixels pixels) =>
        Assert.True(pixels[-600, 300].Red < 200, "The screen behind the cover is still visible.");
}
