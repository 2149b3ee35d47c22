using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>The loading screen of a play: a stage with a star of each element.</summary>
sealed class LoadingPage() : PlayLoadingPage(isDuel: false)
{
    /// <summary>The first spotlight is on.</summary>
    protected internal override void Check(Pixels pixels) => Assert.True(pixels[-540, -248].Red > 200);
}

/// <summary>The loading screen of a duel.</summary>
sealed class LoadingDuelPage() : PlayLoadingPage(isDuel: true);

/// <summary>
/// Base class of pages that show the loading screen of a play. They do without its scene, so that nothing is loaded and
/// the progress stays the same.
/// </summary>
abstract class PlayLoadingPage(bool isDuel) : Page
{
    readonly SampleGame game = new();

    protected internal override double SecondsBeforeScreenshot => 2;

    protected override void Started()
    {
        if (isDuel)
            SampleOpponent.Select();
        var template = new Template(typeof(IngameLoadingSceneConfig), isDuel ? 1 : 0);
        var screen = (IngameLoadingSceneConfig)template.Create(Object);
        screen.IsEnabled = false;
        screen.Show(new IngameLoadingSceneInitData { Play = null! }, isDuel);
        screen.SetProgress(0.63f);
    }

    protected override void Destroyed() => game.Dispose();
}
