using Velmora.Data;
using DayOfWeek = Velmora.StaffPopupTotalPage.DayOfWeek;

namespace Velmora;

/// <summary>Who teaches a star on which day, and what all of them cost and teach together.</summary>
public sealed class SchedulePlan
{
    public const int Days = (int)DayOfWeek.Saturday + 1;

    readonly List<(DayOfWeek Day, StaffData Teacher)> lessons = [];

    /// <summary>Lessons that have begun: the days no longer count, only how many there are.</summary>
    public static SchedulePlan Of(IEnumerable<StaffData> teachers)
    {
        var plan = new SchedulePlan();
        foreach (var (day, teacher) in teachers.Take(Days).Index())
            plan.Add(teacher, (DayOfWeek)day);
        return plan;
    }

    public bool IsEmpty => lessons.Count == 0;

    /// <summary>In the order in which they were chosen.</summary>
    public IEnumerable<StaffData> Teachers => lessons.Select(static lesson => lesson.Teacher);

    /// <summary>Their inventory numbers.</summary>
    public int[] TeacherIds => [.. Teachers.Select(static teacher => teacher.UserStaff!.StaffInvenId)];
    public string TeacherNames => string.Concat(Rows.Select(static row => $"{row.Name}\n"));

    /// <summary>How long all lessons take, in seconds.</summary>
    public int TotalSeconds => Rows.Sum(static row => row.CompleteTime);
    public int UseCost => Rows.Sum(static row => row.UseCost);

    /// <summary>The gold for which they end at once.</summary>
    public int CompleteCost => Rows.Sum(static row => row.CompleteCost);
    public LessonGain TotalGain => LessonGain.GetExp(Rows);

    IEnumerable<StaffBase> Rows => Teachers.Select(static teacher => teacher.StaffBase);

    /// <summary>Null for a free day.</summary>
    public StaffData? GetTeacher(DayOfWeek day) => lessons.Find(lesson => lesson.Day == day).Teacher;

    /// <summary>False for a day that isn't free: the player clears it first.</summary>
    public bool Add(StaffData teacher, DayOfWeek day)
    {
        if (GetTeacher(day) != null)
            return false;
        lessons.Add((day, teacher));
        return true;
    }

    public void Remove(DayOfWeek day) => lessons.RemoveAll(lesson => lesson.Day == day);

    /// <summary>Leaves out who has gone, or teaches somebody else by now.</summary>
    public void RemoveUnavailable(IUserStaffMapper staff) =>
        lessons.RemoveAll(lesson =>
            staff.GetStaffDataByInvenIdx(lesson.Teacher.UserStaff!.StaffInvenId)
                is not { UserStaff.CharacterInvenId: 0 }
        );

    public void Clear() => lessons.Clear();
}
