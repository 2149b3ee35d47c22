using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
partial class StageGoal
{
    /// <summary>
    /// What a goal measures, and whether the value has to be reached (MORE) or must not be exceeded (LESS).
    /// </summary>
    [TypeConverter(typeof(StageGoalTypeConverter)), TableTexts(unknownValue: -1, NullValue = StageGoalType.GL_NONE, IsReadOnly = true)]
    public enum StageGoalType
    {
        [Text("NONE")] [Text("")] GL_NONE,
        [Text("ALL_COMBO")] GL_ALL_COMBO,
        [Text("AWESOME_MORE")] GL_AWESOME_MORE,
        [Text("AWESOME_PLUS_MORE")] GL_AWESOME_PLUS_MORE,
        [Text("GOOD_MORE")] GL_GOOD_MORE,
        [Text("BREAK_LESS")] GL_BREAK_LESS,
        [Text("CLEAR")] GL_CLEAR,
        [Text("COMBO_MORE")] GL_COMBO_MORE,
        [Text("DANCE_CHARACTER_MORE")] GL_DANCE_CHARACTER_MORE,
        [Text("SESSION_CHARACTER_MORE")] GL_SESSION_CHARACTER_MORE,
        [Text("VOCAL_CHARACTER_MORE")] GL_VOCAL_CHARACTER_MORE,
        [Text("PERFECT")] GL_PERFECT,
        [Text("BOOSTER_MORE")] GL_BOOSTER_MORE,
        [Text("HP_MORE")] GL_HP_MORE,
        [Text("SCORE_MORE")] GL_SCORE_MORE,
        [Text("CLEAR_MORE")] GL_CLEAR_MORE,
        [Text("AWESOME_MORE_PERCENT")] GL_AWESOME_MORE_PERCENT,
        [Text("AWESOME_PLUS_MORE_PERCENT")] GL_AWESOME_PLUS_MORE_PERCENT,
        [Text("GOOD_MORE_PERCENT")] GL_GOOD_MORE_PERCENT,
        [Text("AWESOME_LESS")] GL_AWESOME_LESS,
        [Text("BREAK_MORE")] GL_BREAK_MORE,
        [Text("COMBO_LESS")] GL_COMBO_LESS,
        [Text("SCORE_LESS")] GL_SCORE_LESS,
        MAX_GOAL_TYPE,
    }

    public sealed class StageGoalTypeConverter : TableTextConverter<StageGoalType>;
}
// csharpier-ignore-end
