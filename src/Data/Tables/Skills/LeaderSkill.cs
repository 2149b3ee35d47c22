/*
 * Describes a leader skill row and the enums for its text columns. Each CsvColumn attribute ties a
 * property to a column, and each enum nested here names a converter that ties its members to the
 * texts in the table. NONE is declared as the value for unknown texts in these nested enums, and
 * as their first member it is also what an unset property holds.
 */
using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>
/// A skill that a star has as the leader of a deck. No table has such rows; leaders use <see cref="SkillBase"/>.
/// </summary>
public sealed class LeaderSkill
{
    [CsvColumn("leader_skill_id")] public int Id { get; set; }
    [CsvColumn("sprite_name")] public string SpriteName { get; set; } = "";
    [CsvColumn("name")] public string Name { get; set; } = "";
    /// <summary>
    /// Unlike the nested enums, SKILL_TYPE has no NONE: an unset property holds SKILL_BUFF, while
    /// an unknown text stands for SKILL_DEBUFF.
    /// </summary>
    [CsvColumn("type")] public SKILL_TYPE Type { get; set; }
    [CsvColumn("max_level")] public int MaxLevel { get; set; }
    [CsvColumn("decision_type")] public DECISION_TYPE DecisionType { get; set; }
    [CsvColumn("output_type")] public OUTPUT_TYPE OutputType { get; set; }
    [CsvColumn("mode_type")] public INGAME_MODE InGameMode { get; set; }
    [CsvColumn("output_sub_type_1")] public int OutputSubType1 { get; set; }
    [CsvColumn("output_sub_type_2")] public int OutputSubType2 { get; set; }
    [CsvColumn("output_sub_type_3")] public int OutputSubType3 { get; set; }
    [CsvColumn("output_second")] public int OutputSecond { get; set; }
    [CsvColumn("output_value")] public int OutputValue { get; set; }
    [CsvColumn("output_percent")] public int OutputPercent { get; set; }

    /// <summary>What triggers the skill.</summary>
    [TypeConverter(typeof(DecisionTypeConverter)), TableTexts(unknownValue: DECISION_TYPE.NONE, IsReadOnly = true)]
    public enum DECISION_TYPE
    {
        NONE,
        [Text("leaderskill")] LEADERSKILL,
        /// <summary>
        /// MAX has no text of its own and follows the last real member, so its number grows when a
        /// member is added before it.
        /// </summary>
        MAX,
    }

    /// <summary>
    /// The empty body is enough because the base class does the work; the type exists so that the
    /// TypeConverter attribute can name it.
    /// </summary>
    public sealed class DecisionTypeConverter : TableTextConverter<DECISION_TYPE>;

    /// <summary>The effect of the skill.</summary>
    [TypeConverter(typeof(OutputTypeConverter)), TableTexts(unknownValue: OUTPUT_TYPE.NONE, IsReadOnly = true)]
    public enum OUTPUT_TYPE
    {
        NONE,
        [Text("gold_strike")] GOLD_STRIKE,
        [Text("score_bonus")] SCORE_BONUS,
        [Text("performance_up")] PERFORMANCE_UP,
        [Text("judgement_change")] JUDGEMENT_CHANGE,
        [Text("hp_recovery")] HP_RECOVERY,
        [Text("combo_bonus")] COMBO_BONUS,
        [Text("shield")] SHIELD,
        [Text("harmony")] HARMONY,
        MAX,
    }

    public sealed class OutputTypeConverter : TableTextConverter<OUTPUT_TYPE>;

    /// <summary>The game modes in which the skill works.</summary>
    [TypeConverter(typeof(InGameModeConverter)), TableTexts(unknownValue: INGAME_MODE.NONE, IsReadOnly = true)]
    public enum INGAME_MODE
    {
        NONE,
        [Text("planet")] PLANET,
        /// <summary>
        /// Two texts share this member, so "planet" stays distinct while "channel" and "satellite"
        /// can't be told apart after reading.
        /// </summary>
        [Text("channel")] [Text("satellite")] CHANNEL,
        [Text("pvp")] PVP,
        [Text("all")] ALL,
        MAX,
    }

    public sealed class InGameModeConverter : TableTextConverter<INGAME_MODE>;
}
// csharpier-ignore-end
