namespace Velmora;

/// <summary>What screens ask about awakening.</summary>
public interface IUserAwakeningMapper
{
    /// <summary>All awakening items, also those that the player hasn't got.</summary>
    IReadOnlyList<ItemData> LoadAwakeItemInventory();

    /// <summary>The stars who can be awakened at all.</summary>
    IReadOnlyList<CharacterData> LoadAwakableCharacterDataList();

    /// <summary>Whether the player can pay for it now.</summary>
    bool IsAvailableAwake(int invenId);

    /// <param name="failed">Called in place of the other one when there is no answer to read.</param>
    void AwakeUpCharacter(
        int invenId,
        int cost,
        List<(int Item, int Count)> items,
        Action<string>? reply,
        Action? failed = null
    );
}
