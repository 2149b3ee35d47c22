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
    /// Changes the whole contents. The icon only changes if the image is an <see cref="Icon"/>, as on a chip. Both it
    /// and the text become white, or brown on gold, where white can hardly be read.
    /// </summary>
    public void SetContent(string icon, string text, Gradient color)
    {
        bool isGold = color.IsPlain && color.Stops[0].Color == Theme.Gold;
        var textColor = isGold ? Theme.Stars.BrownTextColor : SKColors.White;
        if (image is Icon shown)
        {
            shown.Name = icon;
            shown.Color = textColor;
        }
        Text = text;
        TextColor = textColor;
        Background.Fill = color;
    }
}
