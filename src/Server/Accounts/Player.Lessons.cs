using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

// Stars take lessons, and their teachers leave when all is learned.
partial class Player
{
    const int MaxTeachers = 6;
    const int ExpPerTeacher = 10;

    /// <summary>False when somebody is busy, or the gold is too short.</summary>
    public bool BeginLessons(int starId, int[] teacherIds)
    {
        if (
            teacherIds.Length > MaxTeachers
            || FindFreeTeachers(teacherIds) is not { } teachers
            || Find<Star>(starId) is not { } star
            || IsBusy(star)
        )
            return false;
        if (!Pay(AssetType.Gold, teachers.Sum(static teacher => teacher.Row.UseCost)))
            return false;
        foreach (var (teacher, _) in teachers)
        {
            teacher.CharacterInvenId = starId;
            Put(teacher);
        }
        (star.StaffTrainingStartDate, star.StaffTrainingEndDate) = (
            Now.FormatDateTime(),
            Now.AddSeconds(teachers.Sum(static teacher => teacher.Row.CompleteTime)).FormatDateTime()
        );
        Put(star);
        return true;
    }

    /// <summary>
    /// What the account learned from it; null while she is still in class, or when the player can't pay for the rest of
    /// the time.
    /// </summary>
    public int? EndLessons(int starId, bool atOnce)
    {
        if (Find<Star>(starId) is not { IsInClass: true } star)
            return null;
        var teachers = GetTeachers(star);
        if (
            atOnce
                ? !Pay(AssetType.Gold, teachers.Sum(static teacher => teacher.Row.CompleteCost))
                : !HasEnded(star.StaffTrainingEndDate.TryParseDateTime() ?? default)
        )
            return null;

        foreach (var (teacher, _) in teachers)
            Remove<Teacher>(teacher.StaffInvenId);
        Report(QuestEvents.LessonsCompleted([.. teachers.Select(static teacher => teacher.Row.Type)]));
        ClearTrainingDates(star);
        Teach(star, LessonGain.GetExp(teachers.Select(static teacher => teacher.Row)));
        return ExpPerTeacher * teachers.Count;
    }

    /// <summary>Nothing was learned, and nothing is lost.</summary>
    public bool CancelLessons(int starId)
    {
        if (Find<Star>(starId) is not { IsInClass: true } star)
            return false;
        var teachers = GetTeachers(star);
        foreach (var (teacher, _) in teachers)
        {
            teacher.CharacterInvenId = 0;
            Put(teacher);
        }
        ClearTrainingDates(star);
        Put(star);
        Give(RewardType.RT_GOLD, 0, teachers.Sum(static teacher => teacher.Row.UseCost));
        return true;
    }

    /// <summary>They leave for good; all of them, or nobody.</summary>
    public bool SellTeachers(int[] teacherIds)
    {
        if (FindFreeTeachers(teacherIds) is not { } teachers)
            return false;
        foreach (var (teacher, row) in teachers)
        {
            Remove<Teacher>(teacher.StaffInvenId);
            Earn(RewardType.RT_GOLD, 0, row.SellCost);
        }
        return true;
    }

    /// <summary>Null when one of them isn't there, is busy, or is named twice.</summary>
    List<(Teacher Teacher, StaffBase Row)>? FindFreeTeachers(int[] teacherIds)
    {
        var free = GetAllTeachers()
            .Where(static entry =>
                entry.Teacher.CharacterInvenId == 0 && entry.Teacher.UseCount < entry.Row.UseLimitCount
            )
            .ToDictionary(static entry => entry.Teacher.StaffInvenId);
        return
            teacherIds.Length > 0
            && teacherIds.Distinct().Count() == teacherIds.Length
            && Array.TrueForAll(teacherIds, free.ContainsKey)
            ? [.. teacherIds.Select(id => free[id])]
            : null;
    }

    List<(Teacher Teacher, StaffBase Row)> GetTeachers(Star star) =>
        [.. GetAllTeachers().Where(entry => entry.Teacher.CharacterInvenId == star.CharacterInvenId)];

    IEnumerable<(Teacher Teacher, StaffBase Row)> GetAllTeachers() =>
        from teacher in GetAll<Teacher>()
        let row = GameData.Tables.StaffManager.GetStaffBase(teacher.StaffId)
        where row != null
        select (teacher, row);

    static void ClearTrainingDates(Star star) => star.StaffTrainingStartDate = star.StaffTrainingEndDate = Star.NoDate;

    void Teach(Star star, LessonGain gain)
    {
        var characters = GameData.Tables.CharacterManager;
        var (skill, previousSkillLevel) = (star.SkillLevel, star.TypeLevel);
        (star.SkillLevel, star.SkillExp) = characters.AddSkillExp(skill, star.SkillExp, gain.SkillExp);
        (star.TypeLevel, star.TypeExp) = characters.AddTypeExp(previousSkillLevel, star.TypeExp, gain.TypeExp);
        Teach(star, gain.Exp); // keeps all of it
        if (star.SkillLevel > skill && star.SkillLevel == characters.GetMaxSkillLevel())
            Report(QuestEvents.MaxSkillLevelReached);
        if (star.TypeLevel > previousSkillLevel && star.TypeLevel == characters.GetMaxTypeLevel())
            Report(QuestEvents.MaxTypeLevelReached);
    }
}
