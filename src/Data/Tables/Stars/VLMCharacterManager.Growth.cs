namespace Velmora.Data;

// The costs and results of training stars. Some of these tables contain a key twice; the argument of type
// DuplicateKeys tells which row counts.
partial class VLMCharacterManager : ICharacterReinforceMapper, ICharacterFormulaLevelMapper, ICharacterSellCostMapper
{
    // The highest formula level, counted from the first one.
    const float MaxFormulaStep = 209;

    readonly GameTable<int, CharacterMaxLevel> maxLevels = new(
        "character/vl2_bt_character_level",
        static row => row.Grade,
        DuplicateKeys.KeepFirst
    );
    readonly GameTable<(int, int), CharacterFormulaLevel> formulas = new(
        "character/vl2_bt_character_formula_level",
        static row => (row.Grade, row.Level)
    );
    readonly GameTable<int, CharacterLevelUpExp> levelExps = new(
        "character/vl2_bt_character_level_up_exp",
        static row => row.Level,
        DuplicateKeys.KeepFirst
    );
    readonly GameTable<int, CharacterSkillExp> skillExps = new(
        "character/vl2_bt_character_skill_exp",
        static row => row.Level,
        DuplicateKeys.KeepFirst
    );
    readonly GameTable<int, CharacterTypeExp> typeExps = new(
        "character/vl2_bt_character_type_exp",
        static row => row.Level,
        DuplicateKeys.KeepFirst
    );

    readonly GameTable<(int, int), CharacterExp> materialExps = new(
        "character/vl2_bt_character_exp",
        static row => (row.Grade, row.Level),
        DuplicateKeys.KeepLast
    );
    readonly GameTable<(int, bool), CharacterPemiExp> trainingStarExps = new(
        "character/vl2_bt_character_pemi_exp",
        static row => (row.Grade, row.IsSameElement),
        DuplicateKeys.KeepFirst
    );

    readonly GameTable<(int, int), CharacterLevelUpCost> levelUpCosts = new(
        "character/vl2_bt_character_level_up_cost",
        static row => (row.TargetGrade, row.MaterialGrade),
        DuplicateKeys.KeepLast
    );
    readonly GameTable<int, CharacterSkillLevelUpCost> skillUpCosts = new(
        "character/vl2_bt_character_skill_up_cost",
        static row => row.MinGrade
    );
    readonly GameTable<(int, int), CharacterEvolutionCost> classUpCosts = new(
        "character/vl2_bt_character_class_up_cost",
        static row => (row.Grade, row.StatUp),
        DuplicateKeys.KeepLast
    );
    readonly GameTable<int, CharacterStatUpCost> statUpCosts = new(
        "character/vl2_bt_character_stat_up_cost",
        static row => row.StatUp,
        DuplicateKeys.KeepFirst
    );
    readonly GameTable<int, CharacterSuperStatUpCost> superStatUpCosts = new(
        "character/vl2_bt_character_super_stat_up_cost",
        static row => row.Level,
        DuplicateKeys.KeepFirst
    );
    readonly GameTable<(int, int), CharacterSellCost> sellCosts = new(
        "character/vl2_bt_character_sell_cost",
        static row => (row.Grade, row.Level),
        DuplicateKeys.KeepFirst
    );

    readonly GameTable<int, CharacterAwakeningCost> awakeningCosts = new(
        "character/vl2_bt_character_awakening_cost",
        static row => row.Grade,
        DuplicateKeys.KeepLast
    );
    readonly GameTable<CharacterAwakeningMaterial> awakeningMaterials = new(
        "character/vl2_bt_character_awakening_material"
    );
    readonly GameTable<CharacterAwakeningDefault> awakeningDefaults = new(
        "character/vl2_bt_character_awakening_default"
    );

    RowGroups<int, Cost> materialsOfStar = new([]);
    RowGroups<(int, ElementType), Cost> materialsOfGrade = new([]);

    GameTable[] GrowthTables =>
        [
            maxLevels,
            formulas,
            levelExps,
            skillExps,
            typeExps,
            materialExps,
            trainingStarExps,
            levelUpCosts,
            skillUpCosts,
            classUpCosts,
            statUpCosts,
            superStatUpCosts,
            sellCosts,
            awakeningCosts,
            awakeningMaterials,
            awakeningDefaults,
        ];

    void LinkGrowth()
    {
        materialsOfStar = new(awakeningMaterials.Rows.Select(static row => (row.BaseCharacterId, row.Cost)));
        materialsOfGrade = new(awakeningDefaults.Rows.Select(static row => ((row.BaseGrade, row.Element), row.Cost)));
    }

    public int GetMaxLevel(int grade) => maxLevels.Find(grade)?.Level ?? 0;

    public int GetMaxLevelExp(int grade) => GetAccumMaxExp(GetMaxLevel(grade));

    public int GetMaxExp(int level) => levelExps.Find(level)?.Exp ?? 0;

    public int GetAccumMaxExp(int level) =>
        levelExps.Rows.TakeWhile(row => row.Level < level).Sum(static row => row.Exp);

    public IReadOnlyList<CharacterLevelUpExp> GetCharacterLevelUpExpList() => levelExps.Rows;

    /// <summary>Always returns 1, since a level doesn't determine the grade.</summary>
    public int GetGrade(int level) => 1;

    public int GetMaxSkillLevel() => skillExps.Rows.LastOrDefault()?.Level ?? 0;

    public int GetMaxSkillLevelExp() =>
        skillExps.Rows.TakeWhile(row => row.Level < GetMaxSkillLevel()).Sum(static row => row.Exp);

    public int GetMaxSkillExp(int level) => skillExps.Find(level)?.Exp ?? 0;

    public IReadOnlyList<CharacterSkillExp> GetCharacterSkillLevelUpExpList() => skillExps.Rows;

    public int GetMaxTypeLevel() => typeExps.Rows.LastOrDefault()?.Level ?? 0;

    public int GetMaxTypeLevelExp() =>
        typeExps.Rows.TakeWhile(row => row.Level < GetMaxTypeLevel()).Sum(static row => row.Exp);

    public int GetMaxTypeExp(int level) => typeExps.Find(level)?.Exp ?? 0;

    public int GetTypeStat(int level) => typeExps.Find(level)?.TypeStat ?? 0;

    public IReadOnlyList<CharacterTypeExp> GetCharacterTypeLevelUpExpList() => typeExps.Rows;

    public int GetMetrialExp(int grade, int level) => materialExps.Find((grade, level))?.Exp ?? 0;

    public int GetMetrialExpForLevelUpType(int grade, int level, bool isSameElement) =>
        trainingStarExps.Find((grade, isSameElement))?.Exp ?? 0;

    public int GetLevelUpCost(int targetGrade, int materialGrade) =>
        levelUpCosts.Find((targetGrade, materialGrade))?.Gold ?? 0;

    public int GetSkillLevelUpCost(int minGrade) => skillUpCosts.Find(minGrade)?.Gold ?? 0;

    public int GetEveolutionCost(int grade, int statUp) => classUpCosts.Find((grade, statUp))?.Gold ?? 0;

    public int GetCharacterSellCost(int grade, int level) => sellCosts.Find((grade, level))?.Gold ?? 0;

    public int GetAwakeningCost(int grade) => awakeningCosts.Find(grade)?.Gold ?? 0;

    public IReadOnlyList<Cost> GetAwakeningMaterialList(NewCharacterBase charbase) =>
        materialsOfStar[charbase.Id] is { Count: > 0 } own
            ? own
            : materialsOfGrade[(charbase.DefaultGrade, charbase.Element)];

    /// <summary>Returns the gold that a boost level costs. The grade has no influence.</summary>
    public int GetCharacterStatUpCost(int grade, int statUp) => statUpCosts.Find(statUp)?.Gold ?? 0;

    public int GetCharacterStatUpCost(int grade, int fromLevel, int targetLevel) =>
        SumCosts(fromLevel, targetLevel, level => GetCharacterStatUpCost(grade, level));

    public int GetMaxStatUpLevel() => statUpCosts.Rows.LastOrDefault()?.StatUp ?? 0;

    public int GetCharacterSuperStatUpCost(int baseGrade, int fromLevel, int targetLevel) =>
        SumCosts(
            fromLevel,
            targetLevel,
            level => superStatUpCosts.Find(level)?.Cost.ElementAtOrDefault(baseGrade - 1) ?? 0
        );

    public int GetMaxSuperStatUpLevel() => superStatUpCosts.Rows.LastOrDefault()?.Level ?? 0;

    public CharacterFormulaLevel? FindFormula(int grade, int level) => formulas.Find((grade, level));

    public int GetCharacterStat(int grade, int currentLevel, int statModulus, int minStat, int maxStat)
    {
        if (FindFormula(grade, currentLevel) is not { } formula)
            return 0;
        float growth = MathF.Pow((formula.FormulaLevel - 1) / MaxFormulaStep, statModulus / 100f);
        return (int)(growth * (maxStat - minStat));
    }

    static int SumCosts(int from, int to, Func<int, int> getCost)
    {
        int sum = 0;
        for (int level = from + 1; level <= to; level++)
            sum += getCost(level);
        return sum;
    }
}
