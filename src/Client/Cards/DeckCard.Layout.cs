using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class DeckCard
{
    /// <summary>Note value at which the bar is full.</summary>
    const int MaxNoteValue = 3000;

    const float HeaderIconSize = 34;
    const float ElementSize = 52;
    const float ElementIconSize = 28;
    const float LineGap = 6;

    /// <summary>Head and shoulders in a full-body image, as fractions of its size.</summary>
    static readonly SKRect bust = SKRect.Create(0.161f, 0.02f, 0.678f, 0.33f);

    readonly Shape frame;
    readonly Shape backdrop;
    readonly Shape element = new(ElementSize, ElementSize, SKColors.White, Shape.Round)
    {
        Stroke = new(4, SKColors.White),
    };
    readonly Widget contents = new();
    readonly Widget emptyContents = new();
    readonly Image figure;
    readonly Icon elementIcon = new("", ElementIconSize);
    readonly Icon bonusIcon = new("", Theme.FontSizes.Tab, Theme.Stars.GoodTextColor);
    readonly Label name;
    readonly Label level;
    readonly Label noteValue;
    readonly Label bonusLabel = Text("", Theme.FontSizes.Small, Theme.Stars.GoodTextColor);
    readonly GradeStars grade;
    readonly Row bonusRow;
    readonly Bar noteValueBar;
    readonly IconLabel leader;
    readonly IconLabel trainingChip = Chip("book", "DECK_TRAINING".UiLocalize(), Theme.SecondaryTextColor);
    readonly StarStatUpLevelComponent statUp;

    /// <param name="notes">The kind of notes that the star in this slot plays.</param>
    /// <param name="small">Whether to create a smaller card with less information, for screens with two decks.</param>
    public DeckCard(PropertyType notes, bool small = false)
    {
        this.notes = notes;
        isSmall = small;
        float width = small ? 196 : Theme.Lists.DeckWidth;
        float height = small ? 418 : Theme.Lists.DeckHeight;
        float headerHeight = small ? 54 : 64;
        float artHeight = small ? 214 : 342;
        float sideMargin = small ? 18 : 24;
        float radius = small ? 26 : 32;
        float inner = width - 2 * sideMargin;
        float artCenter = height / 2 - headerHeight - artHeight / 2;
        SetSize(width, height);

        frame = new(width, height, SKColors.White, radius) { Shadows = [Theme.Cards.Shadow] };
        backdrop = new Shape(width, artHeight, Theme.Elements.None).WithGlow();
        figure = new()
        {
            Width = width,
            Height = artHeight,
            SourceRect = bust,
        };
        name = Text("", small ? Theme.FontSizes.Tab : Theme.FontSizes.Message);
        level = Text("", small ? Theme.FontSizes.Smallest : Theme.FontSizes.Small, Theme.SecondaryTextColor);
        noteValue = Text("", small ? 36 : Theme.FontSizes.Title);
        name.MaxWidth = inner - (small ? 66 : 90);
        grade = new(small ? Theme.FontSizes.Small : Theme.FontSizes.Tab);
        bonusRow = Row(LineGap, bonusIcon, bonusLabel);
        noteValueBar = ProgressBar(inner, 0, notes.GetColor());
        noteValueBar.Object.Active = element.Object.Active = !small;

        var statUpLabel = Text("", Theme.FontSizes.Smallest, SKColors.White);
        var badge = new IconLabel(Theme.BadgeStyles.PieceCountSize, Theme.SecondaryGradient, image: null, statUpLabel);
        statUp = badge.Object.Add<StarStatUpLevelComponent>();
        statUp.StatUpLevelLabel = statUpLabel;

        leader = new(
            small ? new(38, 8, 0, 8) : Theme.BadgeStyles.ChipSize,
            Theme.Gold,
            new Icon("crown", Theme.BadgeStyles.ChipIconSize, Theme.Stars.BrownTextColor),
            Text(small ? "" : "CARD_LEADER".UiLocalize(), Theme.FontSizes.Smallest, Theme.Stars.BrownTextColor)
        )
        {
            Pivot = Pivot.Right,
        };
        leader.Object.Active = false;

        var headerTextColor = Contrast.GetTextColor(notes.GetColor());
        var header = Row(
            Theme.Buttons.IconGap,
            new Icon(notes.GetIcon(), small ? HeaderIconSize - 6 : HeaderIconSize, headerTextColor),
            Text(
                StatMapperExtension.GetDisplayName(notes).ToUpperInvariant(),
                small ? Theme.FontSizes.Small : Theme.FontSizes.Input,
                headerTextColor
            )
        );
        header.Pivot = Pivot.Left;
        var details = Column(
                LineGap,
                Row(0, name, level).Spread(inner),
                Row(0, grade, badge).Spread(inner).Sized(inner, Theme.BadgeStyles.PieceCountSize.Height),
                Row(0, noteValue, bonusRow).Spread(inner),
                noteValueBar
            )
            .AlignStart();
        this.With(
            frame,
            emptyContents.With(
                new Shape(width, artHeight, Theme.BoxColor).At(0, artCenter),
                RoundIcon("plus", Theme.SecondaryGradient, 96).At(0, artCenter)
            ),
            contents.With(
                backdrop.With(figure, trainingChip).At(0, artCenter),
                element.With(elementIcon).At(width / 2 - 40, artCenter - artHeight / 2 + 30),
                details.At(0, -(headerHeight + artHeight) / 2 - 2)
            ),
            new Shape(width, headerHeight, notes.GetColor(), radius) { RoundedCorners = Corners.Top }
                .With(header.At(-width / 2 + sideMargin - 2, 0), leader.At(width / 2 - (small ? 8 : 16), 0))
                .At(0, (height - headerHeight) / 2)
        );
        contents.Object.Active = false;
    }
}
