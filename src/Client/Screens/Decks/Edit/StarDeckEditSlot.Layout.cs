using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>How a slot of a deck is displayed.</summary>
public enum DeckSlotStyle
{
    /// <summary>Large card, for the player's own deck.</summary>
    Card,

    /// <summary>Small card, for a duel, where the opponent's deck needs space beside it.</summary>
    SmallCard,

    /// <summary>Face of the star with her note value, for lists of decks.</summary>
    Face,
}

partial class StarDeckEditSlot
{
    const float FaceSize = 104;
    const float FaceRadius = 26;
    const float HopHeight = 36;
    const float SlideInOffsetY = -90;
    const double HopSeconds = 0.32;
    const double SlideInSeconds = 0.35;

    readonly DeckCard? card;
    readonly StarFaceTile? face;
    readonly Shape? ring;
    readonly Label? valueLabel;
    readonly Widget figure;

    public StarDeckEditSlot(StatType statType, DeckSlotStyle style = DeckSlotStyle.Card)
    {
        this.statType = statType;
        var noteType = statType.ToProperty();
        var root = Object.Add<Widget>();
        if (style == DeckSlotStyle.Face)
        {
            face = new(FaceSize, FaceRadius);
            ring = new(FaceSize, FaceSize, Theme.BoxColor, FaceRadius);
            valueLabel = Text("", Theme.FontSizes.Chip);
            root.SetSize(FaceSize, FaceSize + Theme.FontSizes.Input);
            figure = new Widget()
                .Sized(FaceSize, FaceSize)
                .With(
                    ring,
                    new Icon(noteType.GetIcon(), Theme.Lists.TileIconSize, Theme.Controls.CheckboxBorderColor),
                    face
                );
            root.With(figure.At(0, Theme.FontSizes.Input / 2), valueLabel.At(0, -FaceSize / 2 - 10));
        }
        else
        {
            figure = card = new(noteType, style == DeckSlotStyle.SmallCard);
            root.SetSize(card.Width, card.Height);
            root.With(card);
        }
        var trigger = Object.Add<Trigger>();
        trigger.Clicked.Add(OnClick);
        trigger.LongPressed.Add(OnLongPress);
    }

    /// <summary>Color of the note value below the face. Cards ignore it.</summary>
    public SKColor ValueColor
    {
        set => valueLabel?.Color = value;
    }

    /// <summary>Makes the star jump once, to show that she has changed.</summary>
    public void Hop() =>
        figure
            .Object.GetOrAdd<PositionTween>()
            .Play(default, new(0, HopHeight, 0), HopSeconds, curve: Ease.ThereAndBack);

    /// <summary>Slides and fades the star in.</summary>
    /// <param name="delay">Seconds before the animation starts.</param>
    public void SlideIn(double delay)
    {
        figure
            .Object.GetOrAdd<PositionTween>()
            .Play(new(0, SlideInOffsetY, 0), default, SlideInSeconds, delay, Ease.OutCubic);
        figure.Object.GetOrAdd<AlphaTween>().Play(0, 1, SlideInSeconds, delay);
    }
}
