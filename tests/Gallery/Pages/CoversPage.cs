using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>The covers of scene changes, one after another over a plain screen.</summary>
sealed class CoversPage : Page
{
    protected internal override double Seconds => 1;

    protected override void Build() => Object.With(new Shape(1400, 700, SKColors.White, Theme.Cards.LargeRadius));

    protected override void Started() => Run(Show());

    /// <summary>The name stands over the whole window.</summary>
    protected internal override void Check(Pixels pixels)
    {
        Assert.False(pixels.Find(static color => color == SKColors.White).IsEmpty);
        Assert.True(pixels[-600, 300].Red < 100, "The screen below is still seen.");
    }

    IEnumerator<object?> Show()
    {
        var named = Cover<TransitionTypeA>();
        named.SceneNameLabel.Text = "Star deck";
        SceneTransition[] covers = [named, Cover<TransitionTypeB>(), Cover<FadeTransition>()];
        while (true)
            foreach (var cover in covers)
            {
                foreach (var state in (SceneTransitionState[])[SceneTransitionState.Opening, SceneTransitionState.Full, SceneTransitionState.Closing])
                {
                    cover.OnBeginState(state);
                    do yield return null;
                    while (!cover.OnUpdateState(state));
                    if (state != SceneTransitionState.Opening) yield return Wait.Seconds(1);
                }
                cover.OnTerminate();
            }
    }

    T Cover<T>() where T : SceneTransition => Template.Create<T>(Object, active: false);
}
