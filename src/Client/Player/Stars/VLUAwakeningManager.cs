/*
 * Decides which stars qualify for awakening and whether the player can pay for one, and sends the
 * awakening request. Initialize hands over the mappers; before it, the list queries return empty
 * lists and IsAvailableAwake returns false. CanAwake holds the conditions on the star herself, and
 * IsAvailableAwake adds the gold and the materials. AwakeUpCharacter only sends the request and
 * passes the callbacks on, so no star changes here.
 */
using Velmora.Data;
using static Velmora.Data.NewCharacterBase;

namespace Velmora;

/// <summary>Determines which stars can be awakened, and whether the player has the gold and the items for it.</summary>
public sealed class VLUAwakeningManager : IUserAwakeningMapper
{
    IItemMapper? itemMapper;
    ICharacterReinforceMapper? characterReinforceMapper;
    IUserCharacterMapper? userCharacterMapper;
    IUserItemMapper? userItemMapper;
    IUserStatusMapper? userStatusMapper;

    public void Initialize(
        IItemMapper itemMapper,
        ICharacterReinforceMapper characterReinforceMapper,
        IUserCharacterMapper userCharacterMapper,
        IUserItemMapper userItemMapper,
        IUserStatusMapper userStatusMapper
    )
    {
        this.itemMapper = itemMapper;
        this.characterReinforceMapper = characterReinforceMapper;
        this.userCharacterMapper = userCharacterMapper;
        this.userItemMapper = userItemMapper;
        this.userStatusMapper = userStatusMapper;
    }

    public IReadOnlyList<ItemData> LoadAwakeItemInventory()
    {
        if (itemMapper == null || userItemMapper == null)
            return [];
        // The list starts from the item table and not from the player's inventory, so each
        // matching table item gets an entry.
        return
        [
            .. itemMapper
                .GetItemList()
                .Where(IsAwakeningItem)
                .Select(item => new ItemData(item, userItemMapper.GetItem(item.Id))),
        ];
    }

    public IReadOnlyList<CharacterData> LoadAwakableCharacterDataList() =>
        [.. userCharacterMapper?.GetCharacterList().Where(CanAwake) ?? []];

    public bool IsAvailableAwake(int invenId)
    {
        var star = userCharacterMapper?.GetCharacterDataByInvenId(invenId);
        if (star?.CharacterBase is not { } row || !CanAwake(star))
            return false;
        // Initialize sets all mappers together, so a star found through userCharacterMapper means
        // that the others are set too. Gold equal to the cost is enough.
        if (userStatusMapper!.Asset.Gold < characterReinforceMapper!.GetAwakeningCost(row.DefaultGrade))
            return false;
        // All returns true for an empty list, so a star without material costs needs only the
        // gold.
        return characterReinforceMapper.GetAwakeningMaterialList(row).All(HasMaterial);
    }

    public void AwakeUpCharacter(
        int invenId,
        int cost,
        List<(int ItemId, int Count)> materials,
        Action<string>? reply,
        Action? failed = null
    ) => new WebRequest2().awakeUpCharacter(invenId, cost, materials).LoadingRequest(reply, failed);

    /// <summary>
    /// A cost that is not an item counts as not met, so a single one makes the star unavailable.
    /// </summary>
    bool HasMaterial(Cost material) =>
        material.CostType == RewardType.RT_ITEM && userItemMapper!.GetItem(material.CostId).Count >= material.CostValue;

    static bool IsAwakeningItem(ItemBase item) =>
        item
            is {
                Type: ItemType.IMT_AWAKE,
                SubType: ItemSubType.IST_VOCAL or ItemSubType.IST_DANCE or ItemSubType.IST_SESSION,
                Value: 1 or 2 or 3
            };

    /// <summary>
    /// A star without a table row fails the pattern, because a property pattern never matches null.
    /// </summary>
    static bool CanAwake(CharacterData star) =>
        !star.UserCharacter.IsAwaken
        && star.CharacterBase
            is {
                Type: CharacterType.Basic or CharacterType.Awake,
                Element: ElementType.EL_VOCAL or ElementType.EL_DANCE or ElementType.EL_SESSION
            };
}
