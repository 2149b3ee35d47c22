using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StageClearSceneConfig
{
    /// <summary>How far a page moves until it is gone.</summary>
    const float FadeWay = 900;

    readonly ResultHero hero = new();
    readonly ScrollView view = new() { Axes = Axes.X, WheelStep = 0 };
    StageClearScenePageBase[] pages = [];
    ManagerPage? managerPagePopup;
    Centering strip = null!;

    readonly Label autoplayLoopProgressCount = Text("", Theme.Text.Chip, SKColors.White), autoplayLoopTotalCount = Text("", Theme.Text.Chip, Theme.Gold);
    Row autoLoopGuide = null!;

    protected override void Build()
    {
        int layout = Object.Template?.Variant ?? StageClearSceneParam.Song;
        pages = layout switch
        {
            StageClearSceneParam.Rank => [new ResultStatusPage(), new RankStatusPage()],
            StageClearSceneParam.Duel => [new PVPResultStatusPage(), new PVPStatusPage()],
            StageClearSceneParam.Rehearsal => [new ResultStatusPage()],
            StageClearSceneParam.Adventure => [new AdventureResultPage()],
            _ => [new ResultStatusPage(), new UserStatusPage()],
        };
        if (layout is StageClearSceneParam.Song or StageClearSceneParam.Rank or StageClearSceneParam.Rehearsal) managerPagePopup = new();

        var row = new Row { Pivot = Pivot.Left }.With(pages).At(-Screen.Width / 2f, 0);
        strip = row.Object.Add<Centering>();
        autoLoopGuide = Row(10, new Icon("retry", Theme.Marks.ChipIcon), autoplayLoopProgressCount, autoplayLoopTotalCount).Padded(18, 8).On(new(0, 0, Theme.Marks.Pill, Shape.Round)).Then(OnClickAutoLoopGuide);
        Object.With(new NightSky().Covering(), hero, view.With(row));
        if (managerPagePopup != null) Object.With(managerPagePopup);
        Object.With(autoLoopGuide.From(48, 860));
        foreach (var hidden in (ReadOnlySpan<Component?>)[.. pages, managerPagePopup, autoLoopGuide]) hidden?.Object.Active = false;
    }

    protected override void Started()
    {
        view.Object.Need<Trigger>().TakesDrag = static _ => false; // pages move by their buttons
        Toast.WaitFor(view);
        base.Started();
    }

    protected override void LateFrame()
    {
        foreach (var page in pages)
        {
            if (!page.Object.ActiveInTree) continue;
            var field = page.Object.Get<Widget>()!;
            field.Alpha = 1 - Math.Abs(view.WayToMiddle(page.Object).X) / FadeWay;
            if (page is PVPResultStatusPage) hero.Alpha = 1 - field.Alpha; // a duel takes the whole field
        }
    }

    void ShowManager(ManagerPage manager)
    {
        view.Object.Active = false;
        manager.Object.Active = true;
    }
}
