using Velmora.Data;

namespace Velmora;

/// <summary>The stars of a deck with their levels. The deck may belong to any player.</summary>
/// <param name="CharacterInfoList">The stars by slot. Empty slots are null.</param>
/// <param name="LeaderCharacter">Slot of the leader, starting at 1, or 0 if there is none.</param>
public sealed record UserDeckInfo(IReadOnlyList<IUserCharacterBase?> CharacterInfoList, int LeaderCharacter)
{
    /// <param name="leaderIdx">Slot of the leader, starting at 1, or 0 if there is none.</param>
    public static UserDeckInfo FromUserCharacterData(IReadOnlyList<IUserCharacterBase?> characters, int leaderIdx) =>
        new(characters, leaderIdx);

    /// <summary>Converts a deck from a reply of the server. Returns null if the reply has none.</summary>
    public static UserDeckInfo? FromWebResponse(DeckInfoResponse? deckInfo) =>
        deckInfo == null ? null : new(deckInfo.CharacterInfoList, deckInfo.LeaderCharacter);
}
