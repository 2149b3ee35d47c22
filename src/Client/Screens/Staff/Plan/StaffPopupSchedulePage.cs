using Orrik.Foundation;
using DayOfWeek = Velmora.StaffPopupTotalPage.DayOfWeek;

namespace Velmora;

/// <summary>Shows a week as a calendar sheet, which the player can fill, or the progress of running lessons.</summary>
public sealed partial class StaffPopupSchedulePage : SceneVL2Page
{
    const float CurrentScale = 1.07f;

    RunningLessons? lessons;
    int currentLesson = -1;
    int shownSeconds = -1;

    /// <summary>Called when the player clicks on a free day.</summary>
    public Action<DayOfWeek>? AddClicked { get; set; }

    /// <summary>Called when the player clicks on the button that removes the teacher of a day.</summary>
    public Action<DayOfWeek>? RemoveClicked { get; set; }

    /// <summary>Shows all days of a plan that the player can edit.</summary>
    public void ShowPlan(SchedulePlan plan)
    {
        lessons = null;
        remainingTimeRow.Object.Active = false;
        for (int day = 0; day < days.Length; day++)
        {
            days[day].ApplyDailyInfo(plan.GetTeacher((DayOfWeek)day), isTraining: false);
            days[day].Object.Active = true;
            days[day].Object.Scale = new(1);
            days[day].Object.Position = GetPosition(day, days.Length, isPlan: true);
        }
    }

    /// <summary>Updates a day after its teacher has been added or removed.</summary>
    /// <param name="teacher">The added teacher, or null if the day is free now.</param>
    public void ShowDay(DayOfWeek day, StaffData? teacher)
    {
        days[(int)day].ApplyDailyInfo(teacher, isTraining: false);
        if (teacher != null)
            days[(int)day].Hop();
    }

    /// <summary>Shows running lessons and their remaining time. Days without a lesson are hidden.</summary>
    public void ShowLessons(RunningLessons running)
    {
        lessons = running;
        currentLesson = -1;
        shownSeconds = -1;
        remainingTimeRow.Object.Active = true;
        for (int day = 0; day < days.Length; day++)
        {
            days[day].Object.Active = day < running.Teachers.Count;
            if (!days[day].Object.Active)
                continue;
            days[day].ApplyDailyInfo(running.Teachers[day], isTraining: true);
            days[day].Object.Position = GetPosition(day, running.Teachers.Count, isPlan: false);
        }
        Frame();
    }

    protected override void Frame()
    {
        if (lessons == null)
            return;
        var now = ServerTimeHelper.GetTime();
        int seconds = (int)Math.Ceiling(lessons.GetSecondsLeft(now));
        if (seconds != shownSeconds)
        {
            shownSeconds = seconds;
            remainTime.SetRemainTimeHHMMSS(seconds, useCompleteText: true);
        }
        for (int day = 0; day < lessons.Teachers.Count; day++)
            days[day].UpdateTrainingUI(lessons.GetSecondsLeft(now, day), lessons.Teachers[day].StaffBase.CompleteTime);
        int newCurrent = lessons.GetCurrentIndex(now);
        if (newCurrent == currentLesson)
            return;
        currentLesson = newCurrent;
        for (int day = 0; day < lessons.Teachers.Count; day++)
            days[day].Object.Scale = new(LessonScale * (day == currentLesson ? CurrentScale : 1));
    }
}
