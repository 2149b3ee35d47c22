namespace Velmora;

/// <summary>The score and the gained experience of a star in the deck. Both are missing for an empty slot.</summary>
public sealed record CharacterResultData(
    CharacterData? CharacterData = null,
    int ClearScore = 0,
    AddExpToCharacterResult? ChangedCharacterExp = null
);
