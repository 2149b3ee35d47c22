using Velmora.Data;

namespace Velmora;

/// <summary>Selects the stars of a deck automatically.</summary>
public static class DeckDeployment
{
    /// <summary>
    /// Returns the star with the highest note value for each slot. A slot is null if no star matches its kind of notes.
    /// </summary>
    public static DeckListItem?[] SelectStars(IReadOnlyList<DeckListItem> availableStars) =>
        [
            .. Enumerable
                .Range(0, StarDeckPresetData.Slots)
                .Select(slot => FindBestStar(availableStars, (PropertyType)slot)),
        ];

    /// <summary>
    /// Returns the slot of the star that should lead the deck: preferably one with a leader skill for this play type,
    /// otherwise one with any leader skill, otherwise the first star. Returns <see cref="StatType.None"/> for an empty
    /// deck.
    /// </summary>
    public static StatType SelectLeader(IEnumerable<DeckListItem?> deck, SkillPlayType playType) =>
        deck.Select(static (item, index) => (Item: item, Slot: (StatType)index + 1))
            .Where(static entry => entry.Item?.CharacterData != null)
            .OrderByDescending(entry => GetLeaderPriority(entry.Item!.CharacterData!.SkillData, playType))
            .ThenBy(static entry => entry.Slot)
            .Select(static entry => entry.Slot)
            .FirstOrDefault();

    /// <summary>
    /// Returns the star with the highest value for a kind of notes. Among equal ones, the highest ID decides.
    /// </summary>
    static DeckListItem? FindBestStar(IEnumerable<DeckListItem> stars, PropertyType noteType) =>
        stars
            .Where(item => item.GetProperty() == noteType)
            .MaxBy(static item => (item.GetNote(), item.CharacterData!.UserCharacter.CharacterId));

    static int GetLeaderPriority(SkillData? skill, SkillPlayType playType)
    {
        if (skill is not { LeaderSkillPossible: true })
            return 1;
        return skill.PlayType == playType ? 3 : 2;
    }
}
