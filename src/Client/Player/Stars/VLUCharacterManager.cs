using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Stores the player's stars and applies changes to them. The <see cref="CharacterData"/> of a star is created once and
/// stays valid, because it reads the current values of the star.
/// </summary>
public sealed partial class VLUCharacterManager(
    IUserStatusMapper userMapper,
    IUserCharacterCollectionMapper characterCollecterMapper,
    IUserQuestMapper userQuestMapper,
    IUserMenuContentsMapper userMenuContentsMapper,
    IUserAwakeningMapper userAwakeningMapper
) : IUserCharacterMapper, ILocalPushReserveDataMapper
{
    readonly OrderedDictionary<int, OwnedStar> stars = [];
    readonly Dictionary<int, int> countById = [];
    readonly Dictionary<NewCharacterBase.CharacterType, int> countByType = [];
    VL2DataManager? tables;

    public event Action<int>? CostumeChanged;

    VL2DataManager Tables =>
        tables ?? throw new InvalidOperationException("The star manager has no tables yet. Call Initialize first.");
    ICharacterReinforceMapper GrowthTables => Tables.CharacterManager;

    /// <summary>A star with her table row and the model that screens use.</summary>
    sealed record OwnedStar(UserCharacter Record, NewCharacterBase Row, CharacterData Model);

    public void Initialize(VL2DataManager tables)
    {
        this.tables = tables;
        InitTicker();
    }

    public int GetCharacterCount() => stars.Count;

    public int GetEmptyInvenCount() => userMapper.Asset.CharacterInvenCount - stars.Count;

    public IReadOnlyList<CharacterData> GetCharacterList() => [.. stars.Values.Select(static star => star.Model)];

    public CharacterData? GetCharacterDataByListIdx(int index) =>
        (uint)index < stars.Count ? stars.GetAt(index).Value.Model : null;

    public CharacterData? GetCharacterDataByInvenId(int characterInvenId) => Find(characterInvenId)?.Model;

    public bool IsAwaken(int invenId) => Find(invenId)?.Record.IsAwaken == true;

    public bool HasCharacterByCharacterId(int characterId) => countById.GetValueOrDefault(characterId) > 0;

    public int GetSellCharacterCost(int invenId) =>
        Find(invenId)?.Record is { } star ? Tables.CharacterManager.GetCharacterSellCost(star.Grade, star.Level) : 0;

    /// <summary>Replaces all stars with those that the server has sent.</summary>
    public void SetCharacterList(List<UserCharacter> characters)
    {
        stars.Clear();
        countById.Clear();
        countByType.Clear();
        foreach (var star in characters)
            if (AddToInventory(star) is { } added)
                star.StatUpLevel = Math.Min(star.StatUpLevel, added.Row.StatUpCount);
        EvaluateCharacterTicker();
    }

    /// <summary>Adds the stars of a reward. Ignores rewards without stars.</summary>
    /// <param name="payload">Contains the inventory IDs of the new stars.</param>
    public void AddCharacter(Reward reward, RewardCharacter payload)
    {
        var detail =
            reward.Type == RewardType.RT_CHARACTER_DETAIL
                ? Tables.CharacterManager.GetCharacterDetail(reward.Id)
                : null;
        if (detail == null && reward.Type != RewardType.RT_CHARACTER)
            return;
        foreach (int invenId in payload.InvenIds)
            AddCharacter(detail?.CharacterId ?? reward.Id, invenId, fromGacha: false, detail);
    }

    public void AddCharacterFromGacha(Reward reward)
    {
        foreach (int invenId in reward.RewardCharacter?.InvenIds ?? [])
            AddCharacter(reward.Id, invenId, fromGacha: true);
    }

    /// <summary>
    /// Adds a new star. After adding one or more stars, the caller has to call <see cref="EvaluateCharacterTicker"/>.
    /// </summary>
    /// <param name="detail">Values of a star that is already improved, or null for the initial values.</param>
    public void AddCharacter(int characterId, int invenId, bool fromGacha, CharacterDetail? detail = null)
    {
        if (Tables.CharacterManager.GetCharacterBase(characterId) is not { } row)
            return;
        var star = new UserCharacter
        {
            CharacterId = characterId,
            CharacterInvenId = invenId,
            CostumeId = CharacterDataFactory.GetCostumeId(detail?.IsAwakening ?? false),
            Grade = detail?.Grade ?? row.DefaultGrade,
            Level = detail?.Level ?? 1,
            Exp = detail?.Exp ?? 0,
            StatUpLevel = detail?.StatUpLevel ?? 0,
            SkillLevel = detail?.SkillLevel ?? 1,
            SkillExp = detail?.SkillExp ?? 0,
            TypeLevel = detail?.TypeLevel ?? 1,
            TypeExp = detail?.TypeExp ?? 0,
            IsAwaken = detail?.IsAwakening ?? false,
        };
        if (AddToInventory(star) == null)
            return;

        int previousCount = characterCollecterMapper.GetCollectedCharacterCount();
        characterCollecterMapper.CollectCharacter(characterId);
        int newlyCollected = characterCollecterMapper.GetCollectedCharacterCount() - previousCount;
        NewMaker.character.SetIsNew(invenId, true);
        userQuestMapper.CheckQuest(QuestEvents.StarObtained(characterId, star.Grade, fromGacha, newlyCollected));
    }

    public void RemoveCharacter(int invenId)
    {
        if (!stars.Remove(invenId, out var star))
            return;
        countById[star.Row.Id]--;
        countByType[star.Row.Type]--;
        foreach (var holder in holders)
            holder.Remove(invenId);
    }

    /// <summary>Locks or unlocks a star. Returns whether she is locked now.</summary>
    public bool ToggleCharacterLock(int invenId)
    {
        if (Find(invenId)?.Record is not { } star)
            return false;
        star.IsLocked = !star.IsLocked;
        return star.IsLocked;
    }

    public void SetCharacterCostume(int invenId, int costumeId)
    {
        if (Find(invenId)?.Record is not { } star)
            return;
        star.CostumeId = costumeId;
        star.CostumeBase = Tables.CostumeManager.GetCostume(costumeId);
        CostumeChanged?.Invoke(invenId);
    }

    OwnedStar? Find(int invenId) => stars.GetValueOrDefault(invenId);

    /// <summary>
    /// Adds a star to the inventory. Returns null if no table contains her, or if her inventory ID already exists.
    /// </summary>
    OwnedStar? AddToInventory(UserCharacter star)
    {
        var model = CharacterDataFactory.Create(star, Tables);
        if (model.CharacterBase is not { } row || stars.ContainsKey(star.CharacterInvenId))
        {
            string reason =
                model.CharacterBase == null ? "no table contains her ID" : "the inventory ID is already in use";
            Debug.LogWarning(
                $"Star {star.CharacterId} with inventory ID {star.CharacterInvenId} is ignored, because {reason}."
            );
            return null;
        }
        countById[row.Id] = countById.GetValueOrDefault(row.Id) + 1;
        countByType[row.Type] = countByType.GetValueOrDefault(row.Type) + 1;
        var ownedStar = new OwnedStar(star, row, model);
        stars.Add(star.CharacterInvenId, ownedStar);
        return ownedStar;
    }
}
