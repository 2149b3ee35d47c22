using Velmora.Data;

namespace Velmora;

/// <summary>
/// The main page for the lessons of a star: the player plans them, follows their progress and sees the result.
/// </summary>
public sealed partial class StaffPopupTotalPage : SceneVL2Page
{
    public enum DayOfWeek
    {
        Monday,
        Tuesday,
        Wednesday,
        Thursday,
        Friday,
        Saturday,
    }

    /// <summary>
    /// The states of the page: planning, running lessons, and the question whether to complete them at once.
    /// </summary>
    public enum Page
    {
        Schedule,
        Timer,
        Completion,
    }

    StaffSceneConfig Config => (StaffSceneConfig)sceneConfig!;
    StaffSceneInitData Data => Config.InitData;
    CharacterData Star => Data.Star!;
    SchedulePlan Plan => Data.Plan;
    int StarInvenId => Data.SelectedUserCharacterId;
    int Gold => Data.UserStatusMapper.Asset.Gold;

    /// <summary>
    /// Whether the star is taking lessons, or has finished them and the result has not been shown yet.
    /// </summary>
    bool IsTraining => Star.IsScheduled();

    public override void Show()
    {
        base.Show();
        Open(IsTraining ? Page.Timer : Page.Schedule);
    }

    public void Open(Page page)
    {
        if (page == Page.Completion)
        {
            CompletionPage.Open(Lessons, Gold);
            return;
        }
        CompletionPage.Hide();
        view.Show(Star, Data.Tables.CharacterManager);
        totals.Object.Active = page == Page.Schedule;
        if (page == Page.Timer)
        {
            Plan.Clear();
            view.Add(Lessons.TotalGain);
            RunningLessons running = new(Star, Data.UserStaffMapper);
            SchedulePage.ShowLessons(running);
            TimerPage.Open(running, Lessons);
            return;
        }
        TimerPage.Hide();
        view.Add(Plan.TotalGain);
        SchedulePage.ShowPlan(Plan);
        ShowTotals();
    }

    /// <summary>Adds a teacher to the plan. Does nothing if the day is already taken.</summary>
    public void AddStaffSlot(StaffData teacher, DayOfWeek day)
    {
        if (!Plan.Add(teacher, day))
            return;
        view.Add(LessonGain.GetExp([teacher.StaffBase]));
        SchedulePage.ShowDay(day, teacher);
        ShowTotals();
    }

    /// <summary>
    /// Handles the back key. Leaving the screen discards the plan, so the player has to confirm it if the plan isn't
    /// empty.
    /// </summary>
    public bool OnBack()
    {
        if (CompletionPage.IsActivated)
        {
            CompletionPage.Hide();
            return true;
        }
        if (Plan.IsEmpty)
            return false;
        WebRequest2.UI.ShowChoice("STAFF_BACK_TO_LIST", () => Config.m_Scene?.BackScene());
        return true;
    }

    void OnClickScheduleSlot(DayOfWeek day)
    {
        if (Plan.GetTeacher(day) == null)
            Config.ShowListPage(day);
    }

    void OnClickRemoveSchedule(DayOfWeek day)
    {
        if (Plan.GetTeacher(day) is not { } teacher)
            return;
        Plan.Remove(day);
        view.Add(LessonGain.GetExp([teacher.StaffBase]), -1);
        SchedulePage.ShowDay(day, null);
        ShowTotals();
    }

    void ShowTotals()
    {
        time.AnimateTo(Plan.TotalSeconds);
        cost.AnimateTo(Plan.UseCost);
    }
}
