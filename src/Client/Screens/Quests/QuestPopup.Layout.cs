using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class QuestPopup
{
    const float ClockHeight = 116;
    const float ClockSide = 28;
    const float GroundHeight = 300;
    const float TimeSize = 36;

    /// <summary>Fern keeps the lists.</summary>
    const string Keeper = "00070_fern_a";

    readonly Label remainTime = Text("", TimeSize);
    readonly Row clock = Row(18);
    FigureSheet sheet = null!;

    /// <summary>In the order of their tabs.</summary>
    public IReadOnlyList<QuestPageBase> QuestPages { get; private set; } = [];

    /// <summary>An event or adventure has a page alone.</summary>
    QuestPageBase[] PagesFor(QuestType first) =>
        first switch
        {
            QuestType.AdventureMission => [new AchievementPage(first)],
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
        sheet = new(Side());
        CloseButton(sheet).Then(Close);
        Dress(sheet);
    }

    Widget Side()
    {
        clock
            .Sized(FigureSheet.SideWidth - 2 * ClockSide, ClockHeight)
            .On(new(0, 0, SKColors.White, TimeSize))
            .With(
                new Icon("clock", 48, Theme.Missions.Clock),
                Column(0, Small("DAILYMISSION_RENEW".UiLocalize()), remainTime).AlignStart()
            );
        var ground = new Shape(FigureSheet.SideWidth, GroundHeight, Theme.Missions.Ground, Theme.Popups.SheetRadius)
        {
            Rounded = Corners.BottomLeft,
        };
        return FigureSheet.Figure(
            Keeper,
            Theme.Missions.Side,
            "MISSION_TITLE".UiLocalize(),
            things:
            [
                ground.At(0, (GroundHeight - FigureSheet.SheetHeight) / 2),
                clock.At(0, (ClockHeight - FigureSheet.SheetHeight) / 2 + 32),
            ]
        );
    }

    /// <summary>Several pages have tabs with badges; a page alone has its title.</summary>
    void Furnish()
    {
        foreach (var page in QuestPages)
            sheet.Room.With(page);
        clock.Object.Active = QuestPages is [DailyMissionPage, ..];
        if (QuestPages is [var only])
        {
            sheet.Head.With(only.Head);
            return;
        }
        var tabs = Tabs([.. QuestPages.Select(static page => page.Head.Text)]);
        for (int i = 0; i < QuestPages.Count; i++)
            if (QuestPages[i].Badge is { } badge)
                tabs[i].Ticked(badge);
        sheet.Head.With(tabs);
        tabs.Chosen = Math.Max(0, QuestPages.ToList().FindIndex(page => page.PageType == Data.PopupType));
        tabs.Changed.Add(() => SwitchPopupType(QuestPages[tabs.Chosen].PageType));
    }
}
