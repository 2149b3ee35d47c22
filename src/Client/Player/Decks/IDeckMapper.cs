using Velmora.Data;

namespace Velmora;

/// <summary>
/// Gives screens access to the player's decks. A slot is identified by the type of notes that its star plays.
/// </summary>
public interface IDeckMapper
{
    /// <summary>The game mode to which the current deck belongs.</summary>
    string Mode { get; }

    IReadOnlyList<DeckListItem> CreateDeckCharacterList();
    IReadOnlyList<DeckListItem> CreateDeckFriendList();
    StarDeckData GetDeck();

    // Scripts of the story can replace the player's deck for a play.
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

    /// <summary>Returns the element of the song that is played next.</summary>
    ElementType GetStageElement();

    int GetPresetTotalCapacity();

    /// <summary>
    /// Returns a preset, or null before the presets have been loaded. Changes to it take effect at once.
    /// </summary>
    StarDeckPresetData? GetPresetData(int presetId);

    UserDeckInfo GetUserDeckInfo();

    /// <summary>Returns the strength of a deck as a single number, by which decks can be compared.</summary>
    int GetDeckPower(UserDeckInfo? deckInfo, ElementType songElement);

    void ApplyDeck(string mode, GetCharacterDeckInfoResponse reply);
}
