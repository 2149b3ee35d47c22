using Velmora.Data;

namespace Velmora;

/// <summary>Chooses a deck: the best star for each place, and who leads them.</summary>
public static class DeckDeployment
{
    /// <summary>A place for which nobody is good stays empty.</summary>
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
    /// A leader skill of this mode comes before others, and those before none. Then the first place leads.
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
