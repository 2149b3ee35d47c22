using System.Diagnostics.CodeAnalysis;

namespace Velmora.Data;

/// <summary>The stars, and how they grow.</summary>
public sealed partial class VLMCharacterManager(IConfigMapper configMapper, ISkillMapper skillMapper) : TableManager("character"),
    ICharacterMapper, ICharacterReinforceMapper, ICharacterFormulaLevelMapper, ICharacterSellCostMapper, ICharacterDetailMapper, ICharacterScenarioMapper, ICharacterGroupMapper, ICharacterScenarioExpressionMapper, ICharacterCollectionGroupMapper, ICharacterNameMapper
{
    readonly IConfigMapper configMapper = configMapper;
    readonly ISkillMapper skillMapper = skillMapper;

    public override IEnumerable<GameTable[]> Waves() => [];

    public NewCharacterBase? GetCharacterBase(int id) => null;
    public IReadOnlyList<NewCharacterBase> GetReadOnlyCharacterBaseList() => [];
    public IReadOnlyList<NewCharacterBase> GetReadOnlyUseCharacterBaseList() => [];
    public IReadOnlyList<int> GetSkillUpCharacterIdList() => [];
    public IReadOnlyList<int> GetSupportCharacterIdList() => [];

    public int GetMetrialExp(int grade, int level) => 0;
    public int GetMetrialExpForLevelUpType(int grade, int level, bool isSameElement) => 0;
    public int GetLevelUpCost(int targetGrade, int materialGrade) => 0;
    public int GetSkillLevelUpCost(int minGrade) => 0;
    public int GetAwakeningCost(int grade) => 0;
    public int GetEveolutionCost(int grade, int statUp) => 0;
    public IReadOnlyList<Cost> GetAwakeningMaterialList(NewCharacterBase charbase) => [];
    public int GetMaxExp(int level) => 0;
    public int GetAccumMaxExp(int level) => 0;
    public int GetMaxLevelExp(int grade) => 0;
    public int GetGrade(int level) => 1;
    public IReadOnlyList<CharacterLevelUpExp> GetCharacterLevelUpExpList() => [];
    public IReadOnlyList<CharacterSkillExp> GetCharacterSkillLevelUpExpList() => [];
    public IReadOnlyList<CharacterTypeExp> GetCharacterTypeLevelUpExpList() => [];
    public int GetMaxLevel(int grade) => 0;
    public int GetMaxSkillExp(int level) => 0;
    public int GetMaxSkillLevel() => 0;
    public int GetMaxSkillLevelExp() => 0;
    public int GetMaxTypeExp(int level) => 0;
    public int GetTypeStat(int level) => 0;
    public int GetMaxTypeLevel() => 0;
    public int GetMaxTypeLevelExp() => 0;
    public int GetMaxStatUpLevel() => 0;
    public int GetCharacterStatUpCost(int grade, int statUp) => 0;
    public int GetCharacterStatUpCost(int grade, int fromLevel, int targetLevel) => 0;
    public int GetMaxSuperStatUpLevel() => 0;
    public int GetCharacterSuperStatUpCost(int baseGrade, int fromLevel, int targetLevel) => 0;

    public int GetCharacterStat(int grade, int currentLevel, int statModulus, int minStat, int maxStat) => 0;
    public CharacterFormulaLevel? FindFormula(int grade, int level) => null;

    public int GetCharacterSellCost(int grade, int level) => 0;

    public CharacterDetail? GetCharacterDetail(int characterDetailId) => null;

    public CharacterScenario? GetCharacterScenario(int characterId) => null;

    public Dictionary<int, List<int>> GetCharacterGroupMap(List<int> memberList) => [];
    public int GetTourBonus(List<int> memberList) => 0;
    public int GetIngameStatBonus(List<int> memberList) => 0;
    public int GetTourBonusByGroupId(int groupId) => 0;
    public int GetIngameStatBonusByGroupId(int groupId) => 0;
    public bool GetRelationMap(int characterId, [NotNullWhen(true)] out List<int>? relationList) => (relationList = null) != null;

    public string GetCharacterExpressionTextureName(int characterId, string expression) => "";

    public IReadOnlyDictionary<int, CharacterCollectionGroup> GetAllCharacterCollectionGroups() => new Dictionary<int, CharacterCollectionGroup>();
    public CharacterCollectionGroup? GetCharacterCollectionGroup(int groupId) => null;

    public string GetCharacterName(int id) => "";
}
