using System.Diagnostics.CodeAnalysis;

namespace Velmora.Data;

public interface ICharacterMapper
{
    NewCharacterBase? GetCharacterBase(int id);
    IReadOnlyList<NewCharacterBase> GetReadOnlyCharacterBaseList();

    /// <summary>Those that are in use.</summary>
    IReadOnlyList<NewCharacterBase> GetReadOnlyUseCharacterBaseList();

    IReadOnlyList<int> GetSkillUpCharacterIdList();
    IReadOnlyList<int> GetSupportCharacterIdList();
}

/// <summary>What growing costs and needs. Where no row says it, the answer is 0.</summary>
public interface ICharacterReinforceMapper
{
    int GetMetrialExp(int grade, int level);
    int GetMetrialExpForLevelUpType(int grade, int level, bool isSameElement);
    int GetLevelUpCost(int targetGrade, int materialGrade);
    int GetSkillLevelUpCost(int minGrade);
    int GetAwakeningCost(int grade);
    int GetEveolutionCost(int grade, int statUp);

    /// <summary>Those of the star, or else those of all stars of her grade and element.</summary>
    IReadOnlyList<Cost> GetAwakeningMaterialList(NewCharacterBase charbase);

    int GetMaxExp(int level);

    /// <summary>All that it takes to come to the level.</summary>
    int GetAccumMaxExp(int level);

    int GetMaxLevelExp(int grade);
    int GetGrade(int level);
    IReadOnlyList<CharacterLevelUpExp> GetCharacterLevelUpExpList();
    IReadOnlyList<CharacterSkillExp> GetCharacterSkillLevelUpExpList();
    IReadOnlyList<CharacterTypeExp> GetCharacterTypeLevelUpExpList();
    int GetMaxLevel(int grade);
    int GetMaxSkillExp(int level);
    int GetMaxSkillLevel();
    int GetMaxSkillLevelExp();
    int GetMaxTypeExp(int level);
    int GetTypeStat(int level);
    int GetMaxTypeLevel();
    int GetMaxTypeLevelExp();
    int GetMaxStatUpLevel();
    int GetCharacterStatUpCost(int grade, int statUp);
    int GetCharacterStatUpCost(int grade, int fromLevel, int targetLevel);
    int GetMaxSuperStatUpLevel();
    int GetCharacterSuperStatUpCost(int baseGrade, int fromLevel, int targetLevel);
}

public interface ICharacterFormulaLevelMapper
{
    int GetCharacterStat(int grade, int currentLevel, int statModulus, int minStat, int maxStat);
    CharacterFormulaLevel? FindFormula(int grade, int level);
}

public interface ICharacterSellCostMapper
{
    int GetCharacterSellCost(int grade, int level);
}

public interface ICharacterDetailMapper
{
    CharacterDetail? GetCharacterDetail(int characterDetailId);
}

public interface ICharacterScenarioMapper
{
    CharacterScenario? GetCharacterScenario(int characterId);
}

/// <summary>
/// What stars are worth together. The lists have a star for each of four places, 0 for none; they are sorted on the
/// way.
/// </summary>
public interface ICharacterGroupMapper
{
    /// <summary>The groups that each star completes.</summary>
    Dictionary<int, List<int>> GetCharacterGroupMap(List<int> memberList);

    int GetTourBonus(List<int> memberList);
    int GetIngameStatBonus(List<int> memberList);
    int GetTourBonusByGroupId(int groupId);
    int GetIngameStatBonusByGroupId(int groupId);

    /// <summary>The stars that share a group with this one.</summary>
    bool GetRelationMap(int characterId, [NotNullWhen(true)] out List<int>? relationList);
}

public interface ICharacterScenarioExpressionMapper
{
    /// <summary>The picture of a star in a mood of a story; empty when there is none.</summary>
    string GetCharacterExpressionTextureName(int characterId, string expression);
}

public interface ICharacterCollectionGroupMapper
{
    IReadOnlyDictionary<int, CharacterCollectionGroup> GetAllCharacterCollectionGroups();
    CharacterCollectionGroup? GetCharacterCollectionGroup(int groupId);
}

public interface ICharacterNameMapper
{
    string GetCharacterName(int id);
}
