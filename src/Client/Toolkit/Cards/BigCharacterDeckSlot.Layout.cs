/*
 * Builds the card once in the constructor and fills it afterwards: Dress writes name, picture,
 * element and grade, while ResolveLevel, the gauge's callback, writes the level and switches the
 * level-up mark. Positions count from the middle of the card with y upwards, so the art sits at
 * the top and the texts have negative heights.
 */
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
    const float Side = 20;
    const float ElementSize = 46;
    const float ElementIcon = 26;

    /// <summary>Head and shoulders of a whole figure.</summary>
    static readonly SKRect bust = SKRect.Create(0.18f, 0.015f, 0.64f, 0.64f * 568 / 1278 * ArtHeight / CardWidth);

    readonly Shape light = new Shape(CardWidth, ArtHeight, Theme.Elements.None, Radius) { Rounded = Corners.Top }.Lit();
    /// <summary>
    /// The bust's height is derived so that the cut has the shape of the art: of a 568 by 1278
    /// picture it takes about 364 by 553, which is 350 / 230, so nothing is stretched.
    /// </summary>
    readonly Image figure = new()
    {
        Width = CardWidth,
        Height = ArtHeight,
        Part = bust,
        Radius = Radius,
        Rounded = Corners.Top,
    };
    readonly Shape element = new(ElementSize, ElementSize, SKColors.White, Shape.Round)
    {
        Stroke = new(4, SKColors.White),
    };
    readonly Icon elementIcon = new("", ElementIcon);
    readonly GradeMark grade = new();
    readonly Label name = Text("", Theme.Text.Body);

    readonly Label Level = Text("", Theme.Text.Body);
    readonly Mark LevelUpObject = Chip("up", "STAGECLEAR_LEVEL_UP".UiLocalize(), Theme.Gold);
    readonly Guage ExpGuage;

    public BigCharacterDeckSlot()
    {
        SetSize(CardWidth, CardHeight);
        name.MaxWidth = CardWidth - 2 * Side;
        var bar = Progress(CardWidth - 2 * Side, 0);
        // The gauge sits on the bar's own object and needs GuageBar before InitializeUI starts it.
        ExpGuage = bar.Object.Add<Guage>();
        ExpGuage.GuageBar = bar;
        // (516 - 350) / 2 = 83, so the art ends at 83 - 175 = -92, where the grade sits astride
        // its lower edge.
        const float artMiddle = (CardHeight - ArtHeight) / 2;
        this.With(
            new Shape(CardWidth, CardHeight, Theme.Box, Radius),
            light.With(figure).At(0, artMiddle),
            element.With(elementIcon).At(CardWidth / 2 - 32, CardHeight / 2 - 32),
            grade.At(0, artMiddle - ArtHeight / 2),
            LevelUpObject.At(0, artMiddle - ArtHeight / 2 + 44),
            Column(6, name, Row(8, Small("LOBBY_LEVEL".UiLocalize()), Level), bar, Stack(Small(" "), Gained))
                .At(0, -CardHeight / 2 + 76)
        );
        LevelUpObject.Object.Active = false;
    }

    /// <summary>Below her exp: for the number that runs up with it.</summary>
    public Label Gained { get; } = Text(" ", Theme.Text.Small, Theme.Stars.GoodInk);

    void Dress(CharacterData star)
    {
        // Without a table row, name and figure keep what they showed before.
        name.ApplyName(star);
        CharacterDataExtension.ApplyFullImage(figure, star);
        light.Fill = element.Fill = star.GetElement().Color();
        elementIcon.Name = star.GetElement().Icon();
        grade.Set(star.UserCharacter.Grade, star.UserCharacter.IsAwaken);
        LevelUpObject.Object.Active = false;
    }
}
