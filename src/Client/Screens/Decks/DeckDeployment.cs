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
                .Select(slot =>
                    availableStars
                        .Where(item => item.GetProperty() == (PropertyType)slot)
                        .MaxBy(item =>
                            (item.GetNote((StatType)slot + 1), item.CharacterData!.UserCharacter.CharacterId)
                        )
                ),
        ];

    /// <summary>
    /// Returns the slot of the star that should lead the deck: preferably one with a leader skill for this play type,
    /// otherwise one with any leader skill, otherwise the first star. Returns <see cref="StatType.None"/> for an empty
    /// deck.
    /// </summary>
    public static StatType SelectLeader(IEnumerable<DeckListItem?> deck, SkillPlayType playType) =>
        deck.Select(static (item, index) => (item, Place: (StatType)index + 1))
            .Where(static entry => entry.item?.CharacterData != null)
            .OrderByDescending(entry => GetLeaderPriority(entry.item!.CharacterData!.SkillData, playType))
            .ThenBy(static entry => entry.Place)
            .Select(static entry => entry.Place)
            .FirstOrDefault();

    static int GetLeaderPriority(SkillData? skill, SkillPlayType playType) =>
        skill is not { LeaderSkillPossible: true } ? 1
        : skill.PlayType == playType ? 3
        : 2;
}
