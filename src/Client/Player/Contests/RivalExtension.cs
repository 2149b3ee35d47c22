namespace Velmora;

/// <summary>Who stands against the player.</summary>
public static class RivalExtension
{
    /// <summary>The star who leads the rival's deck, or its first one when that is nobody.</summary>
    public static CharacterData? GetRivalLeader(this IUserGhostPVPMapper duels, IUserCharacterMapper? stars)
    {
        if (duels.GetOpponentDeck() is not { } deck)
            return null;
        var star =
            deck.CharacterInfoList.ElementAtOrDefault(deck.LeaderCharacter - 1)
            ?? deck.CharacterInfoList.FirstOrDefault(static star => star != null);
        return star == null ? null : stars?.GetDummyCharacterData(star.CharacterId, star.IsAwaken, star.CostumeId);
    }
}
