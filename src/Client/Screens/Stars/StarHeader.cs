using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Shows the element, the name and the grade of a star in large type on a colored background.</summary>
public sealed class StarHeader : Column
{
    const float NameSize = 152;
    const float NameShadowOffset = 9;
    const float GradeSize = 78;

    readonly StarElementComponent element = new(isWhite: true, isLarge: true);
    readonly Label name;
    readonly GradeStars grade;

    /// <param name="additional">Further components to the right of the element.</param>
    public StarHeader(float width, params ReadOnlySpan<Component> additional)
    {
        name = new()
        {
            Size = NameSize,
            Italic = true,
            Color = SKColors.White,
            Align = TextAlign.Left,
            Width = width,
            Height = NameSize * 1.1f,
        };
        grade = new(GradeSize) { MaxWidth = width };
        Gap = 6;
        this.AlignStart().With(Row(Theme.Buttons.IconGap, element).With(additional), name, grade);
    }

    public void Show(CharacterData star)
    {
        name.ApplyName(star);
        name.Shadow = (Blend.Lerp(star.GetElement().GetColor(), SKColors.Black, 0.4f), 0, NameShadowOffset, 0);
        element.UpdateUI(star);
        grade.Set(star.UserCharacter.Grade, star.UserCharacter.IsAwaken);
    }
}
