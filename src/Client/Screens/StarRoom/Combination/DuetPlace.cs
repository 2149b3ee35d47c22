using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A place on the stage: empty, or with a star who can be changed or sent back.</summary>
sealed class DuetPlace : Widget
{
    const float PlaceWidth = 440;
    const float PlaceHeight = 780;
    const float Radius = 60;
    const float FigureWidth = 400;

    static readonly SKPath dashes = Dashes.Around(PlaceWidth, PlaceHeight, Radius);

    readonly Shape empty = new() { Path = dashes, Fill = Theme.White(0xa0) };
    readonly Image figure = new()
    {
        Width = FigureWidth,
        Height = PlaceHeight,
        Part = SKRect.Create(1, PlaceHeight / (FigureWidth * 1278 / 568)),
        Halo = new(0, 30, Theme.White(0x90)),
    };
    readonly Label level = new()
    {
        Size = 40,
        Color = SKColors.White,
        Outline = (Theme.Night, 8),
    };
    readonly GradeMark grade = new(40);
    readonly Column who;
    readonly Label name = new()
    {
        Size = 64,
        Italic = true,
        Color = SKColors.White,
        Outline = (Theme.Night, 8),
    };
    readonly VL2ButtonDirection remove = QuietButton("close");

    public DuetPlace(Action choose, Action clear)
    {
        SetSize(PlaceWidth, PlaceHeight);
        Object.Add<Trigger>().Clicked.Add(choose);
        who = Column(0, name, Row(Theme.ListGap, level, grade));
        this.With(
            empty.With(new Icon("plus", 110, SKColors.White)),
            figure,
            who.At(0, -PlaceHeight / 2 + 76),
            remove.Then(clear).At((PlaceWidth - Theme.Popups.Close) / 2, (PlaceHeight - Theme.Popups.Close) / 2)
        );
        Show(null);
    }

    public void Show(CharacterData? star)
    {
        empty.Object.Active = star == null;
        figure.Object.Active = who.Object.Active = remove.Object.Active = star != null;
        if (star == null)
            return;
        CharacterDataExtension.ApplyFullImage(figure, star);
        name.ApplyName(star);
        level.ApplyLevelOrMax(star);
        grade.Set(star.UserCharacter.Grade, star.UserCharacter.IsAwaken);
    }

    /// <summary>She goes to the middle, without her name.</summary>
    public void Leave() => who.Object.Active = remove.Object.Active = false;
}
