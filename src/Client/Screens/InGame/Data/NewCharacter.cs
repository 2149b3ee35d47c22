using Velmora.Data;

namespace Velmora;

/// <summary>
/// A star of the deck during a play. Her slot determines the type of notes that she scores with. Her values are
/// calculated once, when the play opens.
/// </summary>
/// <param name="deckPos">The slot: 0 for taps, 1 for long notes, 2 for slides, 3 for flicks.</param>
public sealed class NewCharacter(CharacterData character, int deckPos) : IVLCharacter
{
    readonly StatType deckStat = StatType.TapNote + deckPos;
    readonly int cachedNoteValue = character.GetNote();
    readonly float cachedElementBonusRate = character.GetElementMatchBonusRate();

    public int CharacterInvenIdx => character.UserCharacter.CharacterInvenId;
    public int CharacterIdx => CharacterBase.Id;
    public int DefaultGrade => CharacterBase.DefaultGrade;
    public ElementType Element => CharacterBase.Element;
    public PropertyType Property => CharacterBase.Property;
    public SkillData? Skill => character.SkillData;
    public int SkillLevel => character.UserCharacter.SkillLevel;
    public CharacterFullImgBase FullImgBase { get; } = new(character.CharacterBase!, character.CostumeBase);
    public CharacterDotImageBase DotImgBase { get; } = new(character.CharacterBase!, character.CostumeBase);

    NewCharacterBase CharacterBase => character.CharacterBase!;

    public int GetPerformanceValue(StatType statType) => statType == deckStat ? cachedNoteValue : 0;

    public float GetElementMatchBonusRate() => cachedElementBonusRate;

    public float AddLeaderSkillGauge() => 0;

    /// <summary>Creates the stars of a deck. Slots without a valid star are null.</summary>
    public static List<IVLCharacter?> CreateList(IReadOnlyList<DeckListItem?> deck) =>
        [
            .. deck.Select(
                static IVLCharacter? (slot, index) =>
                    slot is { InvenId: not 0, CharacterData: { CharacterBase: not null } star }
                        ? new NewCharacter(star, index)
                        : null
            ),
        ];
}
