using System.Text.Json;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Reads and cleans up decks that the server has sent.</summary>
public static class DeckResponseExtensions
{
    extension(PvpRecord record)
    {
        /// <summary>The deck. Null if there is none or its text is invalid.</summary>
        public DeckInfoResponse? DeckInfo
        {
            get
            {
                if (record.DeckInfoString == "")
                    return null;
                try
                {
                    return Json.Read<DeckInfoResponse>(record.DeckInfoString);
                }
                catch (JsonException error)
                {
                    Debug.LogWarning($"The deck of a recorded play is not valid JSON: {error.Message}");
                    return null;
                }
            }
        }
    }

    /// <summary>
    /// Removes what this version of the game does not support: unknown stars, more than four stars, and a leader
    /// outside of the deck.
    /// </summary>
    public static void RemoveUnknown(this DeckInfoResponse? deck, ICharacterMapper tables)
    {
        if (deck == null)
            return;
        deck.CharacterInfoList = deck
            .CharacterInfoList.Take(StarDeckPresetData.Slots)
            .Select(star => IsKnown(star) ? star : null)
            .ToList();
        if (deck.LeaderCharacter is < 0 or > StarDeckPresetData.Slots)
            deck.LeaderCharacter = 0;

        bool IsKnown(IUserCharacterBase? star) => star != null && tables.GetCharacterBase(star.CharacterId) != null;
    }
}
