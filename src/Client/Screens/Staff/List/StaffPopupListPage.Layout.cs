using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class StaffPopupListPage
{
    const float SheetWidth = 1680;
    const float SheetHeight = 960;
    const float HeadHeight = StarSheetHead.HeadHeight;
    const float TabsHeight = 100;
    const float Side = 40;
    const float Columns = 6;
    const float CellGap = 24;
    const float ListWidth = 1216;
    const float PickWidth = 408;
    const float BodyHeight = SheetHeight - HeadHeight;
    const float FactsHeight = 512;
    const float Padding = 32;
    const float NameHeight = 60;
    const float Inner = PickWidth - 2 * Padding;
    const float FigureWidth = 444;
    const float RingSize = 132;

    readonly StarSheetHead head = new(SheetWidth, "ANTEROOM_SORT_CLASS".UiLocalize(), "STAFF_TIME".UiLocalize());
    readonly TabBar subjects = Tabs(
        "STAFF_BUTTON_STAR_LEVEL".UiLocalize(),
        "STAFF_BUTTON_SKILL_LEVEL".UiLocalize(),
        "STAFF_BUTTON_TYPE_BONUS".UiLocalize()
    );
    readonly LongList list;
    readonly Label nobody = Text("STAFF_NOBODY".UiLocalize(), Theme.Text.Input, Theme.SoftInk);
    readonly Label message = Text("STAFF_NOBODY_YET".UiLocalize(), Theme.Text.Input, SKColors.White);
    readonly FigurePlate plate = new(PickWidth, BodyHeight, Theme.Elements.None, FigureWidth, 16, Corners.BottomRight);

    // Who was picked.
    readonly Label name = Text("", 40);
    readonly Label time = Text("", Theme.Text.Tab);
    readonly Label cost = Text("", Theme.Text.Tab);
    readonly Label coach = Small(" ");
    readonly Label subject = Small("");
    readonly Label exp = Text("", 34);
    readonly GradeLetter grade = new(46);
    readonly Column facts;

    // The star, and what she would learn.
    readonly StarFace face = new(RingSize * 0.7f, RingSize);
    readonly LessonGauge ring = LessonGauge.Ring(RingSize);
    readonly Label levelTitle = Small("");
    readonly Label levelBefore = Text("", Theme.Text.Tab, Theme.Stars.Was);
    readonly Label worth = Small("");
    readonly VL2ButtonDirection choose = Button("STAFF_CHOOSE".UiLocalize(), Look.Go, Inner - 140);

    public StaffPopupListPage()
    {
        orders = [sorter.CreateComparsionOrderByStaffBaseGrade(), sorter.CreateComparsionOrderByStaffBaseTime()];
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
            (int)Columns,
            CellGap
        );
        name.MaxWidth = Inner - 80;
        ring.LevelReached = ShowWorth;
        facts = Column(
            4,
            Row(0, coach).Spread(Inner),
            Row(0, subject, exp).Spread(Inner),
            Row(0, Row(8, new Icon("clock", 28, Theme.Stars.Was), time), Row(8, Dot("G", Theme.Gold, 32), cost))
                .Spread(Inner)
        );
    }

    protected override void Build()
    {
        head.Words.Text = "STAFF_CHOOSE_ONE".UiLocalize();
        subjects.Changed.Add(OnClickFilter);
        head.OrderChanged.Add(OnClickFilter);
        head.CloseSign.Sounding(eSoundList.SFX_Com_Btn_Back).Then(() => OnBack());
        choose.Then(OnClickAddSchedule);
        face.Grade.Object.Active = false;
        var sell = Button("STAFF_SELL".UiLocalize(), null, 126).Then(() => Config.OnClickSell());
        sell.SetEnabled(!ScenarioPlayer.IsOpen); // the story has one teacher, and needs her

        var card = new Column { Gap = 16, Along = Align.Start }
            .Padded(Padding, 26)
            .Sized(PickWidth, FactsHeight)
            .On(new(0, 0, SKColors.White, 40) { Rounded = Corners.Top | Corners.BottomRight })
            .With(
                Row(0, name, grade).Spread(Inner).Sized(Inner, NameHeight),
                facts,
                new Shape(Inner, 2, Theme.Line),
                Row(
                        20,
                        ring.With(face),
                        Column(2, levelTitle, Row(8, levelBefore, new Icon("next", 20, Theme.Pink), ring.Level), worth)
                            .AlignStart()
                    )
                    .Spread(Inner),
                Row(Theme.ListGap, sell, choose)
            );

        float bodyMiddle = -HeadHeight / 2;
        float pickMiddle = (SheetWidth - PickWidth) / 2;
        Object.With(
            Backdrop(),
            new Shape(SheetWidth, SheetHeight, Theme.Lists.Line.Fill, Theme.Popups.SheetRadius)
            {
                Shadows = [Theme.Popups.SheetShadow],
            }.With(
                list.At(Side + (ListWidth - SheetWidth) / 2, bodyMiddle - TabsHeight / 2),
                nobody.At(-PickWidth / 2, bodyMiddle),
                subjects.Inside(left: Side, top: HeadHeight + 16),
                plate
                    .Before(message.At(0, FactsHeight / 2), card.At(0, (FactsHeight - BodyHeight) / 2))
                    .At(pickMiddle, bodyMiddle),
                head.At(0, (SheetHeight - HeadHeight) / 2)
            )
        );
    }

    /// <summary>Who was picked, and how far the star would come with her on the way that the player looks at.</summary>
    void ShowPicked()
    {
        var (star, planned, row) = (Data.Star!, Data.Plan.Gain, picked?.StaffData.StaffBase);
        message.Object.Active = row == null;
        facts.Alpha = row == null ? 0 : 1; // keeps its room, so that the buttons stay where they are
        plate.Show(row);
        name.Text = row?.Name ?? " ";
        grade.Show(row == null ? ClassType.MaxClassType : (ClassType)(row.Grade - 1));
        time.SetStaffTime(row?.CompleteTime ?? 0);
        cost.Text = $"{row?.UseCost ?? 0:N0}";
        var lesson = row?.Type ?? StaffExpType.MAX;
        coach.ApplyStaffType(lesson);
        subject.ApplyStaffExp(lesson);
        (exp.Text, exp.Color) = ($"+{row?.ResultValue ?? 0:N0}", lesson.Color());

        face.Show(star);
        var kind = CurFilter switch
        {
            Filter.Exp => StaffExpType.EXP,
            Filter.Skill => StaffExpType.SKILL_EXP,
            _ => StaffExpType.VOCAL_EXP,
        };
        levelTitle.Text = (
            (string[])["STAFF_BUTTON_STAR_LEVEL", "STAFF_BUTTON_SKILL_LEVEL", "STAFF_BUTTON_TYPE_BONUS"]
        )[(int)CurFilter]
            .UiLocalize();
        levelBefore.Text = LevelText.Number(BackUpExp.Of(star)[kind].Level);
        ring.Show(star, Data.Tables.CharacterManager, kind);
        ring.Add(planned.Of(kind) + (row == null ? 0 : LessonGain.Of([row]).Of(kind)));
    }

    /// <summary>What a level makes of each note that she is there for.</summary>
    void ShowWorth(int level)
    {
        var star = Data.Star!;
        worth.Text = CurFilter switch
        {
            Filter.Exp => $"{StatMapperExtension.NameOf(star.CharacterBase!.Property)} {star.GetNoteAt(level):N0}",
            Filter.Type => "STAFF_WORTH".UiLocalize($"{star.GetElementMatchNoteBonus(level):N0}"),
            _ => " ",
        };
    }
}
