using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class StaffPopupListPage
{
    const float SheetWidth = 1680;
    const float SheetHeight = 960;
    const float HeaderHeight = StarListHeader.HeaderHeight;
    const float TabsHeight = 100;
    const float SideMargin = 40;
    const int Columns = 6;
    const float CellGap = 24;
    const float ListWidth = 1216;
    const float SelectionWidth = 408;
    const float BodyHeight = SheetHeight - HeaderHeight;
    const float InfoHeight = 512;
    const float Padding = 32;
    const float NameHeight = 60;
    const float InnerWidth = SelectionWidth - 2 * Padding;
    const float SellWidth = 144;
    const float FigureWidth = 444;
    const float RingSize = 132;

    readonly StarListHeader header = new(SheetWidth, "ANTEROOM_SORT_CLASS".UiLocalize(), "STAFF_TIME".UiLocalize());
    readonly TabBar subjectTabs = Tabs(
        "STAFF_BUTTON_STAR_LEVEL".UiLocalize(),
        "STAFF_BUTTON_SKILL_LEVEL".UiLocalize(),
        "STAFF_BUTTON_TYPE_BONUS".UiLocalize()
    );
    readonly VirtualList list;
    readonly Label emptyLabel = Text("STAFF_NOBODY".UiLocalize(), Theme.FontSizes.Input, Theme.SecondaryTextColor);
    readonly Label message = Text("STAFF_NOBODY_YET".UiLocalize(), Theme.FontSizes.Input, SKColors.White);
    readonly StarPortrait portrait = new(
        SelectionWidth,
        BodyHeight,
        Theme.Elements.None,
        FigureWidth,
        figureTop: 16,
        Corners.BottomRight
    );

    // The selected teacher.
    readonly Label name = Text("", 40);
    readonly Label time = Text("", Theme.FontSizes.Tab);
    readonly Label cost = Text("", Theme.FontSizes.Tab);
    readonly Label subject = SmallText("");
    readonly Label exp = Text("", 34);
    readonly Label staffType = SmallText(" "); // A space keeps the height of the line.
    readonly ClassLetter classLetter = new(46);
    readonly Column info;

    // The star, and the level that she would reach.
    readonly StarFaceTile face = new(RingSize * 0.7f, Shape.Round);
    readonly LessonGauge levelRing = LessonGauge.CreateRing(RingSize);
    readonly Label levelTitle = SmallText("");
    readonly Label levelBefore = Text("", Theme.FontSizes.Tab, Theme.Stars.OldValueColor);
    readonly Label bonusLabel = SmallText("");
    readonly VL2ButtonDirection chooseButton = Button(
        "STAFF_CHOOSE".UiLocalize(),
        ButtonStyles.Primary,
        InnerWidth - SellWidth - Theme.ListGap
    );

    public StaffPopupListPage()
    {
        comparisons = [sorter.CreateComparsionOrderByStaffBaseGrade(), sorter.CreateComparsionOrderByStaffBaseTime()];
        list = new(
            ListWidth,
            BodyHeight - TabsHeight,
            Theme.Lists.StarHeight,
            () =>
            {
                var slot = StaffSlot.CreateInstance();
                slot.SetClickAction((_, row) => OnClickStaffSlot(row));
                return slot;
            },
            Columns,
            CellGap
        );
        name.MaxWidth = InnerWidth - 80;
        levelRing.LevelReached = ShowBonus;
        info = Column(
            4,
            Row(0, staffType).Spread(InnerWidth),
            Row(0, subject, exp).Spread(InnerWidth),
            Row(
                    0,
                    Row(8, new Icon("clock", 28, Theme.Stars.OldValueColor), time),
                    Row(8, RoundIcon("G", Theme.Gold, 32), cost)
                )
                .Spread(InnerWidth)
        );
    }

    protected override void Build()
    {
        header.TitleLabel.Text = "STAFF_CHOOSE_ONE".UiLocalize();
        subjectTabs.Changed.Add(OnClickFilter);
        header.SortChanged.Add(OnClickFilter);
        header.CloseButton.WithSound(eSoundList.SFX_Com_Btn_Back).OnClick(() => OnBack());
        chooseButton.OnClick(OnClickAddSchedule);
        face.Grade.Object.Active = false;
        var sell = Button("STAFF_SELL".UiLocalize(), null, SellWidth).OnClick(() => Config.OnClickSell());
        sell.SetEnabled(!ScenarioPlayer.IsOpen); // A lesson of the story needs its only teacher.

        var card = new Column { Gap = 16, MainAlign = Align.Start }
            .Padded(Padding, 26)
            .Sized(SelectionWidth, InfoHeight)
            .WithBackground(new(0, 0, SKColors.White, 40) { RoundedCorners = Corners.Top | Corners.BottomRight })
            .With(
                Row(0, name, classLetter).Spread(InnerWidth).Sized(InnerWidth, NameHeight),
                info,
                new Shape(InnerWidth, 2, Theme.LineColor),
                Row(
                        20,
                        levelRing.With(face),
                        Column(
                                2,
                                levelTitle,
                                Row(8, levelBefore, new Icon("next", 20, Theme.Pink), levelRing.Level),
                                bonusLabel
                            )
                            .AlignStart()
                    )
                    .Spread(InnerWidth),
                Row(Theme.ListGap, sell, chooseButton)
            );

        float bodyCenter = -HeaderHeight / 2;
        float selectionCenter = (SheetWidth - SelectionWidth) / 2;
        Object.With(
            BlurredBackground(),
            new Shape(SheetWidth, SheetHeight, Theme.Lists.ListRow.Fill, Theme.Popups.SheetRadius)
            {
                Shadows = [Theme.Popups.SheetShadow],
            }.With(
                list.At(SideMargin + (ListWidth - SheetWidth) / 2, bodyCenter - TabsHeight / 2),
                emptyLabel.At(-SelectionWidth / 2, bodyCenter),
                subjectTabs.AnchoredInParent(left: SideMargin, top: HeaderHeight + 16),
                portrait
                    .WithForeground(message.At(0, InfoHeight / 2), card.At(0, (InfoHeight - BodyHeight) / 2))
                    .At(selectionCenter, bodyCenter),
                header.At(0, (SheetHeight - HeaderHeight) / 2)
            )
        );
    }

    /// <summary>
    /// Shows the selected teacher, and the level that the star would reach with them in the subject of the current tab.
    /// </summary>
    void ShowSelected()
    {
        var star = Data.Star!;
        var teacher = selectedRow?.StaffData.StaffBase;
        message.Object.Active = teacher == null;
        info.Alpha = teacher == null ? 0 : 1; // An inactive column would take no space, and the buttons would move.
        portrait.Show(teacher);
        name.Text = teacher?.Name ?? " "; // A space keeps the height of the line.
        classLetter.Show(teacher == null ? ClassType.MaxClassType : ClassLetter.GetClass(teacher.Grade));
        time.SetStaffTime(teacher?.CompleteTime ?? 0);
        cost.Text = $"{teacher?.UseCost ?? 0:N0}";
        var lesson = teacher?.Type ?? StaffExpType.MAX;
        staffType.ApplyStaffType(lesson);
        subject.ApplyStaffExp(lesson);
        exp.Text = $"+{teacher?.ResultValue ?? 0:N0}";
        exp.Color = lesson.GetTextColor();

        face.Show(star);
        var (kind, titleKey) = CurrentFilter switch
        {
            Filter.Exp => (StaffExpType.EXP, "STAFF_BUTTON_STAR_LEVEL"),
            Filter.Skill => (StaffExpType.SKILL_EXP, "STAFF_BUTTON_SKILL_LEVEL"),
            _ => (StaffExpType.VOCAL_EXP, "STAFF_BUTTON_TYPE_BONUS"),
        };
        levelTitle.Text = titleKey.UiLocalize();
        levelBefore.Text = LevelText.FormatNumber(BackUpExp.Of(star)[kind].Level);
        levelRing.Show(star, Data.Tables.CharacterManager, kind);
        int plannedExp = Data.Plan.TotalGain.GetExp(kind);
        int selectedExp = teacher == null ? 0 : LessonGain.GetExp([teacher]).GetExp(kind);
        levelRing.Add(plannedExp + selectedExp);
    }

    /// <summary>Shows how much each matching note is worth at a level. Skill levels have no such value.</summary>
    void ShowBonus(int level)
    {
        var star = Data.Star!;
        bonusLabel.Text = CurrentFilter switch
        {
            Filter.Exp =>
                $"{StatMapperExtension.GetDisplayName(star.CharacterBase!.Property)} {star.GetNoteAtLevel(level):N0}",
            Filter.Type => "STAFF_WORTH".UiLocalize($"{star.GetElementMatchNoteBonus(level):N0}"),
            _ => " ", // A space keeps the height of the line.
        };
    }
}
