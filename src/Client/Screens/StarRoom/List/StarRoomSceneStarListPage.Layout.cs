using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class StarRoomSceneStarListPage
{
    const float SheetWidth = 1680;
    const float SheetHeight = 960;
    const float HeaderHeight = StarListHeader.HeaderHeight;
    const float FiltersHeight = 76;
    const float FooterHeight = 116;
    const float Side = 40;
    const int Columns = 8;
    const float CellGap = 20;
    const float ButtonHeight = 76;

    readonly StarListHeader header = new(
        SheetWidth,
        "ANTEROOM_SORT_ALL".UiLocalize(),
        "ANTEROOM_SORT_LEVEL".UiLocalize(),
        "ANTEROOM_SORT_CLASS".UiLocalize(),
        "ANTEROOM_SORT_STATUP".UiLocalize(),
        "ANTEROOM_SORT_TYPE".UiLocalize(),
        "ANTEROOM_SORT_GET".UiLocalize()
    );
    readonly VirtualList list;
    readonly Label emptyText = Text("STARROOM_NOBODY".UiLocalize(), Theme.FontSizes.Input, Theme.SecondaryTextColor);

    // Filters.
    readonly (ElementType Element, FilterChip Chip)[] elementFilters =
    [
        (ElementType.EL_VOCAL, CreateFilter("vocal", "STARINFO_ATTRIBUTE_VOCAL_ENG", Theme.Elements.Vocal)),
        (ElementType.EL_DANCE, CreateFilter("dance", "STARINFO_ATTRIBUTE_DANCE_ENG", Theme.Elements.Dance)),
        (ElementType.EL_SESSION, CreateFilter("session", "STARINFO_ATTRIBUTE_SESSION_ENG", Theme.Elements.Session)),
        (ElementType.EL_NONE, CreateFilter("star", "STARROOM_HELPERS", Theme.Violet)),
    ];
    readonly FilterChip costumeFilter = new("dress", "STARROOM_WITH_COSTUME".UiLocalize(), Theme.Pink, isOn: false);
    readonly Row filters = new() { Gap = Theme.ListGap, Height = FiltersHeight };

    // Footer, which depends on the mode.
    readonly Shape footer = new(SheetWidth, FooterHeight, SKColors.White, Theme.Popups.SheetRadius)
    {
        RoundedCorners = Corners.Bottom,
    };
    readonly Shape dismissBar;
    readonly PositionTween dismissBarSlide;
    readonly VL2ButtonDirection extendButton = CreateFooterButton("STARROOM_MORE_ROOMS", "plus");
    readonly VL2ButtonDirection dismissModeButton = CreateFooterButton("STARROOM_GOODBYE", "heart");
    readonly VL2ButtonDirection totalScheduleButton = CreateFooterButton("STARROOM_ALL_LESSONS", "calendar");
    readonly VL2ButtonDirection staffDismissButton = CreateFooterButton("STARROOM_TEACHERS", "people");
    readonly VL2ButtonDirection myCostumeButton = CreateFooterButton("STARROOM_MY_COSTUMES", "dress");
    readonly VL2ButtonDirection exchangeButton = CreateFooterButton("STARROOM_TRADE", "retry");
    readonly Label dismissCount = Text("");
    readonly Label dismissGold = Text("");
    readonly VL2ButtonDirection dismissButton = Button(
        "STARROOM_GOODBYE".UiLocalize(),
        ButtonStyles.Primary,
        height: ButtonHeight
    );
    readonly IconLabel runningLessons = Pill("clock", Theme.Elements.Dance, "");
    readonly IconLabel finishedLessons = Pill("check", Theme.SuccessColor, "");
    StoneTile[] stones = [];

    public StarRoomSceneStarListPage()
    {
        list = new(
            SheetWidth - 2 * Side,
            SheetHeight,
            Theme.Lists.StarHeight,
            () => CreateSlot(OnClickSlot),
            Columns,
            CellGap
        );
        dismissBar = new Shape(SheetWidth, FooterHeight, SKColors.White, Theme.Popups.SheetRadius)
        {
            RoundedCorners = Corners.Bottom,
        }.With(
            Row(Theme.Gap, SubtleButton("close").OnClick(() => SetDismissing(false)), dismissCount)
                .AnchoredInParent(left: Side),
            Row(
                    Theme.Gap,
                    Row(Theme.ListGap, RoundIcon("G", Theme.Gold), dismissGold),
                    dismissButton.OnClick(OnClickDismiss)
                )
                .AnchoredInParent(right: Side)
        );
        dismissBarSlide = dismissBar.Object.Add<PositionTween>();
        dismissBarSlide.From = new(SheetWidth, 0, 0);
        dismissBarSlide.Seconds = 0.25;
        dismissBarSlide.Curve = Ease.OutCubic;
    }

    protected override VirtualList Grid => list;

    /// <summary>
    /// The elements whose stars are listed. During a story quest, all elements are shown, so that the star of the quest
    /// is always visible.
    /// </summary>
    HashSet<ElementType> ShownElements =>
        [
            .. elementFilters
                .Where(static filter => IsStoryQuest || filter.Chip.IsSelected)
                .Select(static filter => filter.Element),
        ];

    static bool IsStoryQuest => ScenarioPlayer.Inst is { MainQuestData: not null };
    bool OnlyWithCostume => costumeFilter.IsSelected;

    protected override void Build()
    {
        header.SortChanged.Add(Sort);
        header.CloseButton.WithSound(eSoundList.SFX_Com_Btn_Back).OnClick(Close);
        foreach (var (_, chip) in elementFilters)
            chip.Changed.Add(ShowList);
        costumeFilter.Changed.Add(ShowList);
        extendButton.OnClick(OnClickExtendStarRoom);
        dismissModeButton.OnClick(() => SetDismissing(true));
        totalScheduleButton.OnClick(static () => WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_TOTAL_SCHEDULE));
        staffDismissButton.OnClick(static () => WebRequest2.UI.OpenPopup("StaffSellPopup"));
        myCostumeButton.OnClick(static () => WebRequest2.UI.OpenPopup("CostumeAllListPopup"));
        exchangeButton.OnClick(OnClickAwakeningMaterialExchange);

        var footerClip = new Panel
        {
            Clipping = Clipping.Hard,
            RegionSize = new(SheetWidth, FooterHeight),
            Depth = 1,
        }.With(dismissBar);
        SetContent(
            new Shape(SheetWidth, SheetHeight, Theme.Lists.ListRow.Fill, Theme.Popups.SheetRadius)
            {
                Shadows = [Theme.Popups.SheetShadow],
            }.With(
                list,
                emptyText,
                footer.With(footerClip).At(0, (FooterHeight - SheetHeight) / 2),
                filters.AnchoredInParent(left: Side, top: HeaderHeight),
                header.At(0, (SheetHeight - HeaderHeight) / 2)
            )
        );
        dismissBar.Object.Active = false;
    }

    /// <summary>Adds the parts that depend on the mode, which is not known before the page opens.</summary>
    void AddModeWidgets()
    {
        header.Title.Text = Mode.GetTitle();
        header.TitleLabel.Text = Mode.GetSelectionPrompt();
        if (Mode == StarRoomMode.Costume)
            filters.With(costumeFilter);
        else if (!IsStoryQuest)
            filters.With([.. elementFilters.Select(static filter => filter.Chip)]);
        if (Mode == StarRoomMode.Awaken)
        {
            var items = Data.UserAwakeningMapper.LoadAwakeItemInventory();
            stones = [.. items.Select(static item => new StoneTile(item.ItemBase!.Id))];
        }
        Widget? contents = Mode switch
        {
            StarRoomMode.List => CreateFooterRow(Row(0, extendButton), dismissModeButton),
            StarRoomMode.Schedule => CreateFooterRow(
                Row(Theme.Gap, runningLessons, finishedLessons),
                Row(Theme.Gap, staffDismissButton, totalScheduleButton)
            ),
            StarRoomMode.Costume => CreateFooterRow(new Widget(), myCostumeButton),
            StarRoomMode.Awaken => CreateFooterRow(Row(Theme.ListGap, stones), exchangeButton),
            _ => null,
        };
        footer.Object.Active = contents != null;
        if (contents != null)
            footer.With(contents);
        float top = SheetHeight / 2 - HeaderHeight - FiltersHeight;
        float bottom = -SheetHeight / 2 + (contents != null ? FooterHeight : 0);
        list.Sized(list.Width, top - bottom).At(0, (top + bottom) / 2);
        emptyText.At(0, (top + bottom) / 2);

        static Row CreateFooterRow(Widget left, Widget right) =>
            Row(0, left, right).Spread(SheetWidth - 2 * Side).Sized(SheetWidth - 2 * Side, FooterHeight);
    }

    void UpdateFooter()
    {
        extendButton.SetEnabled(CanExtend);
        foreach (var stone in stones)
            stone.ShowOwned();
    }

    /// <summary>Slides the bar for dismissing stars over the footer, or away from it.</summary>
    void ShowDismissBar(bool on)
    {
        if (on == dismissBar.Object.Active)
            return;
        if (!on)
        {
            dismissBarSlide.PlayBackwards().Ended += _ => dismissBar.Object.Active = isDismissing;
            return;
        }
        dismissBar.Object.Active = true;
        dismissBarSlide.PlayFromStart();
    }

    static FilterChip CreateFilter(string icon, string textKey, SKColor color) =>
        new(icon, textKey.UiLocalize(), color, isOn: true, $"STARROOM_FILTER_{icon}");

    static VL2ButtonDirection CreateFooterButton(string textKey, string icon) =>
        Button(textKey.UiLocalize(), null, height: ButtonHeight, icon: icon);
}
