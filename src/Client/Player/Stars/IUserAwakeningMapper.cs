namespace Velmora;

/// <summary>Provides the stars that can be awakened, and the items for it.</summary>
public interface IUserAwakeningMapper
{
    /// <summary>Returns all items for awakening, including those that the player doesn't have.</summary>
    IReadOnlyList<ItemData> LoadAwakeItemInventory();

    /// <summary>Returns the player's stars that can be awakened, regardless of the cost.</summary>
    IReadOnlyList<CharacterData> LoadAwakableCharacterDataList();

    /// <summary>Returns whether the star can be awakened and the player has the gold and the items for it.</summary>
    bool IsAvailableAwake(int invenId);

    /// <summary>Sends the request to awaken a star.</summary>
    /// <param name="reply">Called with the reply of the server.</param>
    /// <param name="failed">Called instead of <paramref name="reply"/> if the request fails.</param>
    void AwakeUpCharacter(
        int invenId,
        int cost,
        List<(int ItemId, int Count)> materials,
        Action<string>? reply,
        Action? failed = null
    );
}
