using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>A skill that stars have during a song.</summary>
public sealed partial class SkillBase
{
    [CsvColumn("skill_id")] public int Id { get; set; }
    [CsvColumn("sprite_name")] public string SpriteName { get; set; } = "";
    [CsvColumn("mode")] public GameModeType ModeType { get; set; }
    [CsvColumn("play_type")] public SkillPlayType PlayType { get; set; }
    [CsvColumn("invoke_type")] public SkillInvokeType InvokeType { get; set; }
    [CsvColumn("max_level")] public int MaxLevel { get; set; }
    [CsvColumn("invoke_condition")] public SkillInvokeConditionType InvokeConditionType { get; set; }
    [CsvColumn("invoke_object")] public SkillInvokeObjectType InvokeObjectType { get; set; }
    [CsvColumn("invoke_effect")] public SkillInvokeEffectType InvokeEffectType { get; set; }
    [CsvColumn("leader_skill_possible")] public CustomBoolean LeaderSkillPossible { get; set; }
}

/// <summary>The texts of a skill. "{0}", "{1}" and so on stand for numbers.</summary>
public sealed class SkillDescription
{
    [CsvColumn("desc_id")] public int Id { get; set; }
    [CsvColumn("skill_name")] public string Name { get; set; } = "";
    [CsvColumn("skill_detail")] public string Detail { get; set; } = "";
    [CsvColumn("leader_skill_detail")] public string LeaderDetail { get; set; } = "";
    [CsvColumn("output_type_name")] public string OutputTypeName { get; set; } = "";
    [CsvColumn("output_detail")] public string OutputDetail { get; set; } = "";
    [CsvColumn("output_detail_number")] public int OutputDetailNumber { get; set; }
}

/// <summary>
/// The values of a skill at a level: for a member of the deck, for its leader (Leader...), and in the skill's own game
/// mode (Mode...).
/// </summary>
public sealed class SkillLevelBase
{
    [CsvColumn("skill_id")] public int SkillId { get; set; }
    [CsvColumn("level")] public int SkillLevel { get; set; }
    [CsvColumn("invoke_condition_value")] public int InvokeConditionValue { get; set; }
    [CsvColumn("invoke_effect_value")] public int InvokeEffectValue { get; set; }
    [CsvColumn("invoke_effect_value_2")] public int InvokeEffectValue2 { get; set; }
    [CsvColumn("invoke_second")] public int InvokeSecond { get; set; }
    [CsvColumn("invoke_count")] public int InvokeCount { get; set; }
    [CsvColumn("leader_invoke_effect_value")] public int LeaderInvokeEffectValue { get; set; }
    [CsvColumn("leader_invoke_effect_value_2")] public int LeaderInvokeEffectValue2 { get; set; }
    [CsvColumn("leader_invoke_second")] public int LeaderInvokeSecond { get; set; }
    [CsvColumn("leader_invoke_count")] public int LeaderInvokeCount { get; set; }
    [CsvColumn("mode_invoke_effect_value")] public int ModeInvokeEffectValue { get; set; }
    [CsvColumn("mode_invoke_effect_value_2")] public int ModeInvokeEffectValue2 { get; set; }
    [CsvColumn("mode_invoke_second")] public int ModeInvokeSecond { get; set; }
    [CsvColumn("mode_invoke_count")] public int ModeInvokeCount { get; set; }
}

/// <summary>How much skills of a kind count for the strength of a deck, in percent.</summary>
public sealed class SkillTypePower
{
    [CsvColumn("invoke_object")] public SkillInvokeObjectType InvokeObjectType { get; set; }
    [CsvColumn("percentage")] public int InitialPercent { get; set; }
    [CsvColumn("added_score")] public int Increment { get; set; }
}

/// <summary>The buff that a costume gives to the star who wears it.</summary>
public sealed partial class CostumeSkill
{
    [CsvColumn("costume_id")] public int CostumeId { get; set; }
    [CsvColumn("buff_type")] public CostumeBuffType CostumeBuffType { get; set; }
    [CsvColumn("buff_value")] public int CostumeBuffValue { get; set; }
    [CsvColumn("unit_type")] public UnitType UnitType { get; set; }
}
// csharpier-ignore-end
