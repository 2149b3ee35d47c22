using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start

/// <summary>The highest level of a grade.</summary>
public sealed class CharacterMaxLevel
{
    [CsvColumn("grade")] public int Grade { get; set; }
    [CsvColumn("level")] public int Level { get; set; }
}

/// <summary>Where a star of a grade and level stands on the curve of growth.</summary>
public sealed class CharacterFormulaLevel
{
    [CsvColumn("grade")] public int Grade { get; set; }
    [CsvColumn("level")] public int Level { get; set; }
    [CsvColumn("formula_level")] public int FormulaLevel { get; set; }
}

/// <summary>What a star gives that another one is trained with.</summary>
public sealed class CharacterExp
{
    [CsvColumn("grade")] public int Grade { get; set; }
    [CsvColumn("level")] public int Level { get; set; }
    [CsvColumn("exp")] public int Exp { get; set; }
}

/// <summary>What a star made for training gives.</summary>
public sealed class CharacterPemiExp
{
    [CsvColumn("grade")] public int Grade { get; set; }
    [CsvColumn("is_same_element")] public CustomBoolean IsSameElement { get; set; }
    [CsvColumn("exp")] public int Exp { get; set; }
}

/// <summary>What a star needs to pass a level.</summary>
public sealed class CharacterLevelUpExp
{
    [CsvColumn("level")] public int Level { get; set; }
    [CsvColumn("exp")] public int Exp { get; set; }
}

/// <summary>What a skill needs to pass a level.</summary>
public sealed class CharacterSkillExp
{
    [CsvColumn("level")] public int Level { get; set; }
    [CsvColumn("exp")] public int Exp { get; set; }
}

/// <summary>What a star's type needs to pass a level, and what it adds to her notes.</summary>
public sealed class CharacterTypeExp
{
    [CsvColumn("level")] public int Level { get; set; }
    [CsvColumn("exp")] public int Exp { get; set; }
    [CsvColumn("type_stat")] public int TypeStat { get; set; }
}

/// <summary>The gold for training a star with another one.</summary>
public sealed class CharacterLevelUpCost
{
    [CsvColumn("target_grade")] public int TargetGrade { get; set; }
    [CsvColumn("material_grade")] public int MaterialGrade { get; set; }
    [CsvColumn("gold")] public int Gold { get; set; }
}

/// <summary>The gold for a skill's next level.</summary>
public sealed class CharacterSkillLevelUpCost
{
    [CsvColumn("min_grade")] public int MinGrade { get; set; }
    [CsvColumn("gold")] public int Gold { get; set; }
}

/// <summary>The gold for the next grade.</summary>
public sealed class CharacterEvolutionCost
{
    [CsvColumn("grade")] public int Grade { get; set; }
    [CsvColumn("stat_up")] public int StatUp { get; set; }
    [CsvColumn("gold")] public int Gold { get; set; }
}

/// <summary>The gold for a step of better notes.</summary>
public sealed class CharacterStatUpCost
{
    [CsvColumn("grade")] public int Grade { get; set; }
    [CsvColumn("stat_up")] public int StatUp { get; set; }
    [CsvColumn("gold")] public int Gold { get; set; }
}

/// <summary>The gold for a super step of better notes, by the grade a star began with.</summary>
public sealed class CharacterSuperStatUpCost
{
    [CsvColumn("super_stat_up")] public int Level { get; set; }
    [CsvList("grade_", 5)] public int[] Cost { get; set; } = [];
}

/// <summary>The gold that a sold star brings.</summary>
public sealed class CharacterSellCost
{
    [CsvColumn("character_sell_cost_id")] public int CharacterSellCostId { get; set; }
    [CsvColumn("grade")] public int Grade { get; set; }
    [CsvColumn("level")] public int Level { get; set; }
    [CsvColumn("gold")] public int Gold { get; set; }
}

/// <summary>The gold for awakening a star.</summary>
public sealed class CharacterAwakeningCost
{
    [CsvColumn("grade")] public int Grade { get; set; }
    [CsvColumn("gold")] public int Gold { get; set; }
}

/// <summary>What one star needs to awake.</summary>
public sealed class CharacterAwakeningMaterial
{
    [CsvColumn("character_awakening_id")] public int CharacterAwakeningId { get; set; }
    [CsvColumn("base_character_id")] public int BaseCharacterId { get; set; }
    [CsvCompoundType] public Cost Cost { get; set; } = new();
}

/// <summary>What all other stars of a grade and element need to awake.</summary>
public sealed class CharacterAwakeningDefault
{
    [CsvColumn("id")] public int Id { get; set; }
    [CsvColumn("base_grade")] public int BaseGrade { get; set; }
    [CsvColumn("element")] public ElementType Element { get; set; }
    [CsvCompoundType] public Cost Cost { get; set; } = new();
}

/// <summary>An item that a star needs to awake.</summary>
public sealed class CharacterAwakening
{
    [CsvColumn("character_awakening_id")] public int CharacterAwakeningId { get; set; }
    [CsvColumn("base_character_id")] public int BaseCharacterId { get; set; }
    [CsvColumn("item_id")] public int ItemId { get; set; }
    [CsvColumn("count")] public int Count { get; set; }
}

/// <summary>What something costs besides gold.</summary>
public sealed class Cost
{
    [CsvCompoundElement("cost_type")] public RewardType CostType { get; set; }
    [CsvCompoundElement("cost_id")] public int CostId { get; set; }
    [CsvCompoundElement("cost_value")] public int CostValue { get; set; }
}
// csharpier-ignore-end
