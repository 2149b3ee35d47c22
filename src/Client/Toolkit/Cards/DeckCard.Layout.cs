using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class DeckCard
{
    const float CardWidth = Theme.Lists.DeckWidth, CardHeight = Theme.Lists.DeckHeight, Radius = 32;
    const float HeadHeight = 64, ArtHeight = 342, HeadIcon = 34, ElementSize = 52, ElementIcon = 28, Side = 24, InnerWidth = CardWidth - 2 * Side;
    const float ArtMiddle = CardHeight / 2 - HeadHeight - ArtHeight / 2, WordsMiddle = -(HeadHeight + ArtHeight) / 2 - 2;

    /// <summary>Head and shoulders of a whole figure.</summary>
    static readonly SKRect bust = SKRect.Create(0.161f, 0.02f, 0.678f, 0.33f);

    readonly Shape frame = new(CardWidth, CardHeight, SKColors.White, Radius) { Shadows = [Theme.Cards.Shadow] };
    readonly Widget contents = new(), empty = new();
    readonly Shape light = new Shape(CardWidth, ArtHeight, Theme.Elements.None).Lit();
    readonly Image figure = new() { Width = CardWidth, Height = ArtHeight, Part = bust };
    readonly Shape element = new(ElementSize, ElementSize, SKColors.White, Shape.Round) { Stroke = new(4, SKColors.White) };
    readonly Icon elementIcon = new("", ElementIcon), matchIcon = new("", Theme.Text.Tab, Theme.Stars.GoodInk);
    readonly Label name = Text("", Theme.Text.Message), level = Small(""), value = Text("", Theme.Text.Title), bonus = Text("", Theme.Text.Small, Theme.Stars.GoodInk);
    readonly GradeMark grade = new(Theme.Text.Tab);
    readonly Row matching;
    readonly Bar power;
    readonly Mark leader;

    /// <param name="notes">The kind of notes that is played here.</param>
    public DeckCard(PropertyType notes)
    {
        SetSize(CardWidth, CardHeight);
        var color = notes.Color();
        power = Progress(InnerWidth, 0, color);
        matching = Row(6, matchIcon, bonus);
        leader = new(Theme.Marks.ChipSize, Theme.Gold, new Icon("crown", Theme.Marks.ChipIcon, Theme.Stars.BrownInk), Text("CARD_LEADER".UiLocalize(), Theme.Text.Smallest, Theme.Stars.BrownInk)) { Pivot = Pivot.Right };
        leader.Object.Active = false;
        name.MaxWidth = InnerWidth - 90;

        var head = Row(Theme.Buttons.IconGap, new Icon(notes.Icon(), HeadIcon), Text(StatMapperExtension.NameOf(notes).ToUpperInvariant(), Theme.Text.Input, SKColors.White));
        head.Pivot = Pivot.Left;
        var words = Column(6,
            Row(0, name, level).Spread(InnerWidth), grade,
            Row(0, value, matching).Spread(InnerWidth), power).AlignStart();
        this.With(frame,
            empty.With(new Shape(CardWidth, ArtHeight, Theme.Box).At(0, ArtMiddle), Dot("plus", Theme.Cool, 96).At(0, ArtMiddle)),
            contents.With(light.With(figure).At(0, ArtMiddle), element.With(elementIcon).At(CardWidth / 2 - 40, ArtMiddle - ArtHeight / 2 + 30), words.At(0, WordsMiddle)),
            new Shape(CardWidth, HeadHeight, color, Radius) { Rounded = Corners.Top }.With(
                head.At(-CardWidth / 2 + 22, 0), leader.At(CardWidth / 2 - 16, 0)).At(0, (CardHeight - HeadHeight) / 2));
        contents.Object.Active = false;
    }
}
