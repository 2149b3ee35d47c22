using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Upper left corner of a card, which shows the element of a star or the class of a teacher.</summary>
public sealed class ElementCorner : Shape
{
    readonly Shape plate;
    readonly Icon icon;
    readonly Label letter;

    /// <param name="radius">Radius of the card's corner, or 0 for that of a star's card in this size.</param>
    public ElementCorner(float size = Theme.Stars.CornerSize, float radius = 0)
    {
        float scale = size / Theme.Stars.CornerSize;
        float innerSize = size - Theme.Stars.CornerBorderWidth * scale;
        SetSize(size, size);
        Fill = SKColors.White;
        Radius = radius > 0 ? radius : (Theme.Stars.CornerRadius + 2) * scale;
        RoundedCorners = Corners.TopLeft | Corners.BottomRight;
        plate = new(innerSize, innerSize, SKColors.White, Radius - 2 * scale) { RoundedCorners = RoundedCorners };
        icon = new("", Theme.Stars.CornerIconSize * scale);
        letter = new() { Size = Theme.FontSizes.Body * scale };
        this.With(plate.With(icon, letter).At((innerSize - size) / 2, (size - innerSize) / 2));
    }

    public void Show(ElementType element)
    {
        plate.Fill = element.GetColor();
        icon.Name = element.GetIcon();
        letter.Text = "";
    }

    public void Show(StaffBase teacher)
    {
        var color = teacher.Type.GetColor();
        plate.Fill = color;
        letter.Color = Contrast.GetTextColor(color);
        icon.Name = "";
        letter.Text = ClassLetter.GetLetter(ClassLetter.GetClass(teacher.Grade));
    }
}
