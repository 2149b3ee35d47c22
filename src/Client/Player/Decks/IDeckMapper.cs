using Velmora.Data;

namespace Velmora;

/// <summary>
/// What screens ask about decks, and how they change them. A place in a deck is named by the kind of notes that it
/// plays.
/// </summary>
public interface IDeckMapper
{
    /// <summary>For which mode the deck was loaded.</summary>
    string Mode { get; }

    IReadOnlyList<DeckListItem> CreateDeckCharacterList();
    IReadOnlyList<DeckListItem> CreateDeckFriendList();
    StarDeckData GetDeck();

    // A script's own deck, in place of the player's.
    void SetDummyCharacter(int[] charIds, StatType leaderType, bool useOriginalDeck, bool useMaxLevel);
    StarDeckData CreateDummyDeck();
    StarDeckData CreateDummyDeck(IReadOnlyList<IUserCharacterBase?> characters, StatType leaderType);
    void ClearDummyDeck();

    DeckListItem? GetDeckCharacter(StatType statType);
    DeckListItem? GetDeckCharacter(StarDeckPresetData preset, StatType statType);
    StatType GetDeckStatType(DeckListItem? item);
    void SetDeckCharacter(StatType statType, DeckListItem? item);
    void SetDeckCharacter(StarDeckPresetData preset, StatType statType, DeckListItem? item);
    void SetLeader(StatType statType);
    bool IsLeader(DeckListItem? item);
    bool EquealDeckData(DeckListItem? a, DeckListItem? b);
    StatType GetLeaderType();

    /// <summary>The element of the song that is about to be played.</summary>
    ElementType GetStageElement();

    int GetPresetTotalCapacity();

    /// <summary>The preset itself: what is changed stays. Null before presets were loaded.</summary>
    StarDeckPresetData? GetPresetData(int presetId);

    UserDeckInfo GetUserDeckInfo();

    /// <summary>One number by which decks compare.</summary>
    int GetDeckPower(UserDeckInfo? deckInfo, ElementType songElement);

    void ApplyDeck(string mode, GetCharacterDeckInfoResponse reply);
}
