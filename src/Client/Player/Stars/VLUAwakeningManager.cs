using Velmora.Data;

namespace Velmora;

/// <summary>What awakening a star takes.</summary>
public sealed partial class VLUAwakeningManager : IUserAwakeningMapper
{
    public void Initialize(
        IItemMapper itemMapper, ICharacterReinforceMapper characterReinforceMapper, IUserCharacterMapper userCharacterMapper, IUserItemMapper userItemMapper,
        IUserStatusMapper userStatusMapper) { }

    public IReadOnlyList<ItemData> LoadAwakeItemInventory() => [];
    public IReadOnlyList<CharacterData> LoadAwakableCharacterDataList() => [];
    public bool IsAvailableAwake(int invenId) => false;
    public void AwakeUpCharacter(int invenId, int cost, List<(int Item, int Count)> items, Action<string>? reply) { }
}
