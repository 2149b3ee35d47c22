/*
 * Lays out the popup for selling teachers: a title row with subject filters and a sorting button,
 * a grid of teachers, and a footer with the selected count, the gold and the dismiss button. The
 * constructor prepares the sorting and the grid, and Build connects the controls to their
 * handlers. ResetSlotList and UpdateDismissInfo then fill these widgets whenever the rows or the
 * selection change.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

partial class StaffSellPopup
{
    const float SheetWidth = 1680;
    const float SheetHeight = 960;
    /// <summary>
    /// The list leaves this height free at the bottom of the sheet. The footer row itself is lower
    /// by SideMargin.
    /// </summary>
    const float FooterHeight = 130;
    const float SideMargin = Theme.Popups.SheetPaddingSide;
    const float CellGap = 20;
    const float InnerWidth = SheetWidth - 2 * SideMargin;
    const int Columns = 8;

    /// <summary>
    /// ResetSlotList hides the teachers of a subject whose box is off. A further entry here is
    /// enough to add a filter, since the title row and the handlers are created from this array.
    /// </summary>
    readonly (GoalSubType Subject, VL2Checkbox Box, string TextKey)[] filters =
    [
        CreateFilter(GoalSubType.GST_LEVEL_EXP, "Exp", "STAFF_BUTTON_STAR_LEVEL"),
        CreateFilter(GoalSubType.GST_SKILL_EXP, "Skill", "STAFF_BUTTON_SKILL_LEVEL"),
        CreateFilter(GoalSubType.GST_ATTRIBUTE_EXP, "Type", "STAFF_BUTTON_TYPE_BONUS"),
    ];
    readonly Icon directionIcon = new("up", Theme.Buttons.IconSize, Theme.TextColor);
    readonly VirtualList list;
    readonly Label emptyLabel = Text("STAFF_NOBODY".UiLocalize(), Theme.FontSizes.Input, Theme.SecondaryTextColor);
    readonly Label countLabel = Text("");
    readonly CountingLabel gold = new() { Size = 46, Color = Theme.TextColor };
    readonly VL2ButtonDirection dismissButton = Button(
        "STAFF_GOODBYE".UiLocalize(),
        ButtonStyles.Primary,
        Theme.Popups.ButtonWidth
    );

    public StaffSellPopup()
    {
        // Assigned here because a field initializer can't access another instance field such as
        // sorter. The same applies to the list, whose slots call an instance method.
        comparison = sorter.CreateComparsionOrderByStaffBaseGrade();
        list = new(
            InnerWidth,
            SheetHeight - Theme.Popups.SheetPaddingTop - FooterHeight,
            Theme.Lists.StarHeight,
            () =>
            {
                // The handler is set once for a slot and takes the row from the click, so it
                // doesn't depend on which row the slot showed when it was created.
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
        // One handler serves all boxes, because ResetSlotList reads the state of each box again.
        foreach (var (_, box, _) in filters)
            box.Changed.Add(OnClickFilter);
        // The whole pill reacts to clicks. ResetSlotList turns its icon up for ascending and down
        // for descending order.
        var direction = new Row { Height = Theme.BadgeStyles.PillSize.Height }
            .Padded(Theme.BadgeStyles.PillSize.Right, 0)
            .WithBackground(new(0, 0, Theme.BoxColor, Shape.Round))
            .With(directionIcon)
            .OnClick(OnClickSortingOrder);
        var sheet = PopupSheet(
            SheetWidth,
            SheetHeight,
            Row(
                44,
                Title("STAFF_SELL_TITLE".UiLocalize()),
                Row(
                    Theme.Gap,
                    [
                        .. filters.Select(static filter =>
                            Row(
                                Theme.Buttons.IconGap,
                                filter.Box,
                                Text(filter.TextKey.UiLocalize(), Theme.FontSizes.Tab)
                            )
                        ),
                    ]
                ),
                direction
            ),
            list,
            Row(
                    0,
                    countLabel,
                    Row(Theme.Gap, RoundIcon("G", Theme.Gold, 46), gold, dismissButton.OnClick(OnClickDismiss))
                )
                .Spread(InnerWidth)
                .Sized(InnerWidth, FooterHeight - SideMargin)
        );
        // Lies on the sheet and not in the list, so that it can be seen while the list has no
        // rows. ResetSlotList switches it on and off.
        sheet.With(emptyLabel.AnchoredInParent(top: SheetHeight / 2));
        CloseButton(sheet).WithSound(eSoundList.SFX_Com_Btn_Back).OnClick(Close);
        SetContent(sheet);
    }

    /// <summary>Creates the filter for a subject. It is on by default, and the player's choice is saved.</summary>
    static (GoalSubType, VL2Checkbox, string) CreateFilter(GoalSubType subject, string filterName, string textKey) =>
        // The dollar sign is part of the stored name.
        (subject, Checkbox($"StaffSellPopup${filterName}", on: true), textKey);
}
