using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>The name of somebody in a talk: in her own colour while she speaks, else grey.</summary>
sealed class NameTab : Row
{
    const float TabHeight = 76;
    const float LeastWidth = 250;
    const float PaddingSide = 40;
    const float Ring = 7;
    const float TextSize = 38;
    const float IconSize = 34;
    const float IconGap = 14;

    static readonly SKColor restingPlate = Theme.Rgb(0xcfc6e6);
    static readonly SKColor restingInk = Theme.Rgb(0x6f6594);

    readonly Shape plate = new(0, 0, SKColors.White, Shape.Round)
    {
        Shadows = [new(0, 0, SKColors.White) { Spread = Ring }],
    };
    readonly Icon icon = new("", IconSize);
    readonly Label name = Text("", TextSize, SKColors.White);
    ElementType? element;

    public NameTab()
    {
        (Height, Gap, Back) = (TabHeight, IconGap, plate);
        this.With(icon, name);
    }

    /// <summary>What colour she has.</summary>
    public SKColor Ink => (element ?? ElementType.EL_NONE).Color();

    /// <param name="kind">Null for somebody who is no star.</param>
    public void Show(string who, ElementType? kind)
    {
        (name.Text, element) = (who, kind);
        icon.Name = kind?.Icon() ?? "";
        Speak(true);
    }

    public void Speak(bool on)
    {
        icon.SetActive(on && element != null);
        plate.Color = on ? Ink : restingPlate;
        name.Color = on ? SKColors.White : restingInk;
        Width = Math.Max(
            LeastWidth,
            name.PrintedSize.Width + 2 * PaddingSide + (element == null ? 0 : IconSize + IconGap)
        );
    }
}
