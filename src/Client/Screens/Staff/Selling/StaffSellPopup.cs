/*
 * Lets the player pick teachers from a filtered, sorted list and sends their IDs to be sold.
 * Opening the popup, changing a filter or the order, and a reply to a sale all lead to
 * ResetSlotList, which builds new rows from the player's staff. A click on a slot changes the
 * Check flag of its row, and UpdateDismissInfo derives the count, the gold and the state of the
 * button from these flags.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Lets the player select teachers and sell them for gold.</summary>
[LoadingBlockDefinition(typeof(StaffSellPopupLoadingBlock))]
public sealed partial class StaffSellPopup : DataPopup
{
    readonly SortStaffData sorter = new() { order = SortOrder.OrderType.ASC };
    readonly ComparisonList<StaffSlotData> comparison;
    /// <summary>
    /// Holds the selection too, as the Check flag of each row. Replacing the rows therefore
    /// discards it.
    /// </summary>
    List<StaffSlotData> rows = [];
    Action? closed;

    StaffSellPopupInitData Data => (StaffSellPopupInitData)InitData!;
    /// <summary>
    /// Evaluated anew at each use, so it reflects the current flags.
    /// </summary>
    IEnumerable<StaffSlotData> SelectedRows => rows.Where(static row => row.Check);

    /// <param name="closed">Called when the popup closes, even if nothing has been sold.</param>
    public static StaffSellPopup Create(Action? closed = null)
    {
        // The callback is stored before Initialize, so that it is in place whenever the popup
        // closes.
        var popup = CreatePopup<StaffSellPopup>();
        popup.closed = closed;
        popup.Initialize(null);
        return popup;
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        ResetSlotList();
    }

    protected override void OnClose() => closed?.Invoke();

    /// <summary>
    /// Lists the teachers that match the filters, and clears the selection. Teachers of subjects without a filter are
    /// always listed.
    /// </summary>
    void ResetSlotList()
    {
        // Collects the subjects that are switched off. If just the skill box is off, the set holds
        // GST_SKILL_EXP, and teachers of that subject are left out.
        var hiddenSubjects = filters
            .Where(static filter => !filter.Box.GetCheck())
            .Select(static filter => filter.Subject)
            .ToHashSet();
        rows =
        [
            .. Data
                .UserStaffMapper.GetStaffList()
                .Where(teacher => !hiddenSubjects.Contains(teacher.StaffBase.Type.GetGoalSubType()))
                .Select(static teacher => new StaffSlotData { StaffData = teacher, ShowSellCost = true }),
        ];
        // Sorting has to come before Show, which receives the rows in their final order.
        comparison.Sort(rows);
        directionIcon.Name = sorter.order == SortOrder.OrderType.ASC ? "up" : "down";
        emptyLabel.Object.Active = rows.Count == 0;
        list.Show(rows);
        UpdateDismissInfo();
    }

    /// <summary>
    /// Has to run after each change to the rows or their flags. Two selected teachers worth 100 and
    /// 250 give a count of 2 and 350 gold, and without a selection the button is disabled.
    /// </summary>
    void UpdateDismissInfo()
    {
        int selectedCount = SelectedRows.Count();
        countLabel.Text = "STAFF_GOODBYE_COUNT".UiLocalize(selectedCount);
        gold.AnimateTo(SelectedRows.Sum(static row => row.StaffData.StaffBase.SellCost));
        dismissButton.SetEnabled(selectedCount > 0);
    }

    void OnClickStaffSlot(StaffSlotData? row)
    {
        if (row == null)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        row.Check = !row.Check;
        list.Update(row.Index);
        UpdateDismissInfo();
    }

    void OnClickSortingOrder()
    {
        // The comparison stays the same object, and just the order of its sorter changes. The
        // selection is lost, as new rows are created.
        sorter.order = sorter.order == SortOrder.OrderType.ASC ? SortOrder.OrderType.DESC : SortOrder.OrderType.ASC;
        ResetSlotList();
    }

    void OnClickFilter()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        ResetSlotList();
    }

    void OnClickDismiss() =>
        NestedTrack.Show(
            NewCommonPopup.CreateTwoEx(
                "SELLSTAFF_CONFIRM",
                answer =>
                {
                    if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                        SellSelected();
                }
            )
        );

    /// <summary>
    /// The IDs are collected before the request is sent, so later clicks don't change what is sold.
    /// </summary>
    void SellSelected() =>
        new WebRequest2()
            .sellStaff([.. SelectedRows.Select(static row => row.StaffData.UserStaff!.StaffInvenId)])
            .SendWithReply(
                this,
                isSold =>
                {
                    if (isSold)
                        VL2AudioPlayer.Play(eSoundList.SFX_Buy_Cash);
                    // Runs after a refusal as well, so the selection is cleared either way.
                    ResetSlotList();
                }
            );
}

public sealed class StaffSellPopupInitData : PopupInitData
{
    /// <summary>
    /// The mapper is kept instead of a list, so that ResetSlotList can ask for the current staff
    /// each time.
    /// </summary>
    public required IUserStaffMapper UserStaffMapper { get; init; }
}

public sealed class StaffSellPopupLoadingBlock : VL2PopupLoadingBlock
{
    /// <summary>
    /// The parameter isn't used, which is why Create can pass null to Initialize.
    /// </summary>
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new StaffSellPopupInitData { UserStaffMapper = userDataManager.StaffManager };
}
