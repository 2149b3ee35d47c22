using Velmora.Data;

namespace Velmora;

/// <summary>Cleans up decks of other players.</summary>
public static class DeckResponseExtensions
{
    /// <summary>
    /// Removes what this version of the game does not support: unknown stars, more than four stars, and a leader
    /// outside of the deck.
    /// </summary>
    public static void RemoveUnknown(this DeckInfoResponse? deck, ICharacterMapper tables)
    {
        if (deck == null)
            return;
        deck.CharacterInfoList = deck
            .CharacterInfoList?.Take(StarDeckPresetData.Slots)
            .Select(star => IsKnown(star) ? star : null)
            .ToList();
        if (deck.LeaderCharacter is < 0 or > StarDeckPresetData.Slots)
            deck.LeaderCharacter = 0;

        bool IsKnown(IUserCharacterBase? star) => star != null && tables.GetCharacterBase(star.CharacterId) != null;
    }
}
