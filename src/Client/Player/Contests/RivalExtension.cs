namespace Velmora;

/// <summary>Extension methods for the opponent of a duel.</summary>
public static class RivalExtension
{
    /// <summary>Returns the leader of the opponent's deck or, if it has none, its first star.</summary>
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
