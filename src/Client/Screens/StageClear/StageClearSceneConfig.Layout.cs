using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StageClearSceneConfig
{
    const string Turning = "Turn";

    readonly ResultHero hero = new();
    readonly Widget book = new();
    readonly ClipPlayer turns = new();
    StageClearScenePageBase[] pages = [];
    ManagerPage? managerPagePopup;

    /// <summary>The one in view.</summary>
    StageClearScenePageBase? shownPage;

    readonly Label autoplayLoopProgressCount = Text("", Theme.Text.Chip, SKColors.White);
    readonly Label autoplayLoopTotalCount = Text("", Theme.Text.Chip, Theme.Gold);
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
        if (layout is StageClearSceneParam.Song or StageClearSceneParam.Rank or StageClearSceneParam.Rehearsal)
            managerPagePopup = new();

        autoLoopGuide = Row(
                10,
                new Icon("retry", Theme.Marks.ChipIcon),
                autoplayLoopProgressCount,
                autoplayLoopTotalCount
            )
            .Padded(18, 8)
            .On(new(0, 0, Theme.Marks.Pill, Shape.Round))
            .Then(OnClickAutoLoopGuide);
        Object.With(new NightSky().Covering(), hero, book.With(pages).With(turns));
        if (managerPagePopup != null)
            Object.With(managerPagePopup);
        Object.With(autoLoopGuide.From(48, 860));
        Toast.WaitFor(book);
        foreach (var hidden in (ReadOnlySpan<Component?>)[.. pages, managerPagePopup, autoLoopGuide])
            hidden?.Object.Active = false;
    }

    /// <summary>
    /// A page comes from the side to which the player turns, and tells when it is there. The one before it leaves the
    /// field.
    /// </summary>
    void TurnTo(StageClearScenePageBase page)
    {
        var before = shownPage;
        shownPage = page;
        hero.Object.Active = page is not PVPResultStatusPage; // a duel takes the whole field
        if (before == null || before == page)
        {
            OnCentered();
            return;
        }
        int side = Array.IndexOf(pages, page) > Array.IndexOf(pages, before) ? 1 : -1;
        Widget leaving = before.Object.Get<Widget>()!;
        Widget coming = page.Object.Get<Widget>()!;
        turns.Add(
            new Clip(Turning, 0.5, Repeat.Hold)
                .Fade(leaving, 1, 0, during: (0, 0.18))
                .Slide(leaving, default, new(-side * 200, 0), Ease.InQuad, (0, 0.18))
                .Slide(
                    leaving,
                    new(-side * 2 * Screen.Width, 0),
                    new(-side * 2 * Screen.Width, 0),
                    during: (0.18, 0.18)
                )
                .Fade(coming, 0, 1, during: (0.1, 0.3))
                .Slide(coming, new(side * 700, 0), default, Ease.OutCubic, (0.1, 0.5))
                .AtEnd(OnCentered)
        );
        turns.Play(Turning);
    }

    void ShowManager(ManagerPage manager)
    {
        book.Object.Active = false;
        manager.Object.Active = true;
    }
}
