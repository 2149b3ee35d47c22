using Velmora.Data;

namespace Velmora;

/// <summary>A filled slot of a deck. On a stage of her own element the star is better.</summary>
public sealed class DeckListItem : IStatMapper
{
    /// <summary>The player whose star it is.</summary>
    public int Guid { get; set; }

    /// <summary>Null when the star is gone since; the place counts as empty then.</summary>
    public CharacterData? CharacterData { get; set; }

    /// <summary>Knows the stage. Without it no stage has an element.</summary>
    public IDeckMapper? DeckMapper { get; init; }

    public int InvenId => CharacterData?.UserCharacter.CharacterInvenId ?? 0;

    public int GetNote(StatType statType = StatType.None) => GetRawNote(statType) + GetNoteBonus(statType);

    public int GetRawNote(StatType statType = StatType.None) => CharacterData?.GetNote(statType) ?? 0;

    public int GetNoteBonus(StatType statType = StatType.None) =>
        AcceptStageBonus() ? CharacterData!.GetElementMatchNoteBonus() : 0;

    public bool AcceptStageBonus() => CharacterData != null && DeckMapper?.GetStageElement() == GetElement();

    public int GetLevel() => CharacterData?.GetLevel() ?? 0;

    public ElementType GetElement() => CharacterData?.GetElement() ?? ElementType.EL_NONE;

    public PropertyType GetProperty() => CharacterData?.CharacterBase?.Property ?? PropertyType.MaxPropertyType;

    /// <summary>Stars who only help others don't play.</summary>
    public bool CanSetDeck() => GetProperty() is not (PropertyType.Support or PropertyType.MaxPropertyType);
}
