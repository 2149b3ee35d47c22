/*
 * Builds the whole card in the constructor, in a large or a small form, so that showing a star
 * later changes just texts, colours and which layer is active. Two layers lie on the same place:
 * empty with its plus sign, and contents with the star. The head with the kind of notes and the
 * leader chip belongs to neither, so it stays visible in both states. Positions count from the
 * middle of the card, with y upwards.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class DeckCard
{
    /// <summary>The value of notes that fills the bar.</summary>
    const int HighestNote = 3000;

    const float HeadIcon = 34;
    const float ElementSize = 52;
    const float ElementIcon = 28;
    const float Line = 6;

    /// <summary>Head and shoulders of a whole figure.</summary>
    static readonly SKRect bust = SKRect.Create(0.161f, 0.02f, 0.678f, 0.33f);

    readonly Shape frame;
    readonly Shape light;
    readonly Shape element = new(ElementSize, ElementSize, SKColors.White, Shape.Round)
    {
        Stroke = new(4, SKColors.White),
    };
    readonly Widget contents = new();
    readonly Widget empty = new();
    readonly Image figure;
    readonly Icon elementIcon = new("", ElementIcon);
    readonly Icon bonusIcon = new("", Theme.Text.Tab, Theme.Stars.GoodInk);
    readonly Icon leaderIcon = new("crown", Theme.Marks.ChipIcon, Theme.Stars.BrownInk);
    readonly Label name;
    readonly Label level;
    readonly Label value;
    readonly Label bonusLabel = Text("", Theme.Text.Small, Theme.Stars.GoodInk);
    readonly GradeMark grade;
    readonly Row matching;
    readonly Bar power;
    readonly Mark leader;
    readonly Mark away = Chip("book", "DECK_TRAINING".UiLocalize(), Theme.SoftInk);
    readonly StarStatUpLevelComponent statUp;

    /// <param name="notes">The kind of notes that is played here.</param>
    /// <param name="small">For two decks on one screen: it tells less.</param>
    public DeckCard(PropertyType notes, bool small = false)
    {
        (this.notes, isSmall) = (notes, small);
        // The small form gives 196 - 2 * 18 = 160 for inner, and 209 - 54 - 107 = 48 for
        // artMiddle, so the art reaches from 155, the lower edge of the head, down to -59.
        var (width, height, headHeight, artHeight, side, radius) = small
            ? (196f, 418f, 54f, 214f, 18f, 26f)
            : (Theme.Lists.DeckWidth, Theme.Lists.DeckHeight, 64f, 342f, 24f, 32f);
        float inner = width - 2 * side;
        float artMiddle = height / 2 - headHeight - artHeight / 2;
        SetSize(width, height);

        frame = new(width, height, SKColors.White, radius) { Shadows = [Theme.Cards.Shadow] };
        light = new Shape(width, artHeight, Theme.Elements.None).Lit();
        // The bust is a fixed cut, so its shape must suit the art: of a figure with
        // BreathingStar's proportions, 568 by 1278, it takes about 385 by 422, close to the small
        // card's 196 by 214.
        figure = new()
        {
            Width = width,
            Height = artHeight,
            Part = bust,
        };
        (name, level, value) = (
            Text("", small ? Theme.Text.Tab : Theme.Text.Message),
            Text("", small ? Theme.Text.Smallest : Theme.Text.Small, Theme.SoftInk),
            Text("", small ? 36 : Theme.Text.Title)
        );
        // Keeps room for the level, which shares the row: a small card leaves the name 160 - 66 =
        // 94.
        name.MaxWidth = inner - (small ? 66 : 90);
        grade = new(small ? Theme.Text.Small : Theme.Text.Tab);
        matching = Row(Line, bonusIcon, bonusLabel);
        power = Progress(inner, 0, notes.Color());
        // Small cards hide both but still create them, so code that fills a card can write to them
        // in either form.
        power.Object.Active = element.Object.Active = !small;

        var steps = Text("", Theme.Text.Smallest, SKColors.White);
        var badge = new Mark(Theme.Marks.PieceCount, Theme.Cool, null, steps);
        // The component writes its number into the label given to it, so it needs steps before the
        // first star is shown.
        statUp = badge.Object.Add<StarStatUpLevelComponent>();
        statUp.StatUpLevelLabel = steps;

        // With its pivot on the right, the chip keeps its distance from the card's edge and grows
        // to the left with its text.
        leader = new(
            small ? new(38, 8, 0, 8) : Theme.Marks.ChipSize,
            Theme.Gold,
            leaderIcon,
            Text(small ? "" : "CARD_LEADER".UiLocalize(), Theme.Text.Smallest, Theme.Stars.BrownInk)
        )
        {
            Pivot = Pivot.Right,
        };
        // IsLeader starts as false without its setter having run, so the chip has to be hidden
        // here.
        leader.Object.Active = false;

        var head = Row(
            Theme.Buttons.IconGap,
            new Icon(notes.Icon(), small ? HeadIcon - 6 : HeadIcon),
            Text(
                StatMapperExtension.NameOf(notes).ToUpperInvariant(),
                small ? Theme.Text.Small : Theme.Text.Input,
                SKColors.White
            )
        );
        head.Pivot = Pivot.Left;
        var words = Column(
                Line,
                Row(0, name, level).Spread(inner),
                Row(0, grade, badge).Spread(inner).Sized(inner, Theme.Marks.PieceCount.Height),
                Row(0, value, matching).Spread(inner),
                power
            )
            .AlignStart();
        // The words sit 2 below the middle of the space under the art: for a small card that space
        // runs from -59 to -209, its middle is -(54 + 214) / 2 = -134, and they stand at -136.
        this.With(
            frame,
            empty.With(
                new Shape(width, artHeight, Theme.Box).At(0, artMiddle),
                Dot("plus", Theme.Cool, 96).At(0, artMiddle)
            ),
            contents.With(
                light.With(figure, away).At(0, artMiddle),
                element.With(elementIcon).At(width / 2 - 40, artMiddle - artHeight / 2 + 30),
                words.At(0, -(headHeight + artHeight) / 2 - 2)
            ),
            new Shape(width, headHeight, notes.Color(), radius) { Rounded = Corners.Top }
                .With(head.At(-width / 2 + side - 2, 0), leader.At(width / 2 - (small ? 8 : 16), 0))
                .At(0, (height - headHeight) / 2)
        );
        // A new card shows the empty place until Show is given a star.
        contents.Object.Active = false;
    }
}
