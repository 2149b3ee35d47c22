/*
 * Shows two facts about a star as rows: the notes she is good at with their worth, and her
 * element. In StarStatComponent, the overloads for a star go through Show, which sets icon, name
 * and value together, while a place of the deck sets type, value and colour in separate calls.
 * StarElementComponent picks its style once in the constructor and applies the element's colour on
 * each update.
 */
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>The notes that a star is good at, and what one of them is worth.</summary>
public sealed class StarStatComponent : Row
{
    readonly Icon icon = new("", Theme.Buttons.IconSize + 8);
    readonly Label name = Text("", Theme.FontSizes.Input);
    readonly Label value = Text("", Theme.FontSizes.Title * 0.8f);

    /// <summary>
    /// Icon and name share a row of their own, so the outer row has just two children to spread:
    /// that pair and the value.
    /// </summary>
    public StarStatComponent(float width, float height) =>
        this.Spread(width)
            .Sized(width, height)
            .Padded(Theme.Cards.BoxPadding, 0)
            .WithBackground(new(0, 0, Theme.BoxColor, Theme.Cards.BoxRadius))
            .With(Row(Theme.Buttons.IconGap, icon, name), value);

    /// <summary>
    /// A star without a base row falls back to MaxPropertyType for the icon and the name.
    /// </summary>
    public void UpdateUI(CharacterData star) =>
        Show(star.CharacterBase?.Property ?? PropertyType.MaxPropertyType, star.GetNote());

    /// <summary>As she comes, before she has learned anything.</summary>
    public void UpdateUI(NewCharacterBase star) => Show(star.Property, star.GetNote(star.DefaultGrade, 1, false));

    /// <summary>For a place of the deck, whoever stands there.</summary>
    public void UpdateNoteType(StatType type)
    {
        // The slot index is cast straight to PropertyType, so the two numberings have to agree. A
        // type without a slot gets MaxPropertyType.
        ShowNoteType(type.GetSlotIndex() is { } slot ? (PropertyType)slot : PropertyType.MaxPropertyType);
        StatMapperExtension.ApplyNoteName(type, name);
    }

    public void UpdateNoteValue(int note)
    {
        value.Object.Active = true;
        StatMapperExtension.ApplyNoteValue(note, value);
    }

    public void UpdateNoteValueColor(SKColor color) => value.Color = color;

    void Show(PropertyType notes, int note)
    {
        ShowNoteType(notes);
        StatMapperExtension.ApplyNote(note, notes, name, value);
    }

    void ShowNoteType(PropertyType notes) => (icon.Name, icon.Color) = (notes.GetIcon(), notes.GetColor());
}

/// <summary>A star's element in its colour.</summary>
public sealed class StarElementComponent : Row
{
    const float TextDarkening = 0.3f; // on white

    readonly bool isWhite;
    readonly Icon icon;
    readonly Label name;
    /// <summary>
    /// Kept in a field because each update changes its fill; until the first one it has the colour
    /// for no element.
    /// </summary>
    readonly Shape plate = new(0, 0, Theme.Elements.None, Shape.Round);

    /// <param name="isWhite">The plate is white and the words have the colour, for places that have it already.</param>
    /// <param name="isLarge">For large names.</param>
    public StarElementComponent(bool isWhite = false, bool isLarge = false)
    {
        this.isWhite = isWhite;
        var size = isLarge ? Theme.BadgeStyles.TagSize : Theme.BadgeStyles.ChipSize;
        (icon, name) = (
            new("", isLarge ? Theme.FontSizes.Body : Theme.BadgeStyles.ChipIconSize),
            Text("", isLarge ? Theme.FontSizes.Tab : Theme.FontSizes.Chip, SKColors.White)
        );
        (Height, Gap) = (size.Height, size.Gap);
        this.Padded(size.Left, 0, size.Right, 0).WithBackground(plate).With(icon, name);
    }

    public void UpdateUI(CharacterData star)
    {
        // Without a base row the element shown before stays.
        if (star.CharacterBase is { } row)
            UpdateUI(row);
    }

    public void UpdateUI(NewCharacterBase star)
    {
        var color = star.Element.GetColor();
        (icon.Name, name.Text) = (star.Element.GetIcon(), CharacterBaseExtension.GetDisplayName(star.Element));
        // On a white plate the words take the element's colour, moved 0.3 of the way to black to
        // stand out; on a coloured plate they are white.
        var textColor = isWhite ? Blend.Lerp(color, SKColors.Black, TextDarkening) : SKColors.White;
        (plate.Fill, icon.Color, name.Color) = (isWhite ? SKColors.White : color, textColor, textColor);
    }
}
