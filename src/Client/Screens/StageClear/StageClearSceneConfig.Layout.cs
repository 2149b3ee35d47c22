using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StageClearSceneConfig
{
    const string TurnClip = "Turn";
    const double LeaveSeconds = 0.18;
    const float LeaveDistance = 200;

    readonly ResultHero hero = new();
    readonly Widget pageContainer = new();
    readonly AnimationPlayer turnAnimation = new();
    StageClearScenePageBase[] pages = [];
    ManagerPage? managerPagePopup;

    /// <summary>The visible page, which can be one that has already ended.</summary>
    StageClearScenePageBase? shownPage;

    readonly Label autoplayLoopProgressCount = Text("", Theme.FontSizes.Chip, SKColors.White);
    readonly Label autoplayLoopTotalCount = Text("", Theme.FontSizes.Chip, Theme.Gold);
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
                new Icon("retry", Theme.BadgeStyles.ChipIconSize),
                autoplayLoopProgressCount,
                autoplayLoopTotalCount
            )
            .Padded(18, 8)
            .WithBackground(new(0, 0, Theme.BadgeStyles.PillColor, Shape.Round))
            .OnClick(OnClickAutoLoopGuide);
        Object.With(new NightSky().CoveringWindow(), hero, pageContainer.With(pages).With(turnAnimation));
        if (managerPagePopup != null)
            Object.With(managerPagePopup);
        Object.With(autoLoopGuide.AtTopLeft(48, 860));
        Toast.SuspendWhile(pageContainer);
        foreach (var part in (ReadOnlySpan<Component?>)[hero, .. pages, managerPagePopup, autoLoopGuide])
            part?.Object.Active = false;
    }

    /// <summary>
    /// Slides a page in and the previous one out, in the direction in which the player turns the pages. Then calls
    /// <see cref="OnPageCentered"/>.
    /// </summary>
    void TurnTo(StageClearScenePageBase page)
    {
        var previousPage = shownPage;
        shownPage = page;
        hero.Object.Active = page is not PVPResultStatusPage; // The result of a duel fills the whole screen.
        if (previousPage == null || previousPage == page)
        {
            OnPageCentered();
            return;
        }
        int direction = Array.IndexOf(pages, page) > Array.IndexOf(pages, previousPage) ? 1 : -1;
        Widget oldPage = previousPage.Object.Get<Widget>()!;
        Widget newPage = page.Object.Get<Widget>()!;
        turnAnimation.Add(
            new Clip(TurnClip, 0.5, Repeat.Hold)
                .Fade(oldPage, 1, 0, during: (0, LeaveSeconds))
                .Slide(oldPage, default, new(-direction * LeaveDistance, 0), Ease.InQuad, (0, LeaveSeconds))
                .Fade(newPage, 0, 1, during: (0.1, 0.3))
                .Slide(newPage, new(direction * 700, 0), default, Ease.OutCubic, (0.1, 0.5))
                .AtEnd(OnPageCentered)
        );
        turnAnimation.Play(TurnClip);
    }

    void ShowManagerPage(ManagerPage manager)
    {
        manager.Object.Active = true;
        turnAnimation.Add(
            new Clip(TurnClip, LeaveSeconds, Repeat.Hold)
                .Fade(pageContainer, 1, 0)
                .Slide(pageContainer, default, new(-LeaveDistance, 0), Ease.InQuad)
                .AtEnd(() => pageContainer.Object.Active = false)
        );
        turnAnimation.Play(TurnClip);
    }
}
