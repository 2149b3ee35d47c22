using Velmora.Data;

namespace Velmora;

/// <summary>A star in a slot of a deck. She gets a bonus if her element is that of the stage.</summary>
public sealed class DeckListItem : IStatMapper
{
    /// <summary>Account ID of the player who owns the star.</summary>
    public int Guid { get; set; }

    /// <summary>Null if the player no longer owns the star. The slot counts as empty then.</summary>
    public CharacterData? CharacterData { get; set; }

    /// <summary>Provides the element of the stage. Without it there is no bonus.</summary>
    public IDeckMapper? DeckMapper { get; init; }

    public int InvenId => CharacterData?.UserCharacter.CharacterInvenId ?? 0;

    /// <summary>Returns the score value of the star's notes on this stage.</summary>
    public int GetNote(StatType statType = StatType.None) => GetRawNote(statType) + GetNoteBonus(statType);

    /// <summary>Returns the score value of the star's notes without the bonus for the element of the stage.</summary>
    public int GetRawNote(StatType statType = StatType.None) => CharacterData?.GetNote(statType) ?? 0;

    /// <summary>Returns the bonus for the element of the stage.</summary>
    public int GetNoteBonus(StatType statType = StatType.None) =>
        AcceptStageBonus() ? CharacterData!.GetElementMatchNoteBonus() : 0;

    public bool AcceptStageBonus() => CharacterData != null && DeckMapper?.GetStageElement() == GetElement();

    public int GetLevel() => CharacterData?.GetLevel() ?? 0;

    public ElementType GetElement() => CharacterData?.GetElement() ?? ElementType.EL_NONE;

    public PropertyType GetProperty() => CharacterData?.CharacterBase?.Property ?? PropertyType.MaxPropertyType;

    /// <summary>Returns whether the star can be used in a deck. Support stars cannot.</summary>
    public bool CanSetDeck() => GetProperty() is not (PropertyType.Support or PropertyType.MaxPropertyType);
}
