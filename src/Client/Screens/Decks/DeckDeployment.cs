using Velmora.Data;

namespace Velmora;

/// <summary>Chooses a deck: the best star for each place, and who leads them.</summary>
public static class DeckDeployment
{
    /// <summary>A place for which nobody is good stays empty.</summary>
    public static DeckListItem?[] Choose(IReadOnlyList<DeckListItem> free) =>
        [
            .. Enumerable
                .Range(0, StarDeckPresetData.Slots)
                .Select(slot =>
                    free.Where(item => item.GetProperty() == (PropertyType)slot)
                        .MaxBy(item =>
                            (item.GetNote((StatType)slot + 1), item.CharacterData!.UserCharacter.CharacterId)
                        )
                ),
        ];

    /// <summary>
    /// A leader skill of this mode comes before others, and those before none. Then the first place leads.
    /// </summary>
    public static StatType LeaderOf(IEnumerable<DeckListItem?> deck, SkillPlayType playType) =>
        deck.Select(static (item, slot) => (item, Place: (StatType)slot + 1))
            .Where(static one => one.item?.CharacterData != null)
            .OrderByDescending(one => PriorityOf(one.item!.CharacterData!.SkillData, playType))
            .ThenBy(static one => one.Place)
            .Select(static one => one.Place)
            .FirstOrDefault();

    static int PriorityOf(SkillData? skill, SkillPlayType playType) =>
        skill is not { LeaderSkillPossible: true } ? 1
        : skill.PlayType == playType ? 3
        : 2;
}
