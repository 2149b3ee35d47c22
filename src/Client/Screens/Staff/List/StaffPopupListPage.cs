using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Lists the teachers who are available for a day of the plan, and shows what the star would learn from the selected
/// one.
/// </summary>
public sealed partial class StaffPopupListPage : SceneVL2Page
{
    readonly SortStaffData sorter = new() { GetUsing = static row => row.IsBusy };
    readonly ComparisonList<StaffSlotData>[] comparisons;
    List<StaffSlotData> rows = [];

    /// <summary>The selected teacher. The selection is kept when the player switches to another subject.</summary>
    StaffSlotData? selectedRow;

    /// <summary>The subjects: experience for the star's level, her skill, or the bonus of her element.</summary>
    public enum Filter
    {
        Exp,
        Skill,
        Type,
    }

    public enum SortingType
    {
        Grade,
        Time,
    }

    /// <summary>The day for which the player selects a teacher.</summary>
    public StaffPopupTotalPage.DayOfWeek Day { get; set; }

    StaffSceneConfig Config => (StaffSceneConfig)sceneConfig!;
    StaffSceneInitData Data => Config.InitData;
    Filter CurrentFilter => (Filter)subjectTabs.SelectedIndex;

    public override void Show()
    {
        base.Show();
        selectedRow = null;
        header.Title.SetDayOfWeek(Day);
        ShowList();
        // Open the first subject that has teachers.
        for (var filter = Filter.Exp; rows.Count == 0 && filter <= Filter.Type; filter++)
        {
            subjectTabs.SelectedIndex = (int)filter;
            ShowList(); // The tabs don't report a change before they have started.
        }
        ShowSelected();
    }

    /// <summary>Updates the list after teachers have been sold. Clears the selection.</summary>
    public void UpdateStaffSlotList() => Show();

    /// <summary>Returns to the plan without selecting a teacher.</summary>
    public bool OnBack()
    {
        Config.ShowTotalPage(null, Day);
        return true;
    }

    /// <summary>
    /// Lists the teachers of the current subject. Those who are planned already or have no lessons left are left out;
    /// those who are teaching another star are grayed out.
    /// </summary>
    void ShowList()
    {
        var staff = Data.UserStaffMapper.GetStaffList();
        int[] plannedIds = Data.Plan.TeacherIds;
        rows = [.. staff.Where(IsAvailable).Select(GetOrCreateRow)];
        sorter.order = header.Direction;
        comparisons[header.SortDropDown.Index].Sort(rows);
        header.Count.Text = $"{staff.Count}/{Data.UserStatusMapper.Asset.StaffInvenCount}";
        emptyLabel.Object.Active = rows.Count == 0;
        list.Show(rows);

        bool IsAvailable(StaffData teacher) =>
            Teaches(teacher.StaffBase.Type)
            && !plannedIds.Contains(teacher.UserStaff!.StaffInvenId)
            && teacher.UserStaff.UseCount < teacher.StaffBase.UseLimitCount;

        // The selected teacher keeps their row, which knows that it is selected.
        StaffSlotData GetOrCreateRow(StaffData teacher) =>
            selectedRow != null && selectedRow.StaffData.UserStaff == teacher.UserStaff
                ? selectedRow
                : new StaffSlotData { StaffData = teacher };
    }

    /// <summary>Returns whether a kind of lesson belongs to the subject of the current tab.</summary>
    bool Teaches(StaffExpType lesson) =>
        CurrentFilter switch
        {
            Filter.Exp => lesson == StaffExpType.EXP,
            Filter.Skill => lesson == StaffExpType.SKILL_EXP,
            _ => lesson == Data.Star!.GetElement().GetLesson(),
        };

    void OnClickFilter()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        ShowList();
        ShowSelected();
    }

    void OnClickStaffSlot(StaffSlotData? row)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        if (row == null || row == selectedRow)
            return;
        if (!CanLearn(row.StaffData.StaffBase.Type))
        {
            Toast.Instance.ShowMiddleToast("STAFF_ALERT_MAX_LEVEL".UiLocalize());
            return;
        }
        selectedRow?.Check = false;
        row.Check = true;
        selectedRow = row;
        list.Update();
        ShowSelected();
    }

    /// <summary>
    /// Returns false if the star has reached the maximum level of a subject, or will reach it with the lessons of other
    /// days.
    /// </summary>
    bool CanLearn(StaffExpType lesson)
    {
        var stars = Data.UserCharacterMapper;
        var star = Data.Star!;
        var planned = Data.Plan.TotalGain;
        return lesson.GetGoalSubType() switch
        {
            GoalSubType.GST_LEVEL_EXP => !stars.PreviewIsMaxLevel(star, planned.Exp),
            GoalSubType.GST_ATTRIBUTE_EXP => !stars.PreviewIsMaxTypeLevel(star, planned.TypeExp),
            GoalSubType.GST_SKILL_EXP => !stars.PreviewIsMaxSkillLevel(star, planned.SkillExp),
            _ => false,
        };
    }

    void OnClickAddSchedule() => Config.ShowTotalPage(selectedRow?.StaffData, Day);
}
