/*
 * Draws a square white badge with a coloured plate set into it, and both Show overloads write the
 * plate's colour, the icon and the letter together, so that one badge can change between a star
 * and a teacher with nothing left over.
 */
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>The upper left corner of a card, which tells a star's element or a teacher's class.</summary>
public sealed class ElementCorner : Shape
{
    readonly Shape plate;
    readonly Icon element;
    readonly Label letter;

    public ElementCorner(float size = Theme.Stars.CornerSize)
    {
        float share = size / Theme.Stars.CornerSize;
        // The plate is smaller by the ring and is pushed left and up by half the difference, so
        // the white shows at its right and lower edge only.
        float inner = size - Theme.Stars.CornerRing * share;
        SetSize(size, size);
        (Fill, Radius, Rounded) = (
            SKColors.White,
            (Theme.Stars.CornerRadius + 2) * share,
            Corners.TopLeft | Corners.BottomRight
        );
        plate = new(inner, inner, SKColors.White, Theme.Stars.CornerRadius * share) { Rounded = Rounded };
        element = new("", Theme.Stars.CornerIcon * share);
        letter = new() { Size = Theme.Text.Body * share, Color = SKColors.White };
        this.With(plate.With(element, letter).At((inner - size) / 2, (size - inner) / 2));
    }

    public void Show(ElementType star) => (plate.Fill, element.Name, letter.Text) = (star.Color(), star.Icon(), "");

    /// <summary>
    /// The grade is lowered by one before the cast: grade 1 becomes the ClassType of value 0.
    /// </summary>
    public void Show(StaffBase teacher) =>
        (plate.Fill, element.Name, letter.Text) = (
            teacher.Type.Color(),
            "",
            GradeLetter.NameOf((ClassType)(teacher.Grade - 1))
        );
}
