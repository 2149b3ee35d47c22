namespace Velmora;

/// <summary>
/// Whom the player had met before others came: it is made when she asks for them, and tells afterwards who is new.
/// </summary>
public sealed class KnownStars(VLUCharacterCollectionManager collection)
{
    readonly HashSet<int> knownIds = [.. collection.CollectionList.Select(static entry => entry.CharacterId)];

    /// <summary>Of several copies the first one counts.</summary>
    public IReadOnlySet<CharacterData> AddAndGetNew(IEnumerable<CharacterData> stars) =>
        stars.Where(star => knownIds.Add(star.UserCharacter.CharacterId)).ToHashSet();
}
