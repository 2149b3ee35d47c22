using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows over the castings who of the staff has come: one after another, and several at last together.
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
        Object.Add<Panel>().Depth = 1; // over the lists
        staffSkipButton.Object.Active = false;
        this.With(
            getStaff,
            castingResult,
            staffSkipButton
                .OnClick(OnClickStaffSkip, eSoundList.SFX_Com_Skip)
                .Anchored(left: Theme.Margin, top: StoryControls.Top)
        );
    }

    public bool IsShowing => castingResultTask is { IsDone: false } || castingResult.Object.Active;

    /// <param name="completed">The player has seen several of them together.</param>
    public void ShowStaffCastingResult(IReadOnlyList<StaffData> staff, Action? completed = null)
    {
        if (staff.Count == 0)
            return;
        (staffList, this.completed) = (staff, completed);
        castingResultTask = Run(ShowStaffCasting());
    }

    /// <summary>The rest are seen together.</summary>
    public void OnClickStaffSkip()
    {
        castingResultTask?.Stop();
        getStaff.Close();
        ShowTogether();
    }

    /// <summary>The back key is the button that leads on. False when nothing shows.</summary>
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
