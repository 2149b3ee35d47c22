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
        (this.itemMapper, this.characterReinforceMapper) = (itemMapper, characterReinforceMapper);
        (this.userCharacterMapper, this.userItemMapper, this.userStatusMapper) = (
            userCharacterMapper,
            userItemMapper,
            userStatusMapper
        );
    }

    public IReadOnlyList<ItemData> LoadAwakeItemInventory() =>
        itemMapper == null || userItemMapper == null
            ? []
            :
            [
                .. itemMapper
                    .GetItemList()
                    .Where(static item =>
                        item
                            is {
                                Type: ItemType.IMT_AWAKE,
                                SubType: ItemSubType.IST_VOCAL or ItemSubType.IST_DANCE or ItemSubType.IST_SESSION,
                                Value: 1 or 2 or 3
                            }
                    )
                    .Select(item => new ItemData(item, userItemMapper.GetItem(item.Id))),
            ];

    public IReadOnlyList<CharacterData> LoadAwakableCharacterDataList() =>
        [.. userCharacterMapper?.GetCharacterList().Where(CanAwake) ?? []];

    public bool IsAvailableAwake(int invenId) =>
        userCharacterMapper?.GetCharacterDataByInvenId(invenId) is { CharacterBase: { } row } star
        && CanAwake(star)
        && userStatusMapper!.Asset.Gold >= characterReinforceMapper!.GetAwakeningCost(row.DefaultGrade)
        && characterReinforceMapper
            .GetAwakeningMaterialList(row)
            .All(cost =>
                cost.CostType == RewardType.RT_ITEM && userItemMapper!.GetItem(cost.CostId).Count >= cost.CostValue
            );

    public void AwakeUpCharacter(
        int invenId,
        int cost,
        List<(int Item, int Count)> items,
        Action<string>? reply,
        Action? failed = null
    ) => new WebRequest2().awakeUpCharacter(invenId, cost, items).LoadingRequest(reply, failed);

    static bool CanAwake(CharacterData star) =>
        !star.UserCharacter.IsAwaken
        && star.CharacterBase
            is {
                Type: CharacterType.Basic or CharacterType.Awake,
                Element: ElementType.EL_VOCAL or ElementType.EL_DANCE or ElementType.EL_SESSION
            };
}
