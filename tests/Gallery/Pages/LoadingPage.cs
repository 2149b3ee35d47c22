namespace Velmora.Gallery;

/// <summary>The loading screen of a play: a stage with a star of each element.</summary>
sealed class LoadingPage : Page
{
    readonly SampleGame game = new();

    protected internal override double SecondsBeforeScreenshot => 2;

    protected override void Build() => Object.With(new LoadingStage());

    protected override void Destroyed() => game.Dispose();

    /// <summary>The first spotlight is on.</summary>
    protected internal override void Check(Pixels pixels) => Assert.True(pixels[-540, -248].Red > 200);
}

/// <summary>The loading screen of a duel.</summary>
sealed class LoadingDuelPage : Page
{
    readonly SampleGame game = new();
    readonly LoadingDuel duel = new();

    protected internal override double SecondsBeforeScreenshot => 2;

    protected override void Build() => Object.With(duel);

    protected override void Started()
    {
        SampleOpponent.Select();
        duel.Show(VL2Util.userDataManager!);
    }

    protected override void Destroyed() => game.Dispose();
}
