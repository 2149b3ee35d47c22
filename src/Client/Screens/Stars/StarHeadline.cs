using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Who a star is, in large letters on her light: her element, her name and her grade.</summary>
public sealed class StarHeadline : Column
{
    const float NameSize = 152;
    const float NameEdge = 9;
    const float GradeSize = 78;

    readonly StarElementComponent element = new(isWhite: true, isLarge: true);
    readonly Label name;
    readonly GradeMark grade;

    /// <param name="beside">Stands next to her element.</param>
    public StarHeadline(float width, params ReadOnlySpan<Component> beside)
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
        this.AlignStart().With(Row(Theme.Buttons.IconGap, element).With(beside), name, grade);
    }

    public void Show(CharacterData star)
    {
        name.ApplyName(star);
        name.Shadow = (Blend.Mix(star.GetElement().Color(), SKColors.Black, 0.4f), 0, NameEdge, 0);
        element.UpdateUI(star);
        grade.Set(star.UserCharacter.Grade, star.UserCharacter.IsAwaken);
    }
}
