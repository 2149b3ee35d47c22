namespace Velmora;

/// <summary>
/// Whom the player had met before others came: it is made when she asks for them, and tells afterwards who is new.
/// </summary>
public sealed class MetStars(VLUCharacterCollectionManager collection)
{
    readonly HashSet<int> met = [.. collection.CollectionList.Select(static entry => entry.CharacterId)];

    /// <summary>Of several copies the first one counts.</summary>
    public IReadOnlySet<CharacterData> NewAmong(IEnumerable<CharacterData> stars) =>
        stars.Where(star => met.Add(star.UserCharacter.CharacterId)).ToHashSet();
}
