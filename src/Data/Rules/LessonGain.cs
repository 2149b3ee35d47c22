namespace Velmora.Data;

/// <summary>What a star learns from teachers. Game and server count alike.</summary>
public readonly record struct LessonGain(int Exp, int TypeExp, int SkillExp)
{
    /// <summary>Whoever teaches an element teaches the bonus of all.</summary>
    public int GetExp(StaffExpType lesson) =>
        lesson.GetGoalSubType() switch
        {
            GoalSubType.GST_LEVEL_EXP => Exp,
            GoalSubType.GST_ATTRIBUTE_EXP => TypeExp,
            GoalSubType.GST_SKILL_EXP => SkillExp,
            _ => 0,
        };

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
