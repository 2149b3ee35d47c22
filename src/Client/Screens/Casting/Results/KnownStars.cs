namespace Velmora;

/// <summary>
/// Finds out which stars the player meets for the first time. Create an instance before requesting new stars, because
/// the reply adds them to the collection.
/// </summary>
public sealed class KnownStars(VLUCharacterCollectionManager collection)
{
    readonly HashSet<int> knownIds = [.. collection.CollectionList.Select(static entry => entry.CharacterId)];

    /// <summary>
    /// Returns the stars that the player had not met before, and remembers them. If a star occurs several times, only
    /// her first copy counts as new.
    /// </summary>
    public IReadOnlySet<CharacterData> AddAndGetNew(IEnumerable<CharacterData> stars) =>
        stars.Where(star => knownIds.Add(star.UserCharacter.CharacterId)).ToHashSet();
}
