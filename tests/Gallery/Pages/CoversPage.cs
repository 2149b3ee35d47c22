using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>The covers of scene changes, one after another over a plain screen.</summary>
class CoversPage : Page
{
    readonly SampleWorld world = new();

    protected internal override double Seconds => 1;

    protected override void Build() => Object.With(new Shape(1400, 700, SKColors.White, Theme.Cards.LargeRadius));

    protected override void Started() => Run(Show(Covers()));

    protected override void Destroyed() => world.Dispose();

    protected virtual SceneTransition[] Covers() => [Named(), Cover<TransitionTypeB>(), Cover<FadeTransition>()];

    /// <summary>The name stands over the whole window.</summary>
    protected internal override void Check(Pixels pixels)
    {
        Assert.False(pixels.Find(static color => color == SKColors.White).IsEmpty);
        Assert.True(pixels[-600, 300].Red < 100, "The screen below is still seen.");
    }

    protected T Cover<T>()
        where T : SceneTransition => Template.Create<T>(Object, active: false);

    TransitionTypeA Named()
    {
        var cover = Cover<TransitionTypeA>();
        cover.SceneNameLabel.Text = "Star deck";
        return cover;
    }

    static IEnumerator<object?> Show(SceneTransition[] covers)
    {
        while (true)
            foreach (var cover in covers)
            {
                foreach (
                    var state in (SceneTransitionState[])
                        [SceneTransitionState.Opening, SceneTransitionState.Full, SceneTransitionState.Closing]
                )
                {
                    cover.OnBeginState(state);
                    do yield return null;
                    while (!cover.OnUpdateState(state));
                    if (state != SceneTransitionState.Opening)
                        yield return Wait.Seconds(1);
                }
                cover.OnTerminate();
            }
    }
}

/// <summary>The one on which an idol hops.</summary>
sealed class LoadingCoverPage : CoversPage
{
    protected internal override double Seconds => 1.7;

    protected override SceneTransition[] Covers() => [Cover<TransitionTypeB>()];

    protected internal override void Check(Pixels pixels) =>
        Assert.True(pixels[-600, 300].Red < 200, "The screen below is still seen.");
}
