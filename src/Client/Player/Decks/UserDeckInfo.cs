namespace Velmora;

/// <summary>A deck as its stars' levels, whoever owns it.</summary>
/// <param name="CharacterInfoList">By slot; an empty one is null.</param>
/// <param name="LeaderCharacter">Counted from 1; 0 for nobody.</param>
public sealed record UserDeckInfo(IReadOnlyList<IUserCharacterBase?> CharacterInfoList, int LeaderCharacter)
{
    public static UserDeckInfo FromUserCharacterData(IReadOnlyList<IUserCharacterBase?> characters, int leaderIdx) =>
        new(characters, leaderIdx);

    /// <summary>Null for a reply without a deck.</summary>
    public static UserDeckInfo? FromWebResponse(DeckInfoResponse? deckInfo) =>
        deckInfo?.CharacterInfoList is { } stars ? new(stars, deckInfo.LeaderCharacter) : null;
}
