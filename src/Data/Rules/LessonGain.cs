namespace Velmora.Data;

/// <summary>The experience that a star gains from lessons. Shared by the game and the server.</summary>
/// <param name="Exp">Experience for the level of the star.</param>
/// <param name="TypeExp">Experience for the bonus of the star's element.</param>
/// <param name="SkillExp">Experience for the skill.</param>
public readonly record struct LessonGain(int Exp, int TypeExp, int SkillExp)
{
    /// <summary>
    /// Returns the experience from one kind of lesson. The lessons for the three elements all count as
    /// <see cref="TypeExp"/>.
    /// </summary>
    public int GetExp(StaffExpType lesson) =>
        lesson.GetGoalSubType() switch
        {
            GoalSubType.GST_LEVEL_EXP => Exp,
            GoalSubType.GST_ATTRIBUTE_EXP => TypeExp,
            GoalSubType.GST_SKILL_EXP => SkillExp,
            _ => 0,
        };

    /// <summary>Returns the total experience that a star gains from these teachers.</summary>
    public static LessonGain GetExp(IEnumerable<StaffBase> teachers)
    {
        var gain = new LessonGain();
        foreach (var teacher in teachers)
            gain = teacher.Type.GetGoalSubType() switch
            {
                GoalSubType.GST_LEVEL_EXP => gain with { Exp = gain.Exp + teacher.ResultValue },
                GoalSubType.GST_ATTRIBUTE_EXP => gain with { TypeExp = gain.TypeExp + teacher.ResultValue },
                GoalSubType.GST_SKILL_EXP => gain with { SkillExp = gain.SkillExp + teacher.ResultValue },
                _ => gain,
            };
        return gain;
    }
}
