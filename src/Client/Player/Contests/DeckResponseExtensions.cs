using Velmora.Data;

namespace Velmora;

/// <summary>Decks of other players.</summary>
public static class DeckResponseExtensions
{
    /// <summary>
    /// Leaves out what this game doesn't have: stars without a table, a fifth one, and a leader beyond the last place.
    /// </summary>
    public static void RemoveUnknown(this DeckInfoResponse? deck, ICharacterMapper tables)
    {
        if (deck == null)
            return;
        deck.CharacterInfoList = deck
            .CharacterInfoList?.Take(StarDeckPresetData.Slots)
            .Select(star => star != null && tables.GetCharacterBase(star.CharacterId) != null ? star : null)
            .ToList();
        if (deck.LeaderCharacter is < 0 or > StarDeckPresetData.Slots)
            deck.LeaderCharacter = 0;
    }
}
