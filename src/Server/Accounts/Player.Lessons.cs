using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

// Stars take lessons, and their teachers leave when all is learned.
partial class Player
{
    const int MostTeachers = 6;
    const int ExpForTeacher = 10;

    /// <summary>False when somebody is busy, or the gold is too short.</summary>
    public bool BeginLessons(int starNumber, int[] numbers)
    {
        if (
            numbers.Length > MostTeachers
            || FreeTeachers(numbers) is not { } teachers
            || Find<Star>(starNumber) is not { } star
            || IsAway(star)
        )
            return false;
        if (!Pay(AssetType.Gold, teachers.Sum(static teacher => teacher.Row.UseCost)))
            return false;
        foreach (var (teacher, _) in teachers)
        {
            teacher.CharacterInvenId = starNumber;
            Put(teacher);
        }
        (star.StaffTrainingStartDate, star.StaffTrainingEndDate) = (
            Now.ToDateDigits(),
            Now.AddSeconds(teachers.Sum(static teacher => teacher.Row.CompleteTime)).ToDateDigits()
        );
        Put(star);
        return true;
    }

    /// <summary>
    /// What the account learned from it; null while she is still in class, or when the player can't pay for the rest of
    /// the time.
    /// </summary>
    public int? EndLessons(int starNumber, bool atOnce)
    {
        if (Find<Star>(starNumber) is not { IsInClass: true } star)
            return null;
        var teachers = TeachersOf(star);
        if (
            atOnce
                ? !Pay(AssetType.Gold, teachers.Sum(static teacher => teacher.Row.CompleteCost))
                : !IsOver(star.StaffTrainingEndDate.TryParseDateTime() ?? default)
        )
            return null;

        foreach (var (teacher, _) in teachers)
            Remove<Teacher>(teacher.StaffInvenId);
        Report(Deeds.EndLessons([.. teachers.Select(static teacher => teacher.Row.Type)]));
        SendHome(star);
        Teach(star, LessonGain.Of(teachers.Select(static teacher => teacher.Row)));
        return ExpForTeacher * teachers.Count;
    }

    /// <summary>Nothing was learned, and nothing is lost.</summary>
    public bool CancelLessons(int starNumber)
    {
        if (Find<Star>(starNumber) is not { IsInClass: true } star)
            return false;
        var teachers = TeachersOf(star);
        foreach (var (teacher, _) in teachers)
        {
            teacher.CharacterInvenId = 0;
            Put(teacher);
        }
        SendHome(star);
        Put(star);
        Give(RewardType.RT_GOLD, 0, teachers.Sum(static teacher => teacher.Row.UseCost));
        return true;
    }

    /// <summary>They leave for good; all of them, or nobody.</summary>
    public bool SellTeachers(int[] numbers)
    {
        if (FreeTeachers(numbers) is not { } teachers)
            return false;
        foreach (var (teacher, row) in teachers)
        {
            Remove<Teacher>(teacher.StaffInvenId);
            Earn(RewardType.RT_GOLD, 0, row.SellCost);
        }
        return true;
    }

    /// <summary>Null when one of them isn't there, is busy, or is named twice.</summary>
    List<(Teacher Teacher, StaffBase Row)>? FreeTeachers(int[] numbers)
    {
        var free = Teachers()
            .Where(static one => one.Teacher.CharacterInvenId == 0 && one.Teacher.UseCount < one.Row.UseLimitCount)
            .ToDictionary(static one => one.Teacher.StaffInvenId);
        return
            numbers.Length > 0
            && numbers.Distinct().Count() == numbers.Length
            && Array.TrueForAll(numbers, free.ContainsKey)
            ? [.. numbers.Select(number => free[number])]
            : null;
    }

    List<(Teacher Teacher, StaffBase Row)> TeachersOf(Star star) =>
        [.. Teachers().Where(one => one.Teacher.CharacterInvenId == star.CharacterInvenId)];

    IEnumerable<(Teacher Teacher, StaffBase Row)> Teachers() =>
        from teacher in All<Teacher>()
        let row = World.Tables.StaffManager.GetStaffBase(teacher.StaffId)
        where row != null
        select (teacher, row);

    static void SendHome(Star star) => star.StaffTrainingStartDate = star.StaffTrainingEndDate = Star.NoDate;

    void Teach(Star star, LessonGain gain)
    {
        var growth = World.Tables.CharacterManager;
        var (skill, type) = (star.SkillLevel, star.TypeLevel);
        (star.SkillLevel, star.SkillExp) = growth.AddSkillExp(skill, star.SkillExp, gain.SkillExp);
        (star.TypeLevel, star.TypeExp) = growth.AddTypeExp(type, star.TypeExp, gain.TypeExp);
        Teach(star, gain.Exp); // keeps all of it
        if (star.SkillLevel > skill && star.SkillLevel == growth.GetMaxSkillLevel())
            Report(Deeds.MasterSkill);
        if (star.TypeLevel > type && star.TypeLevel == growth.GetMaxTypeLevel())
            Report(Deeds.MasterType);
    }
}
