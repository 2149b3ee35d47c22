namespace Velmora;

/// <summary>
/// The score of a star in a play, and the experience that she has gained. The experience is null if the mode grants
/// none. An empty slot of the deck has no star.
/// </summary>
public sealed record CharacterResultData(
    CharacterData? CharacterData = null,
    int ClearScore = 0,
    AddExpToCharacterResult? ChangedCharacterExp = null
);
