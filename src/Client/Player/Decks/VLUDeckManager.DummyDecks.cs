using Velmora.Data;

namespace Velmora;

// Decks that replace the player's own: those of story scripts, and those of other players.
partial class VLUDeckManager
{
    const int DummyGrade = 6;
    const int DummyLevel = 60;
    const int DummySkillLevel = 10;
    const int DummyTypeLevel = 20;

    int[] dummyDeck = new int[StarDeckPresetData.Slots];
    StatType dummyLeaderType;
    bool useOriginalDeck = true;
    bool useMaxLevelDummy;

    /// <param name="charIds">The IDs of the stars by slot, with 0 for an empty slot.</param>
    public void SetDummyCharacter(int[] charIds, StatType leaderType, bool useOriginalDeck, bool useMaxLevel)
    {
        if (charIds == null)
            throw new ArgumentNullException(nameof(charIds), "charIds is null!!!");
        if (charIds.Length != StarDeckPresetData.Slots)
            throw new ArgumentException("Character id array length should 4!!!");
        dummyDeck = charIds;
        dummyLeaderType = leaderType;
        this.useOriginalDeck = useOriginalDeck;
        useMaxLevelDummy = useMaxLevel;
    }

    public void ClearDummyDeck() =>
        SetDummyCharacter(new int[StarDeckPresetData.Slots], StatType.None, useOriginalDeck: true, useMaxLevel: false);

    /// <summary>
    /// Returns the deck for the next play: the one that a script has set, otherwise the player's own.
    /// </summary>
    public StarDeckData CreateDummyDeck()
    {
        if (useOriginalDeck)
            return GetDeck();
        var slots = dummyDeck.Select(charId => charId < 1 ? null : CreateItem(CreateDummy(charId)));
        return new([.. slots], dummyLeaderType);
    }

    /// <summary>Creates the deck of another player. The slots of unknown stars stay empty.</summary>
    public StarDeckData CreateDummyDeck(IReadOnlyList<IUserCharacterBase?> characters, StatType leaderType)
    {
        var slots = new DeckListItem?[StarDeckPresetData.Slots];
        for (int slot = 0; slot < slots.Length && slot < characters.Count; slot++)
            if (characters[slot] is { } star && IsKnown(star))
                slots[slot] = CreateItem(userCharacterMapper.GetUserCharacterData(star));
        return new(slots, leaderType);
    }

    CharacterData CreateDummy(int charId) =>
        useMaxLevelDummy
            ? userCharacterMapper.GetDummyGradeCharacterData(
                charId,
                DummyGrade,
                awaken: true,
                CharacterDataFactory.AwakenedCostumeId,
                DummyLevel,
                DummySkillLevel,
                typeLevel: DummyTypeLevel
            )
            : userCharacterMapper.GetDummyCharacterData(charId);

    bool IsKnown(IUserCharacterBase star) => characterMapper?.GetCharacterBase(star.CharacterId) != null;
}
