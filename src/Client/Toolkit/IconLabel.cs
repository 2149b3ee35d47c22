using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Height, padding and gap of an <see cref="IconLabel"/>.</summary>
public readonly record struct IconLabelSize(float Height, float Left, float Right, float Gap = 0);

/// <summary>A small pill with an image and a text. Its width follows from them.</summary>
public class IconLabel : Row
{
    readonly Widget? image;
    readonly Label label;

    public IconLabel(IconLabelSize size, Gradient color, Widget? image, Label text)
    {
        Height = size.Height;
        Gap = size.Gap;
        Padding = new(size.Left, 0, size.Right, 0);
        this.image = image;
        label = text;
        BackgroundWidget = Background = new(0, 0, color, Shape.Round);
        if (image != null)
            this.With(image);
        this.With(text);
    }

    public Shape Background { get; }
    public string Text
    {
        get => label.Text;
        set => label.Text = value;
    }
    public SKColor TextColor
    {
        set => label.Color = value;
    }

    /// <summary>
    /// Changes the whole contents, with a color as in <see cref="SetPlateColor"/>. The icon only changes if the image
    /// is an <see cref="Icon"/>, as on a chip.
    /// </summary>
    public void SetContent(string icon, string text, Gradient color)
    {
        if (image is Icon shown)
            shown.Name = icon;
        Text = text;
        SetPlateColor(color);
    }

    /// <summary>Changes the color of the background. Text and icons get a color that is readable on it.</summary>
    public void SetPlateColor(Gradient color)
    {
        Background.Fill = color;
        var textColor = Contrast.GetTextColor(color);
        TextColor = textColor;
        foreach (var child in Object.Children)
            child.Get<Icon>()?.Color = textColor;
    }
}
