using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

// Lessons: teachers train a star for some time, and leave the account afterwards.
partial class Player
{
    const int MaxTeachers = 6;
    const int ExpPerTeacher = 10;

    /// <summary>
    /// Starts the lessons of a star. Returns false if the star or a teacher isn't available, or if the player can't
    /// pay.
    /// </summary>
    public bool BeginLessons(int starId, int[] teacherIds)
    {
        if (teacherIds.Length > MaxTeachers || FindFreeTeachers(teacherIds) is not { } teachers)
            return false;
        if (Find<Star>(starId) is not { } star || IsBusy(star))
            return false;
        if (!Pay(AssetType.Gold, teachers.Sum(static teacher => teacher.Row.UseCost)))
            return false;
        foreach (var (teacher, _) in teachers)
        {
            teacher.CharacterInvenId = starId;
            Put(teacher);
        }
        int seconds = teachers.Sum(static teacher => teacher.Row.CompleteTime);
        star.StaffTrainingStartDate = Now.FormatDateTime();
        star.StaffTrainingEndDate = Now.AddSeconds(seconds).FormatDateTime();
        Put(star);
        return true;
    }

    /// <summary>
    /// Ends the lessons of a star, and returns the experience that the account gets for them. Returns null if the
    /// lessons aren't over, or if the player can't pay to end them at once.
    /// </summary>
    public int? EndLessons(int starId, bool atOnce)
    {
        if (Find<Star>(starId) is not { IsInClass: true } star)
            return null;
        var teachers = GetTeachers(star);
        bool canEnd = atOnce
            ? Pay(AssetType.Gold, teachers.Sum(static teacher => teacher.Row.CompleteCost))
            : HasEnded(star.StaffTrainingEndDate.TryParseDateTime() ?? default);
        if (!canEnd)
            return null;

        foreach (var (teacher, _) in teachers)
            Remove<Teacher>(teacher.StaffInvenId);
        Report(QuestEvents.LessonsCompleted([.. teachers.Select(static teacher => teacher.Row.Type)]));
        ClearTrainingDates(star);
        Teach(star, LessonGain.GetExp(teachers.Select(static teacher => teacher.Row)));
        return ExpPerTeacher * teachers.Count;
    }

    /// <summary>
    /// Cancels the lessons of a star. The player gets the teachers and the gold back. Returns false if the star has no
    /// lessons.
    /// </summary>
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

    /// <summary>Sells teachers for gold. Returns false, and sells none, if one of them isn't available.</summary>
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

    /// <summary>
    /// Returns the teachers with these IDs. Returns null if there are no IDs, or if one of the teachers is missing,
    /// busy, used up or listed twice.
    /// </summary>
    List<(Teacher Teacher, StaffBase Row)>? FindFreeTeachers(int[] teacherIds)
    {
        var free = GetAllTeachers()
            .Where(static entry =>
                entry.Teacher.CharacterInvenId == 0 && entry.Teacher.UseCount < entry.Row.UseLimitCount
            )
            .ToDictionary(static entry => entry.Teacher.StaffInvenId);
        bool areFree =
            teacherIds.Length > 0
            && teacherIds.Distinct().Count() == teacherIds.Length
            && Array.TrueForAll(teacherIds, free.ContainsKey);
        return areFree ? [.. teacherIds.Select(id => free[id])] : null;
    }

    List<(Teacher Teacher, StaffBase Row)> GetTeachers(Star star) =>
        [.. GetAllTeachers().Where(entry => entry.Teacher.CharacterInvenId == star.CharacterInvenId)];

    IEnumerable<(Teacher Teacher, StaffBase Row)> GetAllTeachers() =>
        from teacher in GetAll<Teacher>()
        let row = GameData.Tables.StaffManager.GetStaffBase(teacher.StaffId)
        where row != null
        select (teacher, row);

    static void ClearTrainingDates(Star star)
    {
        star.StaffTrainingStartDate = Star.NoDate;
        star.StaffTrainingEndDate = Star.NoDate;
    }

    /// <summary>Adds everything that a star has learned in lessons.</summary>
    void Teach(Star star, LessonGain gain)
    {
        var characters = GameData.Tables.CharacterManager;
        int previousSkillLevel = star.SkillLevel;
        int previousTypeLevel = star.TypeLevel;
        (star.SkillLevel, star.SkillExp) = characters.AddSkillExp(previousSkillLevel, star.SkillExp, gain.SkillExp);
        (star.TypeLevel, star.TypeExp) = characters.AddTypeExp(previousTypeLevel, star.TypeExp, gain.TypeExp);
        // This also saves the changes above.
        Teach(star, gain.Exp);
        if (star.SkillLevel > previousSkillLevel && star.SkillLevel == characters.GetMaxSkillLevel())
            Report(QuestEvents.MaxSkillLevelReached);
        if (star.TypeLevel > previousTypeLevel && star.TypeLevel == characters.GetMaxTypeLevel())
            Report(QuestEvents.MaxTypeLevelReached);
    }
}
