using Orrik.Host;
using Velmora.Data;

namespace Velmora;

partial class StarDeckEditSlot
{
    const int HighestNote = 3000;

    readonly DeckCard? card;
    readonly StarFace? face;
    readonly Label? value;

    /// <param name="small">A face with her value in place of the card.</param>
    public StarDeckEditSlot(StatType statType, bool small = false)
    {
        this.statType = statType;
        var place = Object.Add<Widget>();
        if (small)
        {
            (face, value) = (new(), Text("", Theme.Text.Chip));
            place.SetSize(face.Width, face.Height + Theme.Text.Chip);
            place.With(face.At(0, Theme.Text.Chip / 2), value.At(0, -face.Height / 2));
        }
        else
        {
            card = new((PropertyType)(statType - 1));
            place.SetSize(card.Width, card.Height);
            place.With(card);
        }
        var trigger = Object.Add<Trigger>();
        trigger.Clicked.Add(OnClick);
        trigger.LongPressed.Add(OnLongPress);
    }
}
