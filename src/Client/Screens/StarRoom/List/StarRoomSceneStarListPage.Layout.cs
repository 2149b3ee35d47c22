using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class StarRoomSceneStarListPage
{
    const float SheetWidth = 1680;
    const float SheetHeight = 960;
    const float HeadHeight = StarSheetHead.HeadHeight;
    const float FiltersHeight = 76;
    const float FootHeight = 116;
    const float Side = 40;
    const float Columns = 8;
    const float CellGap = 20;
    const float ButtonHeight = 76;

    readonly StarSheetHead head = new(
        SheetWidth,
        "ANTEROOM_SORT_ALL".UiLocalize(),
        "ANTEROOM_SORT_LEVEL".UiLocalize(),
        "ANTEROOM_SORT_CLASS".UiLocalize(),
        "ANTEROOM_SORT_STATUP".UiLocalize(),
        "ANTEROOM_SORT_TYPE".UiLocalize(),
        "ANTEROOM_SORT_GET".UiLocalize()
    );
    readonly LongList list;
    readonly Label nobody = Text("STARROOM_NOBODY".UiLocalize(), Theme.Text.Input, Theme.SoftInk);

    // Whom the player wants to see.
    readonly (ElementType Element, FilterChip Chip)[] elementFilters =
    [
        (ElementType.EL_VOCAL, Filter("vocal", "STARINFO_ATTRIBUTE_VOCAL_ENG", Theme.Elements.Vocal)),
        (ElementType.EL_DANCE, Filter("dance", "STARINFO_ATTRIBUTE_DANCE_ENG", Theme.Elements.Dance)),
        (ElementType.EL_SESSION, Filter("session", "STARINFO_ATTRIBUTE_SESSION_ENG", Theme.Elements.Session)),
        (ElementType.EL_NONE, Filter("star", "STARROOM_HELPERS", Theme.Elements.None)),
    ];
    readonly FilterChip costumeFilter = new("dress", "STARROOM_WITH_COSTUME".UiLocalize(), Theme.Pink, on: false);
    readonly Row filters = new() { Gap = Theme.ListGap, Height = FiltersHeight };

    // Below the list, by the mode.
    readonly Shape foot = new(SheetWidth, FootHeight, SKColors.White, Theme.Popups.SheetRadius)
    {
        Rounded = Corners.Bottom,
    };
    readonly Shape goodbye;
    readonly PositionTween goodbyeSlide;
    readonly VL2ButtonDirection extendButton = FootButton("STARROOM_MORE_ROOMS", "plus");
    readonly VL2ButtonDirection dismissModeButton = FootButton("STARROOM_GOODBYE", "heart");
    readonly VL2ButtonDirection totalScheduleButton = FootButton("STARROOM_ALL_LESSONS", "calendar");
    readonly VL2ButtonDirection staffDismissButton = FootButton("STARROOM_TEACHERS", "people");
    readonly VL2ButtonDirection myCostumeButton = FootButton("STARROOM_MY_COSTUMES", "dress");
    readonly VL2ButtonDirection exchangeButton = FootButton("STARROOM_TRADE", "retry");
    readonly Label dismissCount = Text("");
    readonly Label dismissGold = Text("");
    readonly VL2ButtonDirection dismissButton = Button("STARROOM_GOODBYE".UiLocalize(), Look.Go, height: ButtonHeight);
    readonly Mark trainingProcess = Pill("clock", Theme.Elements.Dance, "");
    readonly Mark trainingComplete = Pill("check", Theme.Good, "");
    StoneTile[] stones = [];

    public StarRoomSceneStarListPage()
    {
        list = new(
            SheetWidth - 2 * Side,
            SheetHeight,
            Theme.Lists.StarHeight,
            () => CreateSlot(OnTouch),
            (int)Columns,
            CellGap
        );
        goodbye = new Shape(SheetWidth, FootHeight, SKColors.White, Theme.Popups.SheetRadius)
        {
            Rounded = Corners.Bottom,
        }.With(
            Row(Theme.Gap, QuietButton("close").Then(() => SetDismissing(false)), dismissCount).Inside(left: Side),
            Row(Theme.Gap, Row(Theme.ListGap, Dot("G", Theme.Gold), dismissGold), dismissButton.Then(OnClickDismiss))
                .Inside(right: Side)
        );
        goodbyeSlide = goodbye.Object.Add<PositionTween>();
        (goodbyeSlide.From, goodbyeSlide.Seconds, goodbyeSlide.Curve) = (new(SheetWidth, 0, 0), 0.25, Ease.OutCubic);
    }

    protected override LongList Grid => list;

    /// <summary>All of them in a lesson of the story, which points at its star.</summary>
    HashSet<ElementType> ShownElements =>
        [
            .. elementFilters
                .Where(static filter => IsLesson || filter.Chip.IsChosen)
                .Select(static filter => filter.Element),
        ];

    static bool IsLesson => ScenarioPlayer.Inst is { MainQuestData: not null };
    bool OnlyWithCostume => costumeFilter.IsChosen;

    protected override void Build()
    {
        head.OrderChanged.Add(Sort);
        head.CloseSign.Sounding(eSoundList.SFX_Com_Btn_Back).Then(Close);
        foreach (
            var chip in (ReadOnlySpan<FilterChip>)
                [.. elementFilters.Select(static filter => filter.Chip), costumeFilter]
        )
            chip.Changed.Add(ShowList);
        extendButton.Then(OnClickExtendStarRoom);
        dismissModeButton.Then(() => SetDismissing(true));
        totalScheduleButton.Then(static () => WebRequest2.Front.OpenScene(GameDefine.ENUM_SCENE_TOTAL_SCHEDULE));
        staffDismissButton.Then(static () => WebRequest2.Front.OpenPopup("StaffSellPopup"));
        myCostumeButton.Then(static () => WebRequest2.Front.OpenPopup("CostumeAllListPopup"));
        exchangeButton.Then(OnClickAwakeningMaterialExchange);

        var cut = new Panel
        {
            Clipping = Clipping.Hard,
            RegionSize = new(SheetWidth, FootHeight),
            Depth = 1,
        }.With(goodbye);
        Dress(
            new Shape(SheetWidth, SheetHeight, Theme.Lists.Line.Fill, Theme.Popups.SheetRadius)
            {
                Shadows = [Theme.Popups.SheetShadow],
            }.With(
                list,
                nobody,
                foot.With(cut).At(0, (FootHeight - SheetHeight) / 2),
                filters.Inside(left: Side, top: HeadHeight),
                head.At(0, (SheetHeight - HeadHeight) / 2)
            )
        );
        goodbye.Object.Active = false;
    }

    /// <summary>Once the mode is known.</summary>
    void Furnish()
    {
        (head.Title.Text, head.Words.Text) = (Mode.Title(), Mode.Question());
        if (Mode == StarRoomMode.Costume)
            filters.With(costumeFilter);
        else if (!IsLesson)
            filters.With([.. elementFilters.Select(static filter => filter.Chip)]);
        if (Mode == StarRoomMode.Awaken)
            stones =
            [
                .. Data
                    .UserAwakeningMapper.LoadAwakeItemInventory()
                    .Select(static stone => new StoneTile(stone.ItemBase!.Id)),
            ];
        Widget? contents = Mode switch
        {
            StarRoomMode.List => Ends(Row(0, extendButton), dismissModeButton),
            StarRoomMode.Schedule => Ends(
                Row(Theme.Gap, trainingProcess, trainingComplete),
                Row(Theme.Gap, staffDismissButton, totalScheduleButton)
            ),
            StarRoomMode.Costume => Ends(new Widget(), myCostumeButton),
            StarRoomMode.Awaken => Ends(Row(Theme.ListGap, stones), exchangeButton),
            _ => null,
        };
        foot.Object.Active = contents != null;
        if (contents != null)
            foot.With(contents);
        float top = SheetHeight / 2 - HeadHeight - FiltersHeight;
        float bottom = -SheetHeight / 2 + (contents != null ? FootHeight : 0);
        list.Sized(list.Width, top - bottom).At(0, (top + bottom) / 2);
        nobody.At(0, (top + bottom) / 2);

        static Row Ends(Widget left, Widget right) =>
            Row(0, left, right).Spread(SheetWidth - 2 * Side).Sized(SheetWidth - 2 * Side, FootHeight);
    }

    void ShowFoot()
    {
        extendButton.SetEnabled(CanExtend);
        foreach (var stone in stones)
            stone.ShowOwned();
    }

    /// <summary>A bar slides over the foot, and away again.</summary>
    void ShowGoodbye(bool on)
    {
        if (on == goodbye.Object.Active)
            return;
        if (!on)
        {
            goodbyeSlide.Back().Ended += _ => goodbye.Object.Active = isDismissing;
            return;
        }
        goodbye.Object.Active = true;
        goodbyeSlide.FromBeginning();
    }

    static FilterChip Filter(string icon, string words, SKColor color) =>
        new(icon, words.UiLocalize(), color, on: true, $"STARROOM_FILTER_{icon}");

    static VL2ButtonDirection FootButton(string words, string icon) =>
        Button(words.UiLocalize(), null, height: ButtonHeight, icon: icon);
}
