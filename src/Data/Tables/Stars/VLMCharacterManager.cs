/*
 * Keeps the character tables and answers lookups by id, with null, an empty text or zero where a
 * row is missing. GetLoadBatches names the tables to load and, once its caller asks for the next
 * batch, derives the lists, the groups and the links between rows from them. The getters only read
 * these results, so until that step has run the derived lists are empty and the stars have no
 * reference back to this manager.
 */
using System.Diagnostics.CodeAnalysis;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The tables of the stars and of their training.</summary>
public sealed partial class VLMCharacterManager()
    : TableManager("character"),
        ICharacterMapper,
        ICharacterDetailMapper,
        ICharacterScenarioMapper,
        ICharacterGroupMapper,
        ICharacterScenarioExpressionMapper,
        ICharacterCollectionGroupMapper,
        ICharacterNameMapper
{
    readonly GameTable<int, NewCharacterBase> stars = new("character/vl2_bt_character", static row => row.Id);
    readonly GameTable<int, CharacterName> names = new("character/characterName_", static row => row.Id);
    readonly GameTable<int, CharacterDetail> details = new(
        "character/vl2_bt_character_detail",
        static row => row.CharacterDetailId
    );
    readonly GameTable<int, CharacterScenario> scenarios = new(
        "character/vl2_bt_character_scenario_",
        static row => row.CharacterId,
        DuplicateKeys.KeepFirst
    );
    readonly GameTable<int, CharacterGroup> groupRows = new("character/vl2_bt_character_group", static row => row.Id);

    /// <summary>
    /// The expression is put in upper case for the key, and GetCharacterExpressionTextureName does
    /// the same with its argument. Change both together, or lookups miss: "Smile" and "SMILE" must
    /// both end up as (id, "SMILE").
    /// </summary>
    readonly GameTable<(int, string), CharacterScenarioExpression> expressions = new(
        "character/character_scenario_expression",
        static row => (row.CharacterId, row.Expression.ToUpperInvariant()),
        DuplicateKeys.KeepFirst
    );

    readonly GameTable<int, CharacterCollectionGroup> collections = new(
        "character/vl2_bt_collection_group",
        static row => row.GroupId,
        DuplicateKeys.KeepLast
    )
    {
        RowFilter = static row => row.Status,
    };

    /// <summary>
    /// The derived fields start out empty rather than null, so getters can be called before
    /// loading. GetLoadBatches replaces them as a whole.
    /// </summary>
    CharacterGroups groups = new();
    IReadOnlyList<NewCharacterBase> usedStars = [];
    IReadOnlyList<int> skillUpStars = [];
    IReadOnlyList<int> supportStars = [];

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        // The code below runs only when the caller resumes the iterator, and it reads rows of
        // these tables, so they must be filled by then.
        yield return [.. GrowthTables, names, details, scenarios, groupRows, expressions, stars, collections];
        LinkGrowth();
        groups = new(groupRows);
        foreach (var star in stars.Rows)
            star.Tables = this;
        // The filters run once and their results are stored. A star that changes afterwards stays
        // in the lists it was put in here.
        usedStars = [.. stars.Rows.Where(static star => star.IsUse)];
        skillUpStars =
        [
            .. stars
                .Rows.Where(static star => star.Type == NewCharacterBase.CharacterType.SkillUp)
                .Select(static star => star.Id),
        ];
        // Support stars are chosen by element and skill-up stars by type, so one id can be in both
        // lists.
        supportStars =
        [
            .. stars.Rows.Where(static star => star.Element == ElementType.EL_SUPPORT).Select(static star => star.Id),
        ];
        foreach (var group in collections.Rows)
        {
            // Find gives null for an id without a star, and OfType drops it. With ids 3, 99 and 5
            // and no star 99, the list holds stars 3 and 5, so its indexes need not match those of
            // CharacterList.
            group.CharacterBaseList = [.. group.CharacterList.Select(stars.Find).OfType<NewCharacterBase>()];
            // The keys are built from the id, such as CHARACTER_COLLECTION_GROUP_NAME_7 for group
            // 7. The texts are looked up once and stored, so the UI texts must be available before
            // this step.
            group.LocalizedGroupName = $"CHARACTER_COLLECTION_GROUP_NAME_{group.GroupId}".UiLocalize();
            group.LocalizedGroupDesc = $"CHARACTER_COLLECTION_GROUP_DESC_{group.GroupId}".UiLocalize();
        }
    }

    public NewCharacterBase? GetCharacterBase(int id) => stars.Find(id);

    public IReadOnlyList<NewCharacterBase> GetReadOnlyCharacterBaseList() => stars.Rows;

    public IReadOnlyList<NewCharacterBase> GetReadOnlyUseCharacterBaseList() => usedStars;

    public IReadOnlyList<int> GetSkillUpCharacterIdList() => skillUpStars;

    public IReadOnlyList<int> GetSupportCharacterIdList() => supportStars;

    public string GetCharacterName(int id) => names.Find(id)?.Name ?? "";

    public CharacterDetail? GetCharacterDetail(int characterDetailId) => details.Find(characterDetailId);

    public CharacterScenario? GetCharacterScenario(int characterId) => scenarios.Find(characterId);

    /// <summary>
    /// Returns the image of a star with an expression, or an empty text if there is none. The expression is not
    /// case-sensitive.
    /// </summary>
    public string GetCharacterExpressionTextureName(int characterId, string expression) =>
        expressions.Find((characterId, expression.ToUpperInvariant()))?.TextureName ?? "";

    public IReadOnlyDictionary<int, CharacterCollectionGroup> GetAllCharacterCollectionGroups() => collections.ByKey;

    public CharacterCollectionGroup? GetCharacterCollectionGroup(int groupId) => collections.Find(groupId);

    public Dictionary<int, List<int>> GetCharacterGroupMap(List<int> memberList) => groups.GetGroupIds(memberList);

    /// <summary>
    /// The bonuses of the groups found for the members add up: two groups with 5 and 10 give 15,
    /// and no group gives 0.
    /// </summary>
    public int GetTourBonus(List<int> memberList) => groups.Find(memberList).Sum(static group => group.TourBonus);

    public int GetIngameStatBonus(List<int> memberList) =>
        groups.Find(memberList).Sum(static group => group.IngameStatBonus);

    /// <summary>
    /// Reads the row directly, whoever the members are. An unknown group gives 0, just like a group
    /// without a bonus.
    /// </summary>
    public int GetTourBonusByGroupId(int groupId) => groupRows.Find(groupId)?.TourBonus ?? 0;

    public int GetIngameStatBonusByGroupId(int groupId) => groupRows.Find(groupId)?.IngameStatBonus ?? 0;

    /// <summary>
    /// The result is true exactly if the list isn't null, which lets callers use the list without a
    /// null check after true.
    /// </summary>
    public bool GetRelationMap(int characterId, [NotNullWhen(true)] out List<int>? relationList)
    {
        relationList = groups.FindRelations(characterId);
        return relationList != null;
    }
}
