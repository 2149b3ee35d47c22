using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A card on the deck's own screen, a smaller one beside another player's deck, or a face in a list of decks.
/// </summary>
public enum DeckSlotLook
{
    Card,
    SmallCard,
    Face,
}

partial class StarDeckEditSlot
{
    const float FaceSize = 104;
    const float FaceRadius = 26;
    const float HopHeight = 36;
    const float ComingFrom = -90;
    const double HopSeconds = 0.32;
    const double ComingSeconds = 0.35;

    readonly DeckCard? card;
    readonly StarFace? face;
    readonly Shape? ring;
    readonly Label? value;
    readonly Widget figure;

    public StarDeckEditSlot(StatType statType, DeckSlotLook look = DeckSlotLook.Card)
    {
        this.statType = statType;
        var notes = (PropertyType)(statType - 1);
        var place = Object.Add<Widget>();
        if (look == DeckSlotLook.Face)
        {
            (face, ring) = (new(FaceSize, FaceRadius), new Shape(FaceSize, FaceSize, Theme.Box, FaceRadius));
            value = Text("", Theme.Text.Chip);
            place.SetSize(FaceSize, FaceSize + Theme.Text.Input);
            figure = new Widget()
                .Sized(FaceSize, FaceSize)
                .With(ring, new Icon(notes.Icon(), Theme.Lists.TileIcon, Theme.Controls.CheckLine), face);
            place.With(figure.At(0, Theme.Text.Input / 2), value.At(0, -FaceSize / 2 - 2));
        }
        else
        {
            figure = card = new(notes, look == DeckSlotLook.SmallCard);
            place.SetSize(card.Width, card.Height);
            place.With(card);
        }
        var trigger = Object.Add<Trigger>();
        trigger.Clicked.Add(OnClick);
        trigger.LongPressed.Add(OnLongPress);
    }

    /// <summary>For places on a dark ground.</summary>
    public SKColor ValueColor
    {
        set => this.value?.Color = value;
    }

    /// <summary>She is another one now.</summary>
    public void Hop() =>
        figure.Object.Need<PositionTween>().Play(default, new(0, HopHeight, 0), HopSeconds, curve: Ease.ThereAndBack);

    /// <summary>Comes onto the screen after so many seconds.</summary>
    public void Come(double delay)
    {
        figure.Object.Need<PositionTween>().Play(new(0, ComingFrom, 0), default, ComingSeconds, delay, Ease.OutCubic);
        figure.Object.Need<AlphaTween>().Play(0, 1, ComingSeconds, delay);
    }
}
