using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class BigCharacterDeckSlot
{
    const float CardWidth = 230;
    const float CardHeight = 516;
    const float ArtHeight = 350;
    const float Radius = 30;
    const float SideMargin = 20;
    const float ElementSize = 46;
    const float ElementIconSize = 26;

    /// <summary>
    /// Head and shoulders in a full-body image, as fractions of its size. The height follows from the aspect ratios of
    /// the image (568 x 1278 pixels) and of the area in which it is shown.
    /// </summary>
    static readonly SKRect bust = SKRect.Create(0.18f, 0.015f, 0.64f, 0.64f * 568 / 1278 * ArtHeight / CardWidth);

    readonly Shape backdrop = new Shape(CardWidth, ArtHeight, Theme.Elements.None, Radius)
    {
        RoundedCorners = Corners.Top,
    }.WithGlow();
    readonly Image figure = new()
    {
        Width = CardWidth,
        Height = ArtHeight,
        SourceRect = bust,
        Radius = Radius,
        RoundedCorners = Corners.Top,
    };
    readonly Shape element = new(ElementSize, ElementSize, SKColors.White, Shape.Round)
    {
        Stroke = new(4, SKColors.White),
    };
    readonly Icon elementIcon = new("", ElementIconSize);
    readonly GradeStars grade = new();
    readonly Label name = Text("", Theme.FontSizes.Body);

    readonly Label Level = Text("", Theme.FontSizes.Body);
    readonly IconLabel LevelUpObject = Chip("up", "STAGECLEAR_LEVEL_UP".UiLocalize(), Theme.SecondaryGradient);
    readonly Guage ExpGuage;

    public BigCharacterDeckSlot()
    {
        SetSize(CardWidth, CardHeight);
        name.MaxWidth = CardWidth - 2 * SideMargin;
        var bar = ProgressBar(CardWidth - 2 * SideMargin, 0);
        ExpGuage = bar.Object.Add<Guage>();
        ExpGuage.GuageBar = bar;
        const float artCenter = (CardHeight - ArtHeight) / 2;
        this.With(
            new Shape(CardWidth, CardHeight, Theme.BoxColor, Radius),
            backdrop.With(figure).At(0, artCenter),
            element.With(elementIcon).At(CardWidth / 2 - 32, CardHeight / 2 - 32),
            grade.At(0, artCenter - ArtHeight / 2),
            LevelUpObject.At(0, artCenter - ArtHeight / 2 + 44),
            Column(
                    6,
                    name,
                    Row(8, SmallText("LOBBY_LEVEL".UiLocalize()), Level),
                    bar,
                    Stack(SmallText(" "), GainedExpLabel)
                )
                .At(0, -CardHeight / 2 + 76)
        );
        LevelUpObject.Object.Active = false;
    }

    /// <summary>Empty label below the experience bar, in which the caller counts up the gained experience.</summary>
    public Label GainedExpLabel { get; } = Text(" ", Theme.FontSizes.Small, Theme.Stars.GoodTextColor);

    void ShowStar(CharacterData star)
    {
        name.ApplyName(star);
        CharacterDataExtension.ApplyFullImage(figure, star);
        backdrop.Fill = element.Fill = star.GetElement().GetColor();
        elementIcon.Name = star.GetElement().GetIcon();
        grade.Set(star.UserCharacter.Grade, star.UserCharacter.IsAwaken);
        LevelUpObject.Object.Active = false;
    }
}
