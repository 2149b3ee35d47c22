using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class QuestPopup
{
    const float Width = 1680, Height = 960, SideWidth = 368, HeadHeight = 112, Inset = 40, ClockHeight = 116, ClockSide = 28;
    const float FigureWidth = 480, FigureTop = 196, GroundHeight = 300, TimeSize = 36;

    /// <summary>Fern keeps the lists.</summary>
    const string Keeper = "00070_fern_a";

    readonly Widget pageRoom = new Widget().Sized(Width - SideWidth, Height - HeadHeight);
    readonly Row head = new() { Height = HeadHeight };
    readonly Label remainTime = Text("", TimeSize);
    readonly Row clock = Row(18);

    /// <summary>In the order of their tabs.</summary>
    public IReadOnlyList<QuestPageBase> QuestPages { get; private set; } = [];

    /// <summary>An event or adventure has a page alone.</summary>
    QuestPageBase[] PagesFor(QuestType first) => first switch
    {
        QuestType.AdventureMission => [new AchievementPage(first)],
        QuestType.PlayEventBonus => [new PlayEventBonusPage()],
        QuestType.MarigoMission => [new MarigoEventBonusPage()],
        _ => [new DailyMissionPage { DailyMissionRemainTimes = [remainTime] }, new AchievementPage(QuestType.Achievement)],
    };

    protected override void Build()
    {
        var sheet = new Shape(Width, Height, Theme.Missions.Sheet, Theme.Popups.SheetRadius) { Shadows = [Theme.Popups.SheetShadow] };
        sheet.With(
            new Shape(Width - SideWidth, HeadHeight, SKColors.White, Theme.Popups.SheetRadius) { Rounded = Corners.TopRight }.Inside(top: 0, right: 0).With(head.Inside(left: Inset)),
            pageRoom.Inside(right: 0, bottom: 0),
            Side().Inside(left: 0));
        CloseButton(sheet).Then(Close);
        Dress(sheet);
    }

    Widget Side()
    {
        clock.Sized(SideWidth - 2 * ClockSide, ClockHeight).On(new(0, 0, SKColors.White, TimeSize))
            .With(new Icon("clock", 48, Theme.Missions.Clock), Column(0, Small("DAILYMISSION_RENEW".UiLocalize()), remainTime).AlignStart());
        var side = new FigurePlate(SideWidth, Height, Theme.Missions.Side, FigureWidth, FigureTop, Corners.TopLeft | Corners.BottomLeft).Before(
            new Shape(SideWidth, GroundHeight, Theme.Missions.Ground, Theme.Popups.SheetRadius) { Rounded = Corners.BottomLeft }.At(0, (GroundHeight - Height) / 2),
            Title("MISSION_TITLE".UiLocalize(), SKColors.White).Inside(left: Inset, top: Inset), clock.At(0, (ClockHeight - Height) / 2 + 32));
        side.Show(Keeper);
        return side;
    }

    /// <summary>Several pages have tabs with badges; a page alone has its title.</summary>
    void Furnish()
    {
        foreach (var page in QuestPages) pageRoom.With(page);
        clock.Object.Active = QuestPages is [DailyMissionPage, ..];
        if (QuestPages is [var only])
        {
            head.With(only.Head);
            return;
        }
        var tabs = Tabs([.. QuestPages.Select(static page => page.Head.Text)]);
        for (int i = 0; i < QuestPages.Count; i++)
            if (QuestPages[i].Badge is { } badge) tabs[i].Ticked(badge);
        head.With(tabs);
        tabs.Chosen = Math.Max(0, QuestPages.ToList().FindIndex(page => page.PageType == Data.PopupType));
        tabs.Changed.Add(() => SwitchPopupType(QuestPages[tabs.Chosen].PageType));
    }
}
