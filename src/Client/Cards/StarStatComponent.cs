using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows the kind of notes that a star is good at, and her note value.</summary>
public sealed class StarStatComponent : Row
{
    readonly Icon icon = new("", Theme.Buttons.IconSize + 8);
    readonly Label name = Text("", Theme.FontSizes.Input);
    readonly Label value = Text("", Theme.FontSizes.Title * 0.8f);

    public StarStatComponent(float width, float height) =>
        this.Spread(width)
            .Sized(width, height)
            .Padded(Theme.Cards.BoxPadding, 0)
            .WithBackground(new(0, 0, Theme.BoxColor, Theme.Cards.BoxRadius))
            .With(Row(Theme.Buttons.IconGap, icon, name), value);

    public void UpdateUI(CharacterData star) =>
        Show(star.CharacterBase?.Property ?? PropertyType.MaxPropertyType, star.GetNote());

    /// <summary>Shows the value of a new star, with her initial grade and level 1.</summary>
    public void UpdateUI(NewCharacterBase star) =>
        Show(star.Property, star.GetNote(star.DefaultGrade, level: 1, awaken: false));

    /// <summary>Shows the kind of notes that a slot of the deck stands for, regardless of the star in it.</summary>
    public void UpdateNoteType(StatType type)
    {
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

    void ShowNoteType(PropertyType notes)
    {
        icon.Name = notes.GetIcon();
        icon.Color = notes.GetColor();
    }
}

/// <summary>Badge with the icon and the name of a star's element, in the color of the element.</summary>
public sealed class StarElementComponent : Row
{
    readonly bool isWhite;
    readonly Icon icon;
    readonly Label name;
    readonly Shape plate = new(0, 0, Theme.Elements.None, Shape.Round);

    /// <param name="isWhite">
    /// Whether the plate is white and the text has the color of the element. For places whose background already has
    /// that color.
    /// </param>
    /// <param name="isLarge">Whether to use a larger size, which fits beside the large name of a star.</param>
    public StarElementComponent(bool isWhite = false, bool isLarge = false)
    {
        this.isWhite = isWhite;
        var size = isLarge ? Theme.BadgeStyles.TagSize : Theme.BadgeStyles.ChipSize;
        icon = new("", isLarge ? Theme.FontSizes.Body : Theme.BadgeStyles.ChipIconSize);
        name = Text("", isLarge ? Theme.FontSizes.Tab : Theme.FontSizes.Chip, SKColors.White);
        Height = size.Height;
        Gap = size.Gap;
        this.Padded(size.Left, 0, size.Right, 0).WithBackground(plate).With(icon, name);
    }

    public void UpdateUI(CharacterData star)
    {
        if (star.CharacterBase is { } row)
            UpdateUI(row);
    }

    public void UpdateUI(NewCharacterBase star)
    {
        var color = star.Element.GetColor();
        var textColor = isWhite ? star.Element.GetTextColor() : Contrast.GetTextColor(color);
        icon.Name = star.Element.GetIcon();
        icon.Color = textColor;
        name.Text = CharacterBaseExtension.GetDisplayName(star.Element);
        name.Color = textColor;
        plate.Fill = isWhite ? SKColors.White : color;
        Object.Active = name.Text != ""; // Helpers have no element.
    }
}
