using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

partial class StaffSellPopup
{
    const float SheetWidth = 1680;
    const float SheetHeight = 960;
    const float FootHeight = 130;
    const float Side = Theme.Popups.SheetSide;
    const float CellGap = 20;
    const float Inner = SheetWidth - 2 * Side;
    const int Columns = 8;

    readonly (GoalSubType Subject, VL2Checkbox Box, string Key)[] subjects =
    [
        Subject(GoalSubType.GST_LEVEL_EXP, "Exp", "STAFF_BUTTON_STAR_LEVEL"),
        Subject(GoalSubType.GST_SKILL_EXP, "Skill", "STAFF_BUTTON_SKILL_LEVEL"),
        Subject(GoalSubType.GST_ATTRIBUTE_EXP, "Type", "STAFF_BUTTON_TYPE_BONUS"),
    ];
    readonly Icon directionIcon = new("up", Theme.Buttons.Icon, Theme.Ink);
    readonly LongList list;
    readonly Label nobody = Text("STAFF_NOBODY".UiLocalize(), Theme.Text.Input, Theme.SoftInk);
    readonly Label count = Text("");
    readonly RunningNumber gold = new() { Size = 46, Color = Theme.Ink };
    readonly VL2ButtonDirection dismissButton = Button("STAFF_GOODBYE".UiLocalize(), Look.Go, Theme.Popups.ButtonWidth);

    public StaffSellPopup()
    {
        order = sorter.CreateComparsionOrderByStaffBaseGrade();
        list = new(
            Inner,
            SheetHeight - Theme.Popups.SheetTop - FootHeight,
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
    }

    protected override void Build()
    {
        foreach (var (_, box, _) in subjects)
            box.Changed.Add(OnClickFilter);
        var direction = new Row { Height = Theme.Marks.PillSize.Height }
            .Padded(Theme.Marks.PillSize.Right, 0)
            .On(new(0, 0, Theme.Box, Shape.Round))
            .With(directionIcon)
            .Then(OnClickSortingOrder);
        var sheet = PopupSheet(
            SheetWidth,
            SheetHeight,
            Row(
                44,
                Title("STAFF_SELL_TITLE".UiLocalize()),
                Row(
                    Theme.Gap,
                    [
                        .. subjects.Select(static subject =>
                            Row(Theme.Buttons.IconGap, subject.Box, Text(subject.Key.UiLocalize(), Theme.Text.Tab))
                        ),
                    ]
                ),
                direction
            ),
            list,
            Row(0, count, Row(Theme.Gap, Dot("G", Theme.Gold, 46), gold, dismissButton.Then(OnClickDismiss)))
                .Spread(Inner)
                .Sized(Inner, FootHeight - Side)
        );
        sheet.With(nobody.Inside(top: SheetHeight / 2));
        CloseButton(sheet).Sounding(eSoundList.SFX_Com_Btn_Back).Then(Close);
        Dress(sheet);
    }

    /// <summary>On at first; what the player changes is remembered.</summary>
    static (GoalSubType, VL2Checkbox, string) Subject(GoalSubType subject, string key, string name) =>
        (subject, Checkbox($"StaffSellPopup${key}", on: true), name);
}
