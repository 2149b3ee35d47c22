using Velmora.Data;
using DayOfWeek = Velmora.StaffPopupTotalPage.DayOfWeek;

namespace Velmora;

/// <summary>The teachers of a star for up to six days, with their total price, duration and effect.</summary>
public sealed class SchedulePlan
{
    public const int Days = (int)DayOfWeek.Saturday + 1;

    readonly List<(DayOfWeek Day, StaffData Teacher)> lessons = [];

    /// <summary>
    /// Creates a plan from lessons that have begun. Their original days are not known, so they are assigned from Monday
    /// on.
    /// </summary>
    public static SchedulePlan Of(IEnumerable<StaffData> teachers)
    {
        var plan = new SchedulePlan();
        foreach (var (day, teacher) in teachers.Take(Days).Index())
            plan.Add(teacher, (DayOfWeek)day);
        return plan;
    }

    public bool IsEmpty => lessons.Count == 0;

    /// <summary>
    /// The teachers in the order in which they were added, which may differ from the order of the days.
    /// </summary>
    public IEnumerable<StaffData> Teachers => lessons.Select(static lesson => lesson.Teacher);

    /// <summary>The inventory IDs of the teachers.</summary>
    public int[] TeacherIds => [.. Teachers.Select(static teacher => teacher.UserStaff!.StaffInvenId)];

    /// <summary>The names of the teachers, each followed by a line break.</summary>
    public string TeacherNames => string.Concat(Rows.Select(static row => $"{row.Name}\n"));

    /// <summary>Total duration of the lessons, in seconds.</summary>
    public int TotalSeconds => Rows.Sum(static row => row.CompleteTime);

    /// <summary>Gold that the lessons cost.</summary>
    public int UseCost => Rows.Sum(static row => row.UseCost);

    /// <summary>Gold that it costs to complete the lessons at once.</summary>
    public int CompleteCost => Rows.Sum(static row => row.CompleteCost);
    public LessonGain TotalGain => LessonGain.GetExp(Rows);

    IEnumerable<StaffBase> Rows => Teachers.Select(static teacher => teacher.StaffBase);

    /// <summary>Returns the teacher of a day, or null if the day is free.</summary>
    public StaffData? GetTeacher(DayOfWeek day) => lessons.Find(lesson => lesson.Day == day).Teacher;

    /// <summary>Adds a teacher. Returns false and changes nothing if the day is already taken.</summary>
    public bool Add(StaffData teacher, DayOfWeek day)
    {
        if (GetTeacher(day) != null)
            return false;
        lessons.Add((day, teacher));
        return true;
    }

    public void Remove(DayOfWeek day) => lessons.RemoveAll(lesson => lesson.Day == day);

    /// <summary>Removes teachers who have been sold since they were planned, or are teaching by now.</summary>
    public void RemoveUnavailable(IUserStaffMapper staff) =>
        lessons.RemoveAll(lesson =>
            staff.GetStaffDataByInvenIdx(lesson.Teacher.UserStaff!.StaffInvenId)
                is not { UserStaff.CharacterInvenId: 0 }
        );

    public void Clear() => lessons.Clear();
}
