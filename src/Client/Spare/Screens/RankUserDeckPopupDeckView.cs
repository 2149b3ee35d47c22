using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Large card with a star from the deck of a player in a ranking.</summary>
public sealed class RankUserDeckPopupDeckView : Widget
{
    readonly DeckCard card;

    public RankUserDeckPopupDeckView(StatType slot)
    {
        card = new((PropertyType)(slot - StatType.TapNote));
        this.Sized(card.Width, card.Height).With(card);
    }

    public void Show(CharacterData? star, bool isLeader)
    {
        card.Show(star);
        card.IsLeader = isLeader;
    }
}
