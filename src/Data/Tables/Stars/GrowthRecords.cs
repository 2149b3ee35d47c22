using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The highest level that a star of a grade can reach.</summary>
public sealed class CharacterMaxLevel
{
    [CsvColumn("grade")] public int Grade { get; set; }
    [CsvColumn("level")] public int Level { get; set; }
}

/// <summary>The position of a star on the growth curve, by grade and level.</summary>
public sealed class CharacterFormulaLevel
{
    [CsvColumn("grade")] public int Grade { get; set; }
    [CsvColumn("level")] public int Level { get; set; }
    [CsvColumn("formula_level")] public int FormulaLevel { get; set; }
}

/// <summary>The experience that a star gains when a basic star is used up for her training.</summary>
public sealed class CharacterExp
{
    [CsvColumn("grade")] public int Grade { get; set; }
    [CsvColumn("level")] public int Level { get; set; }
    [CsvColumn("exp")] public int Exp { get; set; }
}

/// <summary>
/// The experience that a star gains when a star made for this purpose is used up for her training. She gains more if
/// both have the same element.
/// </summary>
public sealed class CharacterPemiExp
{
    [CsvColumn("grade")] public int Grade { get; set; }
    [CsvColumn("is_same_element")] public CustomBoolean IsSameElement { get; set; }
    [CsvColumn("exp")] public int Exp { get; set; }
}

/// <summary>The experience that a star needs to complete a level.</summary>
public sealed class CharacterLevelUpExp
{
    [CsvColumn("level")] public int Level { get; set; }
    [CsvColumn("exp")] public int Exp { get; set; }
}

/// <summary>The experience that a skill needs to complete a level.</summary>
public sealed class CharacterSkillExp
{
    [CsvColumn("level")] public int Level { get; set; }
    [CsvColumn("exp")] public int Exp { get; set; }
}

/// <summary>
/// The experience that a star needs to complete a type level, and the bonus that the level gives in songs of her own
/// element, in percent.
/// </summary>
public sealed class CharacterTypeExp
{
    [CsvColumn("level")] public int Level { get; set; }
    [CsvColumn("exp")] public int Exp { get; set; }
    [CsvColumn("type_stat")] public int TypeStat { get; set; }
}

/// <summary>The gold that it costs to train a star with another one.</summary>
public sealed class CharacterLevelUpCost
{
    [CsvColumn("target_grade")] public int TargetGrade { get; set; }
    [CsvColumn("material_grade")] public int MaterialGrade { get; set; }
    [CsvColumn("gold")] public int Gold { get; set; }
}

/// <summary>The gold that the next skill level costs.</summary>
public sealed class CharacterSkillLevelUpCost
{
    [CsvColumn("min_grade")] public int MinGrade { get; set; }
    [CsvColumn("gold")] public int Gold { get; set; }
}

/// <summary>The gold that the next grade costs.</summary>
public sealed class CharacterEvolutionCost
{
    [CsvColumn("grade")] public int Grade { get; set; }
    [CsvColumn("stat_up")] public int StatUp { get; set; }
    [CsvColumn("gold")] public int Gold { get; set; }
}

/// <summary>The gold that a boost level (stat-up) costs.</summary>
public sealed class CharacterStatUpCost
{
    [CsvColumn("grade")] public int Grade { get; set; }
    [CsvColumn("stat_up")] public int StatUp { get; set; }
    [CsvColumn("gold")] public int Gold { get; set; }
}

/// <summary>
/// The gold that a super boost level (super stat-up) costs. <see cref="Cost"/> has a value for each initial grade of
/// stars.
/// </summary>
public sealed class CharacterSuperStatUpCost
{
    [CsvColumn("super_stat_up")] public int Level { get; set; }
    [CsvList("grade_", 5)] public int[] Cost { get; set; } = [];
}

/// <summary>The gold that the player gets for selling a star.</summary>
public sealed class CharacterSellCost
{
    [CsvColumn("character_sell_cost_id")] public int CharacterSellCostId { get; set; }
    [CsvColumn("grade")] public int Grade { get; set; }
    [CsvColumn("level")] public int Level { get; set; }
    [CsvColumn("gold")] public int Gold { get; set; }
}

/// <summary>The gold that it costs to awaken a star.</summary>
public sealed class CharacterAwakeningCost
{
    [CsvColumn("grade")] public int Grade { get; set; }
    [CsvColumn("gold")] public int Gold { get; set; }
}

/// <summary>A material that is needed to awaken a certain star.</summary>
public sealed class CharacterAwakeningMaterial
{
    [CsvColumn("character_awakening_id")] public int CharacterAwakeningId { get; set; }
    [CsvColumn("base_character_id")] public int BaseCharacterId { get; set; }
    [CsvCompoundType] public Cost Cost { get; set; } = new();
}

/// <summary>
/// A material that is needed to awaken stars of a grade and element that have no materials of their own.
/// </summary>
public sealed class CharacterAwakeningDefault
{
    [CsvColumn("id")] public int Id { get; set; }
    [CsvColumn("base_grade")] public int BaseGrade { get; set; }
    [CsvColumn("element")] public ElementType Element { get; set; }
    [CsvCompoundType] public Cost Cost { get; set; } = new();
}

/// <summary>An item that is needed to awaken a star. No table has such rows.</summary>
public sealed class CharacterAwakening
{
    [CsvColumn("character_awakening_id")] public int CharacterAwakeningId { get; set; }
    [CsvColumn("base_character_id")] public int BaseCharacterId { get; set; }
    [CsvColumn("item_id")] public int ItemId { get; set; }
    [CsvColumn("count")] public int Count { get; set; }
}

/// <summary>A cost in currency or items.</summary>
public sealed class Cost
{
    [CsvCompoundElement("cost_type")] public RewardType CostType { get; set; }
    [CsvCompoundElement("cost_id")] public int CostId { get; set; }
    [CsvCompoundElement("cost_value")] public int CostValue { get; set; }
}
// csharpier-ignore-end
