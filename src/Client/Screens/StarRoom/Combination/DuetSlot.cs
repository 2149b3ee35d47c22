using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// One of the two slots for the stars of a duet. A click on it selects a star, and a button removes her.
/// </summary>
sealed class DuetSlot : Widget
{
    const float SlotWidth = 440;
    const float SlotHeight = 780;
    const float Radius = 60;
    const float FigureWidth = 400;

    static readonly SKPath dashes = DashedBorder.CreatePath(SlotWidth, SlotHeight, Radius);

    readonly Shape emptyFrame = new() { Path = dashes, Fill = Theme.White(0xa0) };
    readonly Image figure = new()
    {
        Width = FigureWidth,
        Height = SlotHeight,
        SourceRect = SKRect.Create(1, SlotHeight / (FigureWidth * StarPortrait.HeightToWidth)),
        Halo = new(0, 30, Theme.White(0x90)),
    };
    readonly Label level = new()
    {
        Size = 40,
        Color = SKColors.White,
        Outline = (Theme.Night, 8),
    };
    readonly GradeStars grade = new(40);
    readonly Column details;
    readonly Label name = new()
    {
        Size = 64,
        Italic = true,
        Color = SKColors.White,
        Outline = (Theme.Night, 8),
    };
    readonly VL2ButtonDirection removeButton = SubtleButton("close");

    public DuetSlot(Action selectStar, Action removeStar)
    {
        SetSize(SlotWidth, SlotHeight);
        Object.Add<Trigger>().Clicked.Add(selectStar);
        details = Column(0, name, Row(Theme.ListGap, level, grade));
        this.With(
            emptyFrame.With(new Icon("plus", 110, SKColors.White)),
            figure,
            details.At(0, -SlotHeight / 2 + 76),
            removeButton
                .OnClick(removeStar)
                .At((SlotWidth - Theme.Popups.CloseButtonSize) / 2, (SlotHeight - Theme.Popups.CloseButtonSize) / 2)
        );
        Show(null);
    }

    /// <summary>Shows a star, or an empty slot if it is null.</summary>
    public void Show(CharacterData? star)
    {
        emptyFrame.Object.Active = star == null;
        figure.Object.Active = star != null;
        details.Object.Active = star != null;
        removeButton.Object.Active = star != null;
        if (star == null)
            return;
        CharacterDataExtension.ApplyFullImage(figure, star);
        name.ApplyName(star);
        level.ApplyLevelOrMax(star);
        grade.Set(star.UserCharacter.Grade, star.UserCharacter.IsAwaken);
    }

    /// <summary>Hides the name and the button before the animation moves the star to the center.</summary>
    public void HideDetails()
    {
        details.Object.Active = false;
        removeButton.Object.Active = false;
    }
}
