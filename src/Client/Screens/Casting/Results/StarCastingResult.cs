using Orrik.Host;

namespace Velmora;

/// <summary>
/// Presents new teachers in front of the casting pages: one after another, and then several of them together.
/// </summary>
public sealed class StarCastingResult : Widget
{
    readonly GetStaff getStaff = new();
    readonly CastingResult castingResult = new();
    readonly IconLabel staffSkipButton = StoryControls.CreateButton("fast", "CASTING_SKIP_ALL");
    IReadOnlyList<StaffData> staffList = [];
    Routine? castingResultTask;
    Action? completed;

    public StarCastingResult()
    {
        Object.Add<Panel>().Depth = 1; // In front of the lists of the pages.
        staffSkipButton.Object.Active = false;
        staffSkipButton.OnClick(OnClickStaffSkip, eSoundList.SFX_Com_Skip);
        this.With(getStaff, castingResult, staffSkipButton.Anchored(left: Theme.Margin, top: StoryControls.Top));
    }

    public bool IsShowing => castingResultTask is { IsDone: false } || castingResult.Object.Active;

    /// <summary>Starts presenting teachers. Does nothing if there are none.</summary>
    /// <param name="completed">
    /// Called when the player confirms the overview of all teachers. Not called for a single teacher.
    /// </param>
    public void ShowStaffCastingResult(IReadOnlyList<StaffData> staff, Action? completed = null)
    {
        if (staff.Count == 0)
            return;
        staffList = staff;
        this.completed = completed;
        castingResultTask = Run(ShowStaffCasting());
    }

    /// <summary>Skips the individual presentations and shows all teachers together.</summary>
    public void OnClickStaffSkip()
    {
        castingResultTask?.Stop();
        getStaff.Close();
        ShowTogether();
    }

    /// <summary>
    /// Handles the back key like a click on the button that continues. Returns false if no result is showing.
    /// </summary>
    public bool OnBack()
    {
        if (!IsShowing)
            return false;
        if (castingResult.Object.Active)
            castingResult.OnClickComplete();
        else
            getStaff.OnClickSkip();
        return true;
    }

    IEnumerator<object?> ShowStaffCasting()
    {
        staffSkipButton.Object.Active = staffList.Count > 1;
        foreach (var member in staffList)
        {
            getStaff.Show(member);
            yield return Wait.While(() => getStaff.Object.Active);
        }
        if (staffList.Count > 1)
            ShowTogether();
    }

    void ShowTogether()
    {
        staffSkipButton.Object.Active = false;
        castingResult.ShowResultForTen(
            staffList,
            () =>
            {
                castingResult.Hide();
                completed?.Invoke();
                ScenarioPlayer.Inst?.SendScenarioMessage("CONTENTS_COMPLETE");
            }
        );
    }
}
