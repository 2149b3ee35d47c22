/*
 * Builds the popup's sheet and fills it with pages. Build creates the sheet with its portrait side
 * and countdown panel, and has to run before OnInitialize, which stores the result of CreatePages
 * in QuestPages and then calls AddPages. The pages share one content area, and SwitchPopupType
 * decides which is visible and whether the countdown shows.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class QuestPopup
{
    const float CountdownHeight = 116;
    const float CountdownMargin = 28;
    const float CountdownRadius = 36;
    const float GroundHeight = 300;
    const float CountdownTextSize = 36;

    /// <summary>Sprite of the star beside the missions.</summary>
    const string StarSprite = "00070_fern_a";

    /// <summary>
    /// Starts empty. The label sits in countdownPanel, but CreatePages also hands it to
    /// DailyMissionPage.
    /// </summary>
    readonly Label remainTime = Text("", CountdownTextSize);
    readonly Row countdownPanel = Row(18);
    SplitSheet sheet = null!;

    /// <summary>The pages in the order of their tabs.</summary>
    public IReadOnlyList<QuestPageBase> QuestPages { get; private set; } = [];

    /// <summary>
    /// Creates the pages of the popup. Missions of events and adventures have a single page. Daily missions and
    /// achievements have one each.
    /// </summary>
    QuestPageBase[] CreatePages(QuestType type) =>
        type switch
        {
            QuestType.AdventureMission => [new AchievementPage(type)],
            QuestType.PlayEventBonus => [new PlayEventBonusPage()],
            QuestType.MarigoMission => [new MarigoEventBonusPage()],
            _ =>
            [
                new DailyMissionPage { DailyMissionRemainTimes = [remainTime] },
                new AchievementPage(QuestType.Achievement),
            ],
        };

    protected override void Build()
    {
        sheet = new(CreateSide());
        CloseButton(sheet).OnClick(Close);
        SetContent(sheet);
    }

    Widget CreateSide()
    {
        countdownPanel
            .Sized(SplitSheet.SideWidth - 2 * CountdownMargin, CountdownHeight)
            .WithBackground(new(0, 0, SKColors.White, CountdownRadius))
            .With(
                new Icon("clock", 48, Theme.Missions.ClockColor),
                Column(0, SmallText("DAILYMISSION_RENEW".UiLocalize()), remainTime).AlignStart()
            );
        var ground = new Shape(
            SplitSheet.SideWidth,
            GroundHeight,
            Theme.Missions.GroundGradient,
            Theme.Popups.SheetRadius
        )
        {
            RoundedCorners = Corners.BottomLeft,
        };
        // Offsets count from the centre of the side, upwards. The ground's centre lies 150 above
        // the bottom edge, so it ends flush with it; the countdown's lies 58 + 32 = 90 above,
        // which leaves a gap of 32.
        return SplitSheet.CreatePortrait(
            StarSprite,
            Theme.Missions.SideGradient,
            "MISSION_TITLE".UiLocalize(),
            components:
            [
                ground.At(0, (GroundHeight - SplitSheet.SheetHeight) / 2),
                countdownPanel.At(0, (CountdownHeight - SplitSheet.SheetHeight) / 2 + 32),
            ]
        );
    }

    /// <summary>Adds the pages to the popup: with tabs if there are several, otherwise with a title.</summary>
    void AddPages()
    {
        foreach (var page in QuestPages)
            sheet.ContentArea.With(page);
        if (QuestPages is [var singlePage])
        {
            sheet.Header.With(singlePage.Header);
            return;
        }
        // Only the header texts are used here; the labels themselves are not placed. Tabs keep the
        // order of QuestPages, so one index serves both.
        var tabs = Tabs([.. QuestPages.Select(static page => page.Header.Text)]);
        for (int i = 0; i < QuestPages.Count; i++)
            if (QuestPages[i].BadgeKey is { } badge)
                tabs[i].WithTickerBadge(badge);
        sheet.Header.With(tabs);
        // FindIndex gives -1 if no page has the requested type, which Math.Max turns into the
        // first tab.
        tabs.SelectedIndex = Math.Max(0, QuestPages.ToList().FindIndex(page => page.PageType == Data.PopupType));
        // Added after the initial selection, so this handler serves later changes; OnOpen makes
        // the first switch.
        tabs.Changed.Add(() => SwitchPopupType(QuestPages[tabs.SelectedIndex].PageType));
    }
}
