using System.Diagnostics.CodeAnalysis;

namespace Velmora.Data;

/// <summary>Finds the stars of the game.</summary>
public interface ICharacterMapper
{
    NewCharacterBase? GetCharacterBase(int id);
    IReadOnlyList<NewCharacterBase> GetReadOnlyCharacterBaseList();

    /// <summary>Returns the stars that players can get.</summary>
    IReadOnlyList<NewCharacterBase> GetReadOnlyUseCharacterBaseList();

    IReadOnlyList<int> GetSkillUpCharacterIdList();
    IReadOnlyList<int> GetSupportCharacterIdList();
}

/// <summary>
/// Tells what it costs to improve stars, and how much experience they need. All values are 0 if the tables have no row
/// for them.
/// </summary>
public interface ICharacterReinforceMapper
{
    /// <summary>Returns the experience that a star gains when a basic star is used up for her training.</summary>
    int GetMetrialExp(int grade, int level);

    /// <summary>
    /// Returns the experience that a star gains when a star made for this purpose is used up for her training.
    /// </summary>
    int GetMetrialExpForLevelUpType(int grade, int level, bool isSameElement);

    int GetLevelUpCost(int targetGrade, int materialGrade);
    int GetSkillLevelUpCost(int minGrade);
    int GetAwakeningCost(int grade);
    int GetEveolutionCost(int grade, int statUp);

    /// <summary>
    /// Returns the materials for awakening a star: her own, or those for her grade and element if she has none.
    /// </summary>
    IReadOnlyList<Cost> GetAwakeningMaterialList(NewCharacterBase charbase);

    /// <summary>Returns the experience that a star needs to complete a level.</summary>
    int GetMaxExp(int level);

    /// <summary>Returns the experience that a star needs in total to reach a level.</summary>
    int GetAccumMaxExp(int level);

    /// <summary>Returns the experience that a star needs in total to reach the highest level of a grade.</summary>
    int GetMaxLevelExp(int grade);

    int GetGrade(int level);
    IReadOnlyList<CharacterLevelUpExp> GetCharacterLevelUpExpList();
    IReadOnlyList<CharacterSkillExp> GetCharacterSkillLevelUpExpList();
    IReadOnlyList<CharacterTypeExp> GetCharacterTypeLevelUpExpList();
    int GetMaxLevel(int grade);

    /// <summary>Returns the experience that a skill needs to complete a level.</summary>
    int GetMaxSkillExp(int level);

    int GetMaxSkillLevel();

    /// <summary>Returns the experience that a skill needs in total to reach the highest level.</summary>
    int GetMaxSkillLevelExp();

    /// <summary>Returns the experience that a star needs to complete a type level.</summary>
    int GetMaxTypeExp(int level);

    /// <summary>Returns the bonus that a type level gives in songs of the star's own element, in percent.</summary>
    int GetTypeStat(int level);

    int GetMaxTypeLevel();

    /// <summary>Returns the experience that a star needs in total to reach the highest type level.</summary>
    int GetMaxTypeLevelExp();

    int GetMaxStatUpLevel();
    int GetCharacterStatUpCost(int grade, int statUp);
    int GetCharacterStatUpCost(int grade, int fromLevel, int targetLevel);
    int GetMaxSuperStatUpLevel();
    int GetCharacterSuperStatUpCost(int baseGrade, int fromLevel, int targetLevel);
}

/// <summary>Calculates values of stars from their position on the growth curve.</summary>
public interface ICharacterFormulaLevelMapper
{
    /// <summary>
    /// Returns the growth of a value since its minimum, without the minimum itself. Returns 0 if the table has no row
    /// for the level.
    /// </summary>
    /// <param name="statModulus">
    /// Exponent of the growth in percent: above 100, the value grows faster at the end.
    /// </param>
    int GetCharacterStat(int grade, int currentLevel, int statModulus, int minStat, int maxStat);
    CharacterFormulaLevel? FindFormula(int grade, int level);
}

/// <summary>Tells how much gold the player gets for selling a star.</summary>
public interface ICharacterSellCostMapper
{
    int GetCharacterSellCost(int grade, int level);
}

/// <summary>Finds the developed stars that rewards can contain.</summary>
public interface ICharacterDetailMapper
{
    CharacterDetail? GetCharacterDetail(int characterDetailId);
}

/// <summary>Finds the texts about stars.</summary>
public interface ICharacterScenarioMapper
{
    CharacterScenario? GetCharacterScenario(int characterId);
}

/// <summary>
/// Finds the character groups in a line-up, and their bonuses. A line-up has the IDs of four stars, with 0 for an empty
/// slot. The methods sort the caller's list and remove the empty slots.
/// </summary>
public interface ICharacterGroupMapper
{
    /// <summary>Returns, for each star of the line-up, the IDs of the completed groups to which she belongs.</summary>
    Dictionary<int, List<int>> GetCharacterGroupMap(List<int> memberList);

    int GetTourBonus(List<int> memberList);
    int GetIngameStatBonus(List<int> memberList);
    int GetTourBonusByGroupId(int groupId);
    int GetIngameStatBonusByGroupId(int groupId);

    /// <summary>Finds the stars that share a group with this one. Returns false if she is in no group.</summary>
    bool GetRelationMap(int characterId, [NotNullWhen(true)] out List<int>? relationList);
}

/// <summary>Finds the images of stars for stories.</summary>
public interface ICharacterScenarioExpressionMapper
{
    /// <summary>Returns the image of a star with an expression, or an empty text if there is none.</summary>
    string GetCharacterExpressionTextureName(int characterId, string expression);
}

/// <summary>Finds the groups of the star collection.</summary>
public interface ICharacterCollectionGroupMapper
{
    IReadOnlyDictionary<int, CharacterCollectionGroup> GetAllCharacterCollectionGroups();
    CharacterCollectionGroup? GetCharacterCollectionGroup(int groupId);
}

/// <summary>Finds the names of stars in the player's language.</summary>
public interface ICharacterNameMapper
{
    string GetCharacterName(int id);
}
