/*
 * Builds the value lists for a skill's own, leader and mode descriptions and passes them to
 * skillBase, which returns the text. The lists drop zeros, so a value's position depends on which
 * values before it are 0. Only the skill's own list includes costume bonuses; leader and mode
 * values come straight from the level row.
 */
namespace Velmora;

// The descriptions of a skill.
partial class SkillData
{
    /// <summary>Markup that shows a value in green because the costume has changed it.</summary>
    const string BuffedFormat = "[00FFA2FF]{0}[-]";

    /// <summary>
    /// Returns the values for the placeholders of the description: all values that are not 0, as numbers or as colored
    /// texts.
    /// </summary>
    public List<object?> GetSkillValueList(int level)
    {
        List<object?> values = [];
        if (GetLevelRow(level) is not { } row)
            return values;
        // The order of these calls sets the order of the values: a condition value of 30, no
        // effect values, 5 seconds and no count give 30, 5. Arguments are evaluated from left to
        // right, so buffed is already set when it is passed on.
        Add(GetInvokeConditionValue(row, out bool buffed), buffed);
        Add(GetInvokeEffectValue(row, out buffed), buffed);
        Add(GetInvokeEffectValue2(row), false);
        Add(GetInvokeSecond(row, out buffed), buffed);
        Add(GetInvokeCount(row, out buffed), buffed);
        return values;

        void Add(int value, bool isBuffed)
        {
            if (value != 0)
                values.Add(isBuffed ? string.Format(BuffedFormat, value) : value);
        }
    }

    public List<object?> GetLeaderSkillValueList(int level) =>
        WithoutZeros(
            GetInvokeLeaderEffectValue(level),
            GetInvokeLeaderEffectValue2(level),
            GetInvokeLeaderSecond(level),
            GetInvokeLeaderCount(level)
        );

    public List<object?> GetModeSkillValueList(int level) =>
        WithoutZeros(
            GetInvokeModeEffectValue(level),
            GetInvokeModeEffectValue2(level),
            GetInvokeModeSecond(level),
            GetInvokeModeCount(level)
        );

    public string GetSkillDescription(int level) => skillBase.GetSkillDescription([.. GetSkillValueList(level)]);

    public string GetLeaderSkillDescription(int level) =>
        skillBase.GetLeaderSkillDescription([.. GetLeaderSkillValueList(level)]);

    public string GetModeSkillDescription(int level) =>
        skillBase.GetModeSkillDescription([.. GetModeSkillValueList(level)]);

    /// <summary>
    /// For a level missing from the table, the getters return only zeros, so the result is an empty
    /// list.
    /// </summary>
    static List<object?> WithoutZeros(params ReadOnlySpan<int> values)
    {
        List<object?> result = [];
        foreach (int value in values)
            if (value != 0)
                result.Add(value);
        return result;
    }
}
